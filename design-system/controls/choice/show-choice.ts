/**
 * For a native check box or radio button: at once when its element changes, since its form may be sent next; and as `ref` at each
 * render, since a reset of the form changes it alone.
 */
export const showChoice =
  (isChecked: boolean, isIndeterminate = false) =>
  (input?: HTMLInputElement | null): void => {
    if (input) {
      input.checked = isChecked;
      input.indeterminate = isIndeterminate;
    }
  };
