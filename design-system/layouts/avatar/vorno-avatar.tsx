import { Component, Element, forceUpdate, Host, Prop, State, Watch } from '@stencil/core';
import { joinClassNames } from '../../foundation/join-class-names';
import { cleanMarkup } from '../../foundation/markup/clean-markup';

const PIXELS = { xs: 28, s: 32, m: 40, l: 48, xl: 64, '2xl': 144 };

/** A person or a thing: as a picture, by initials or as an icon, whatever there is. */
@Component({ tag: 'vorno-avatar', styleUrl: 'vorno-avatar.css', shadow: true })
export class VornoAvatar {
  @Element() private readonly host!: HTMLVornoAvatarElement;

  /** The markup of a badge, for the size `m`. */
  @Prop() readonly badge?: string;
  @Prop() readonly badgePosition: 'bottom' | 'top' = 'bottom';
  /** Behind the initials. */
  @Prop() readonly color: 'banana' | 'blueberry' | 'chilli' | 'grape' | 'kiwi' | 'pumpkin' | 'radish' =
    'kiwi';
  /** The markup of an icon element. */
  @Prop() readonly icon?: string;
  @Prop() readonly initials?: string;
  /** Makes it a button. */
  @Prop() readonly interactive: boolean = false;
  @Prop() readonly label?: string;
  @Prop() readonly showLabel: boolean = false;
  @Prop() readonly size: 'xs' | 's' | 'm' | 'l' | 'xl' | '2xl' = 'm';
  @Prop() readonly src?: string;
  @Prop() readonly variant: 'round' | 'square' = 'round';

  @State() private imageAvailable?: boolean;

  /** Another picture is worth another try. */
  @Watch('src')
  onSourceChange() {
    this.imageAvailable = undefined;
  }

  componentDidRender() {
    this.host.shadowRoot?.querySelector('vorno-badge')?.setAttribute('size', 'm');
  }

  render() {
    const { badge, interactive, label, size } = this;
    return (
      <Host
        aria-label={label}
        onKeyDown={interactive && this.onKeyDown}
        onKeyUp={interactive && this.onKeyUp}
        role={interactive ? 'button' : 'img'}
        tabindex={interactive ? 0 : undefined}
      >
        <span
          class={joinClassNames('avatar', `avatar--size-${size}`, `avatar--variant-${this.variant}`)}
          part="avatar"
        >
          {this.content()}
          {badge && size === 'm' && (
            <span
              class={`avatar__badge avatar__badge--position-${this.badgePosition}`}
              innerHTML={cleanMarkup(badge, () => forceUpdate(this.host))}
            />
          )}
        </span>
        {this.showLabel && (
          <span aria-hidden="true" class="label" dir="auto">
            {label}
          </span>
        )}
      </Host>
    );
  }

  private content() {
    const { icon, initials, src } = this;
    const pixels = PIXELS[this.size];
    if (src && this.imageAvailable !== false) {
      return (
        <img
          alt=""
          height={pixels}
          onError={() => (this.imageAvailable = false)}
          onLoad={() => (this.imageAvailable = true)}
          src={src}
          width={pixels}
        />
      );
    }
    if (initials) {
      return <span class={`avatar__initials avatar__initials--color-${this.color}`}>{initials}</span>;
    }
    return icon ? (
      <span class="avatar__icon" innerHTML={cleanMarkup(icon, () => forceUpdate(this.host))} />
    ) : (
      <span class="avatar__icon">
        <vorno-icon-person />
      </span>
    );
  }

  private readonly onKeyDown = (event: KeyboardEvent) => {
    if (event.code === 'Enter' || event.code === 'Space') {
      event.preventDefault();
    }
    if (event.code === 'Enter' && !event.repeat) {
      this.host.click();
    }
  };

  private readonly onKeyUp = (event: KeyboardEvent) => {
    if (event.code === 'Space') {
      event.preventDefault();
      this.host.click();
    }
  };
}
