import { Component, Element, forceUpdate, Prop, State } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';
import { IconSize } from '../../foundation/viewport/icon-size';

/** The picture of an application, or an icon where there is none. */
@Component({ tag: 'vorno-app-icon', styleUrl: 'vorno-app-icon.css', shadow: true })
export class VornoAppIcon {
  @Element() private readonly host!: HTMLVornoAppIconElement;

  @Prop() readonly hideBorder: boolean = false;
  /** The markup of an icon element. */
  @Prop() readonly icon?: string;
  @Prop() readonly src?: string;

  @State() private imageAvailable?: boolean;

  private readonly iconSize = new IconSize(
    () => this.host.shadowRoot?.querySelector('.icon')?.firstElementChild,
  );

  connectedCallback() {
    this.iconSize.follow();
  }

  componentDidRender() {
    this.iconSize.apply();
  }

  disconnectedCallback() {
    this.iconSize.release();
  }

  render() {
    const { src, icon } = this;
    return (
      <span class={joinClassNames('tile', { 'tile--bordered': !this.hideBorder })}>
        {src && this.imageAvailable !== false ? (
          <img
            alt=""
            height="40"
            onError={() => (this.imageAvailable = false)}
            onLoad={() => (this.imageAvailable = true)}
            src={src}
            width="40"
          />
        ) : (
          icon && <span class="icon" innerHTML={cleanMarkup(icon, () => forceUpdate(this.host))} />
        )}
      </span>
    );
  }
}
