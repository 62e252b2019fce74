/** How a dialog opens. What a caller says holds over the defaults of its kind. */
export interface DialogOptions {
  /** For the component, which injects it as `DIALOG_DATA`. */
  data?: unknown;
  panelClass?: string | string[];
  backdropClass?: string;
  hasBackdrop?: boolean;
  /** Neither the Escape key nor a click beside the dialog closes it. */
  disableClose?: boolean;
  /** Going back does not close it either. */
  isPermanent?: boolean;
  /** Focuses the control marked with `cdkFocusInitial`, or the first one, instead of the dialog itself. */
  autoFocus?: boolean;
  /** For screen readers, where no heading of the dialog says it. */
  ariaLabel?: string;
}

export interface ModalOptions extends DialogOptions {
  /** As high as its content. */
  autoHeight?: boolean;
}
