/** The names of the calendar's controls. */
export interface DatePickerLabels {
  picker?: string;
  previousMonthButton?: string;
  nextMonthButton?: string;
  monthSelect?: string;
  yearSelect?: string;
}
