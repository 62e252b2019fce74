/*
 * Puts a web page into a sandboxed frame and lets that page set the frame's height. The address
 * becomes one URL, which decides both what the frame loads and whose messages count. Messages to
 * the window go through resize, which alone writes the height that the template binds.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  type ElementRef,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { type Text } from '@kavo/translations/text-key';
import { TranslatePipe } from '@kavo/translations/translate.pipe';

/**
 * The page of another service, as high as it is: it tells its height in px, whenever that changes, by
 * `parent.postMessage({ height }, '*')`.
 */
@Component({
  selector: 'kavo-embedded-page',
  imports: [TranslatePipe],
  template: `
    <iframe
      #frame
      sandbox="allow-downloads allow-forms allow-popups allow-popups-to-escape-sandbox allow-same-origin allow-scripts"
      [src]="source()"
      [title]="name() | translate"
      [style.height.px]="height()"
    ></iframe>
  `,
  styles: `
    :host {
      flex: 1;
      display: flex;
    }

    iframe {
      flex: 1;
      min-height: 100%;
      border: 0;
      border-radius: 16px;
      background: transparent;
      color-scheme: normal;
    }
  `,
  host: { '(window:message)': 'resize($event)' },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmbeddedPageComponent {
  readonly name = input.required<Text>();
  /** On the web, or on this server. */
  readonly address = input.required<string>();

  private readonly sanitizer = inject(DomSanitizer);
  private readonly frame = viewChild.required<ElementRef<HTMLIFrameElement>>('frame');

  /**
   * A path such as "/figures" is completed with the origin of the app; a full address keeps its
   * own. Text that cannot be read as a URL throws.
   */
  private readonly url = computed(() => new URL(this.address(), location.origin));
  /**
   * Angular refuses a plain string as the source of a frame, so its check has to be bypassed. The
   * test of the protocol must therefore stay in front: "javascript:" or "data:" gives null.
   */
  protected readonly source = computed(() =>
    /^https?:$/.test(this.url().protocol)
      ? this.sanitizer.bypassSecurityTrustResourceUrl(this.url().href)
      : null,
  );
  /**
   * Until the first valid message no height is set, and the style sheet's minimum of 100% holds.
   */
  protected readonly height = signal<number | undefined>(undefined);

  /** Other pages have no say in it. */
  protected resize({ data, origin, source }: MessageEvent<{ height?: unknown } | undefined>): void {
    // Any script can post any data to the window, even null, hence the optional access.
    const height = data?.height;
    // The origin alone would also admit another window of the same site, so the sender has to be
    // this very frame. Zero, negative numbers and NaN leave the last height as it is.
    if (
      origin === this.url().origin &&
      source === this.frame().nativeElement.contentWindow &&
      typeof height === 'number' &&
      height > 0
    ) {
      this.height.set(height);
    }
  }
}
