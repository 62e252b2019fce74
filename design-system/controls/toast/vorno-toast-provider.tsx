import { Component, Element, Host, Listen, Method, Prop, State } from '@stencil/core';
import { aboveLayers } from '../../foundation/layers/above-layers';
import { type ShownToast, type ToastRecord } from './toast-record';

const IDS = 10_000;

/**
 * Shows toasts one below the other, the newest last. Where they stand on the page is for its caller to say. With
 * `position: fixed` on the element itself, and not on one around it, they are also seen and used above dialogs.
 */
@Component({ tag: 'vorno-toast-provider', styleUrl: 'vorno-toast-provider.css', shadow: true })
export class VornoToastProvider {
  @Element() private readonly host!: HTMLVornoToastProviderElement;

  /** In milliseconds, for every toast from now on; with 0 none goes by itself. */
  @Prop() readonly globalDuration?: number;

  @State() private toasts: readonly ShownToast[] = [];

  connectedCallback() {
    aboveLayers.add(this.rise);
  }

  disconnectedCallback() {
    aboveLayers.delete(this.rise);
    this.host.popover = null;
  }

  /** Resolves with the toast as it is shown, or with nothing when one with its id is shown already. */
  @Method()
  async toast(toast: ToastRecord): Promise<ShownToast | undefined> {
    // From plain scripts, ids may come as numbers.
    const toastId = toast.toastId ? String(toast.toastId) : this.drawId();
    if (this.isShown(toastId)) {
      return undefined;
    }
    const shown: ShownToast = {
      ...toast,
      createdAt: new Date(),
      duration: typeof this.globalDuration === 'number' ? this.globalDuration || undefined : toast.duration,
      toastId,
    };
    this.toasts = [...this.toasts, shown];
    this.rise();
    return shown;
  }

  @Method()
  async dismiss(toastId: string): Promise<void> {
    this.toasts = this.toasts.filter((toast) => toast.toastId !== String(toastId));
  }

  @Method()
  async clearAll(): Promise<void> {
    this.toasts = [];
  }

  @Listen('dismiss')
  onDismiss({ detail }: CustomEvent<string>) {
    void this.dismiss(detail);
  }

  render() {
    return (
      <Host role="status">
        <vorno-stack align="stretch" spacing="12">
          {this.toasts.map(({ createdAt: _, ...toast }) => (
            <vorno-toast key={toast.toastId} {...toast} />
          ))}
        </vorno-stack>
      </Host>
    );
  }

  /** Toasts that float above the page do so above its dialogs, too, also above one that opens later. */
  private readonly rise = () => {
    if (this.toasts.length > 0 && getComputedStyle(this.host).position === 'fixed') {
      this.host.popover = null;
      this.host.popover = 'manual';
      this.host.showPopover();
    }
  };

  private isShown(toastId: string) {
    return this.toasts.some((toast) => toast.toastId === toastId);
  }

  private drawId(): string {
    const id = `${Math.round(Math.random() * IDS)}`;
    return this.isShown(id) ? this.drawId() : id;
  }
}
