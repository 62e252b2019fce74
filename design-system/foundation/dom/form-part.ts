/**
 * Makes an element a part of its form where the native field in it is not enough: the element's value would outlast a reset, or is
 * more than the field's text. The element calls `follow` when it enters the page and `release` when it leaves it.
 */
export class FormPart {
  private host!: Element;
  private root?: Node;

  constructor(
    /**
     * Gives the element back what its markup says, as the browser does with its own fields. It does so with the native one right
     * after this, by that one's default, which has to be the same: the form may be filled, read or sent next.
     */
    private readonly restore: () => void,
    /** The name and the values to send, unless the native field does so. */
    private readonly send?: () => [name: string | undefined, ...values: string[]],
  ) {}

  follow(host: Element) {
    this.host = host;
    // The events of a form don't get out of the shadow root that it may stand in.
    this.root = host.getRootNode();
    this.root.addEventListener('reset', this.onReset);
    this.root.addEventListener('formdata', this.onFormData);
  }

  release() {
    this.root?.removeEventListener('reset', this.onReset);
    this.root?.removeEventListener('formdata', this.onFormData);
  }

  private readonly onReset = (event: Event) => {
    if (this.isIn(event) && !event.defaultPrevented) {
      this.restore();
    }
  };

  private readonly onFormData = (event: Event) => {
    const [name, ...values] = this.send?.() ?? [];
    if (name && this.isIn(event) && this.host.querySelector('input:enabled')) {
      values.forEach((value) => (event as FormDataEvent).formData.append(name, value));
    }
  };

  private isIn({ target }: Event) {
    return (target as Element).contains(this.host);
  }
}
