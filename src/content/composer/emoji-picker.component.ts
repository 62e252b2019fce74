import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  DestroyRef,
  ElementRef,
  inject,
  output,
  ViewEncapsulation,
} from '@angular/core';
import { reportError } from '@kavo/core/error-reporting/error-reporting';
import { SnackbarService } from '@kavo/core/snackbar/snackbar.service';
import { chooseLanguage } from '@kavo/translations/choose-language';
import { TextService } from '@kavo/translations/text.service';
import { type I18n } from 'emoji-picker-element/shared';

/** What only screen readers tell, and the words by which emoji are found, come with the picker. */
const languages: Partial<Record<string, () => Promise<{ default: I18n }>>> = {
  de: () => import('emoji-picker-element/i18n/de'),
};

/** All emoji, to choose from. They are loaded when it opens. */
@Component({
  selector: 'kavo-emoji-picker',
  template: '',
  // The picker makes its elements itself.
  encapsulation: ViewEncapsulation.None,
  styles: `
    kavo-emoji-picker {
      container-type: inline-size;
      display: block;
      /* Search and categories grow with the text, and leave room for the emoji. In a low window it ends below the head. */
      height: min(236px + 5.5rem, 100 * var(--vh) - 140px);
      overflow: hidden;
      border-radius: var(--radius-control);
      background: var(--surface);
      border: var(--floating-edge);
      box-shadow: var(--shadow-l);

      emoji-picker {
        --background: var(--surface);
        --border-color: var(--gray-200);
        --border-size: 0;
        --button-active-background: var(--gray-200);
        --button-hover-background: var(--gray-100);
        --category-font-color: var(--text-medium);
        --category-font-size: 0.875rem;
        /* Together a ninth of the width at most: large text cuts off none of the nine categories. */
        --emoji-padding: min(0.5rem, 100cqw / 45);
        --emoji-size: min(1.375rem, 100cqw / 15);
        --indicator-color: var(--theme-color-primary-text);
        --input-border-color: transparent;
        --input-border-radius: var(--radius-control);
        --input-font-color: var(--text);
        --input-padding: 0.5rem 0.75rem;
        --input-placeholder-color: var(--gray-500);
        --outline-color: var(--theme-color-primary-text);

        width: 100%;
        height: 100%;
        color-scheme: inherit;
      }

      @container (min-width: 31.25rem) {
        emoji-picker {
          --num-columns: 12;
        }
      }

      @container (min-width: 37.5rem) {
        emoji-picker {
          --num-columns: 15;
        }
      }
    }
  `,
  host: {
    '(click)': '$event.stopPropagation()',
    '(document:click)': 'closed.emit()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class EmojiPickerComponent {
  readonly emojiPick = output<string>();
  readonly closed = output();

  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly destroyRef = inject(DestroyRef);
  private readonly snackbar = inject(SnackbarService);
  private readonly texts = inject(TextService);

  constructor() {
    afterNextRender(() =>
      this.load().catch((error: unknown) => {
        reportError(error);
        this.snackbar.dispatchError('ERROR.offlineMessage', { withTranslation: true });
        this.closed.emit();
      }),
    );
  }

  private async load(): Promise<void> {
    const language = chooseLanguage();
    const locale = language in languages ? language : 'en';
    const loadTexts = languages[locale] ?? (() => import('emoji-picker-element/i18n/en'));
    const [{ Picker }, texts] = await Promise.all([import('emoji-picker-element'), loadTexts()]);
    if (this.destroyRef.destroyed) {
      return;
    }
    const picker = new Picker({
      locale,
      dataSource: `/assets/emoji/${locale}/cldr/data.json`,
      i18n: this.translate(texts.default),
    });
    picker.addEventListener('emoji-click', ({ detail: { unicode } }) => {
      if (unicode) {
        this.emojiPick.emit(unicode);
      }
    });
    picker.shadowRoot?.append(this.createStyle());
    this.element.append(picker);
    // It draws itself in a task of its own, right after this one.
    queueMicrotask(() => picker.shadowRoot?.querySelector<HTMLElement>('input.search')?.focus());
  }

  private translate(texts: I18n): I18n {
    const category = (
      name: 'activity' | 'flags' | 'foods' | 'nature' | 'objects' | 'people' | 'places' | 'symbols',
    ) => this.texts.get(`EMOJI_PICKER.categories.${name}`);
    return {
      ...texts,
      regionLabel: this.texts.get('EMOJI_PICKER.emojilist'),
      searchLabel: this.texts.get('EMOJI_PICKER.search'),
      searchResultsLabel: this.texts.get('EMOJI_PICKER.categories.search'),
      favoritesLabel: this.texts.get('EMOJI_PICKER.categories.recent'),
      networkErrorMessage: this.texts.get('ERROR.offlineMessage'),
      categories: {
        ...texts.categories,
        'smileys-emotion': category('people'),
        'animals-nature': category('nature'),
        'food-drink': category('foods'),
        'travel-places': category('places'),
        activities: category('activity'),
        objects: category('objects'),
        symbols: category('symbols'),
        flags: category('flags'),
      },
    };
  }

  /** The picker itself leaves the place empty when nothing is found. */
  private createStyle(): HTMLStyleElement {
    const style = document.createElement('style');
    const text = JSON.stringify(this.texts.get('EMOJI_PICKER.notfound'));
    style.textContent = `
      #search-results:not(:has(button))::after { content: ${text}; grid-column: 1 / -1; padding: 8px; }
      input.search { background: var(--button-hover-background); }
    `;
    return style;
  }
}
