/**
 * For a native check box or radio button: at once when its element changes, since its form may be sent next; and as `ref` for the
 * first render. A reset of the form changes the element, and leaves the native one at that.
 */
export const showChoice =
  (isChecked: boolean, isIndeterminate = false) =>
  (input?: HTMLInputElement | null): void => {
    if (input) {
      input.defaultChecked = isChecked;
      input.checked = isChecked;
      input.indeterminate = isIndeterminate;
    }
  };
