/**
 * For the `ref` of a native check box or radio button, at each render: whoever hears of a change may take it back before it
 * is drawn, and then the browser would keep its own.
 */
export const showChoice =
  (isChecked: boolean, isIndeterminate = false) =>
  (input?: HTMLInputElement): void => {
    if (input) {
      input.checked = isChecked;
      input.indeterminate = isIndeterminate;
    }
  };
