/** The names of the calendar's controls. */
export interface DatePickerLabels {
  picker?: string;
  previousMonthButton?: string;
  nextMonthButton?: string;
  monthSelect?: string;
  yearSelect?: string;
  /** Of controls that this calendar doesn't show. */
  previousYearButton?: string;
  nextYearButton?: string;
  todayButton?: string;
  clearButton?: string;
}
