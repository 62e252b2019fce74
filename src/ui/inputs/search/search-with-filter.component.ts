import { ChangeDetectionStrategy, Component, input, output, viewChild } from '@angular/core';
import { ChipFilterComponent } from '../filters/chip-filter.component';
import { type SearchFilter } from '../filters/search-filter';
import { SearchInputComponent } from './search-input.component';

/** A search field with chips that say what is searched. */
@Component({
  selector: 'kavo-search-with-filter',
  imports: [ChipFilterComponent, SearchInputComponent],
  template: `
    <kavo-search-input
      hasCancelButton
      [searchTerm]="searchTerm()"
      (searchTermChange)="searchTermChanged.emit($event)"
      (isFocused)="isFocusedChanged.emit($event)"
      (clearClicked)="clearClicked.emit()"
      (cancelPressed)="onCancel()"
    />
    <kavo-chip-filter
      [filter]="searchFilter()"
      (filterActivated)="filterSelected.emit($event)"
      (touchstart)="$event.stopPropagation()"
      (touchend)="$event.stopPropagation()"
    />
  `,
  styles: `
    kavo-search-input {
      padding: 0 16px 12px;
    }

    kavo-chip-filter {
      display: block;
      /* The English ones have room beside each other. */
      padding: 0 8px 4px 16px;
      overflow: auto hidden;
      scrollbar-width: none;
    }

    /* A finger moves them sideways, a mouse would find nothing there. */
    @media (pointer: coarse) {
      kavo-chip-filter {
        --chips-wrap: nowrap;
      }
    }
  `,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class SearchWithFilterComponent {
  readonly searchTerm = input('');
  readonly searchFilter = input.required<readonly SearchFilter[]>();
  readonly searchTermChanged = output<string>();
  readonly isFocusedChanged = output<boolean>();
  readonly closeSearchClicked = output();
  readonly clearClicked = output();
  readonly filterSelected = output<string>();

  /** For the screen that moves the focus. */
  readonly searchInput = viewChild.required(SearchInputComponent);

  protected onCancel(): void {
    this.isFocusedChanged.emit(false);
    this.closeSearchClicked.emit();
  }
}
