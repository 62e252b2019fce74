import { ChangeDetectionStrategy, Component, computed, input, output } from '@angular/core';
import { type ChipConfig } from './chip-config';
import { ChipListComponent } from './chip-list.component';
import { type SearchFilter } from './search-filter';

/** Chips that narrow a search; choosing the chosen one says nothing new. */
@Component({
  selector: 'kavo-chip-filter',
  imports: [ChipListComponent],
  template: `<kavo-chip-list [chipsConfig]="chips()" />`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class ChipFilterComponent {
  readonly filter = input<readonly SearchFilter[]>([]);
  readonly filterActivated = output<string>();

  protected readonly chips = computed(() =>
    this.filter().map(({ filter, ...look }): ChipConfig => ({
      ...look,
      textColor: 'gray-500',
      borderColor: 'gray-200',
      fillColor: 'white',
      iconColor: 'gray-500',
      callback: () => this.filterActivated.emit(filter),
    })),
  );
}
