import { ChangeDetectionStrategy, Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LayoutFacade } from '@kavo/store/layout/layout.facade';
import { type TranslatedText } from '@kavo/translations/text-key';

/** The large title of a list with a search field; it gives way while somebody searches on a phone. */
@Component({
  selector: 'kavo-search-header',
  template: `
    @if (!hidden()) {
      <header [class.with-line]="hasLine()">
        <h1>{{ translatedTitle() }}</h1>
        <ng-content />
      </header>
    }
  `,
  styles: `
    :host {
      flex: none;
      display: block;
      background: var(--bg-1);
    }

    header {
      display: flex;
      align-items: center;
      justify-content: space-between;
      min-height: calc(64px + var(--safe-area-inset-top));
      padding: var(--safe-area-inset-top) 16px 0;
    }

    .with-line {
      box-shadow: 0 1px var(--gray-200);
    }

    h1 {
      font: var(--font-display);
      letter-spacing: -0.02em;
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchHeaderComponent {
  readonly translatedTitle = input.required<TranslatedText>();
  readonly hasShadow = input(true);
  readonly hidden = input(true);

  private readonly isSplitView = toSignal(inject(LayoutFacade).getIsSplitView(), { requireSync: true });
  protected readonly hasLine = computed(() => this.hasShadow() || this.isSplitView());
}
