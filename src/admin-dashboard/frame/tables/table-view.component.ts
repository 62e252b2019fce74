import { NgTemplateOutlet } from '@angular/common';
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  contentChildren,
  inject,
  input,
  output,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { WindowResizeService } from '@kavo/core/window/window-resize.service';
import { L10nNumberPipe } from '@kavo/translations/l10n-number.pipe';
import { TranslatePipe } from '@kavo/translations/translate.pipe';
import { OptionsMenuService } from '@kavo/ui/dialogs/options-menu.service';
import { IconComponent } from '@kavo/ui/icon/icon.component';
import { SpinnerComponent } from '@kavo/ui/feedback/spinner.component';
import { tellResults } from '@kavo/ui/inputs/search/tell-results';
import { VirtualListComponent } from '@kavo/ui/lists/virtual-list.component';
import { map } from 'rxjs';
import { DeletionService } from '../deletion.service';
import { type BaseTableComponent, type Column } from './base-table';
import { TableCellDirective } from './table-cell.directive';

/** Draws a table, of its rows only those near the view. */
@Component({
  selector: 'kavo-base-table',
  imports: [
    IconComponent,
    L10nNumberPipe,
    NgTemplateOutlet,
    SpinnerComponent,
    TranslatePipe,
    VirtualListComponent,
  ],
  templateUrl: './table-view.component.html',
  styleUrl: './table-view.component.scss',
  host: {
    '[class.bordered]': 'table().border()',
    '[style.--columns]': 'widths()',
  },
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class TableViewComponent<Row extends { id: string }, Action extends string> {
  readonly table = input.required<BaseTableComponent<Row, Action>>();
  /** How many rows there are, also where some are not loaded yet; without it those that are shown. */
  readonly count = input<number | null>();
  /** Whether one may select all rows at once. */
  readonly canSelectAll = input(true);
  /** What the rows were searched for, by the table or before they came to it. */
  readonly searchTerm = input<string>();
  /** Not all of them are there yet. */
  readonly awaitsRows = input(false);

  readonly lastIndexChange = output<number>();

  private readonly menu = inject(OptionsMenuService);
  protected readonly leaving = inject(DeletionService).underWay;
  private readonly cells = contentChildren(TableCellDirective);

  protected readonly templates = computed(
    () => new Map(this.cells().map(({ kavoCell, template }) => [kavoCell(), template])),
  );
  private readonly windowWidth = toSignal(inject(WindowResizeService).resize$.pipe(map(() => innerWidth)), {
    initialValue: innerWidth,
  });
  protected readonly columns = computed(() =>
    this.table()
      .columns()
      .filter(({ leastWindow = 0 }) => leastWindow <= this.windowWidth()),
  );
  protected readonly widths = computed(() =>
    this.columns()
      .map(({ width }) => width)
      .join(' '),
  );
  protected readonly term = computed(() => this.table().filter() || this.searchTerm() || '');
  /** Null or nothing where nobody knows. */
  protected readonly shownCount = computed(() => {
    const count = this.count();
    return count === undefined ? this.table().shownRows().length : count;
  });
  protected readonly isEmpty = computed(() => !this.awaitsRows() && this.table().shownRows().length === 0);
  protected readonly keyOf = ({ id }: Row) => id;
  protected readonly estimate = () => 56;

  constructor() {
    tellResults(this.term, () => (this.awaitsRows() ? undefined : (this.shownCount() ?? undefined)));
  }

  protected directionOf({ id }: Column<Row>): 'ascending' | 'descending' | null {
    const { column, isDescending } = this.table().sort();
    if (id !== column) {
      return null;
    }
    return isDescending ? 'descending' : 'ascending';
  }

  /** It is to be sorted by this column once all rows are there. */
  protected isAwaited({ id }: Column<Row>): boolean {
    const wanted = this.table().wantedSort();
    return wanted?.column === id && wanted !== this.table().sort();
  }

  protected toggleAll(box: HTMLInputElement): void {
    this.table().masterToggle();
    // Where there was nothing to select, the browser has ticked it all the same.
    box.checked = this.table().isAllSelected();
  }

  protected openMenu(button: HTMLElement, { id }: Row): void {
    const actions = this.table().actions();
    const buttons = actions.map(({ text, value, icon, isDestructive }) => ({
      label: text,
      matIcon: icon,
      resultAction: value,
      iconColor: isDestructive ? ('warn' as const) : undefined,
    }));
    this.menu.open(button, buttons).subscribe((chosen) => {
      const action = actions.find(({ value }) => value === chosen);
      if (action) {
        this.table().menuActionSubmit(action.value, id);
      }
    });
  }
}
