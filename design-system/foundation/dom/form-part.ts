/**
 * Lets an element follow the resets of its form, which its value would outlast. The element calls `follow` when it enters the page
 * and `release` when it leaves it.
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
  ) {}

  follow(host: Element) {
    this.host = host;
    // The events of a form don't get out of the shadow root that it may stand in.
    this.root = host.getRootNode();
    this.root.addEventListener('reset', this.onReset);
  }

  release() {
    this.root?.removeEventListener('reset', this.onReset);
  }

  private readonly onReset = (event: Event) => {
    if ((event.target as Element).contains(this.host) && !event.defaultPrevented) {
      this.restore();
    }
  };
}
