import { computed, Directive, input, linkedSignal, output, signal, untracked } from '@angular/core';
import { type TextKey } from '@kavo/translations/text-key';
import { type RowSearch } from './row-search';
import { sortRows, type SortValue } from './sort-rows';
import { type TableAction } from './table-action';

export interface Column<Row> {
  id: string;
  header?: TextKey;
  /** One of the grid's column sizes. */
  width: string;
  /** Without it people cannot sort by this column. */
  sortBy?: (row: Row) => SortValue;
  /** What it shows, unless the table brings a `kavoCell` for it. */
  text?: (row: Row) => string | null | undefined;
  isNumber?: boolean;
  /** In px: left out in narrower windows. */
  leastWindow?: number;
}

export interface Sort {
  column: string;
  isDescending: boolean;
}

/**
 * Rows that can be searched, sorted and selected. A table extends it, says which columns it has, and draws itself as a
 * `<kavo-base-table [table]="this">`. Rows are told apart by their ids, so a selection outlives a load.
 */
@Directive()
export abstract class BaseTableComponent<Row extends { id: string }, Action extends string = string> {
  readonly members = input.required<readonly Row[]>();
  readonly filter = input('');
  /** By their ids, in their order. */
  readonly displayedColumns = input.required<readonly string[]>();
  readonly actions = input<readonly TableAction<Action>[]>([]);
  /** A dialog is a frame already. */
  readonly border = input(true);
  /** Only what was selected when this was set. */
  readonly viewSelectionOnly = input(false);
  /** Whose rows may not be loaded yet. */
  readonly initialSelection = input<readonly Row[]>([]);

  readonly selectionChange = output<Row[]>();
  /** What was chosen in the menu of a row, which is the selection then. */
  readonly submitAction = output<Action>();

  abstract readonly label: string;
  protected abstract readonly allColumns: readonly Column<Row>[];
  protected abstract readonly search: RowSearch<Row>;

  readonly columns = computed(() =>
    this.displayedColumns()
      .flatMap((id) => this.allColumns.find((column) => column.id === id) ?? [])
      .filter((column) => this.isUsed(column)),
  );
  /** As it was asked for. */
  readonly wantedSort = signal<Sort | undefined>(undefined);
  /** As the rows stand. */
  readonly sort = linkedSignal<{ wanted: Sort; isComplete: boolean }, Sort>({
    source: () => ({ wanted: this.wantedSort() ?? this.initialSort, isComplete: this.isComplete() }),
    computation: ({ wanted, isComplete }, former) => (isComplete || !former ? wanted : former.value),
  });

  private readonly selection = linkedSignal<ReadonlyMap<string, Row>>(
    () => new Map(this.initialSelection().map((row) => [row.id, row])),
  );
  protected readonly rows = computed(() =>
    this.viewSelectionOnly() ? untracked(() => [...this.selection().values()]) : this.members(),
  );
  private readonly sorted = computed(() => {
    const { column, isDescending } = this.sort();
    const sortBy = this.allColumns.find(({ id }) => id === column)?.sortBy;
    return sortBy ? sortRows(this.rows(), sortBy, isDescending) : this.rows();
  });
  /** What passes the search, in its order. */
  readonly shownRows = computed(() => this.search.find(this.sorted(), this.filter()));

  readonly selectedCount = computed(() => this.selection().size);
  private readonly areAllSelected = computed(
    () => this.shownRows().length > 0 && this.shownRows().every(({ id }) => this.selection().has(id)),
  );

  protected get initialSort(): Sort {
    return { column: 'name', isDescending: false };
  }

  isAllSelected(): boolean {
    return this.areAllSelected();
  }

  isSelected({ id }: Row): boolean {
    return this.selection().has(id);
  }

  /** Selects all that the search has found, or none of them; what it hides stays as it was. */
  masterToggle(): void {
    if (this.isAllSelected()) {
      this.resetSelectionModel(this.shownRows());
    } else {
      const selection = new Map(this.selection());
      this.shownRows().forEach((row) => selection.set(row.id, row));
      this.select(selection);
    }
  }

  /** For screen readers, which read the row beside it. */
  checkboxLabel(row?: Row): string {
    if (!row) {
      return `${this.isAllSelected() ? 'deselect' : 'select'} all`;
    }
    return this.isSelected(row) ? 'deselect' : 'select';
  }

  onSelectItemClick(row: Row): void {
    const selection = new Map(this.selection());
    if (!selection.delete(row.id)) {
      selection.set(row.id, row);
    }
    this.select(selection);
  }

  /** Of these rows alone, if some are named: what was chosen in a row's menu leaves the other ticks alone. */
  resetSelectionModel(rows: Iterable<Row> = this.selection().values()): void {
    const selection = new Map(this.selection());
    for (const { id } of rows) {
      selection.delete(id);
    }
    this.select(selection);
  }

  /** To be called where nothing came of what was chosen in a row's menu. */
  tellSelection(): void {
    this.selectionChange.emit([...this.selection().values()]);
  }

  /** Means this row alone, whatever is ticked. */
  menuActionSubmit(action: Action, rowId: string): void {
    const row = this.members().find(({ id }) => id === rowId);
    // It may have gone while its menu was open.
    if (row) {
      this.selectionChange.emit([row]);
      this.submitAction.emit(action);
    }
  }

  sortByColumn(column: string): void {
    const { column: former, isDescending } = this.wantedSort() ?? this.initialSort;
    this.wantedSort.set({ column, isDescending: column === former && !isDescending });
  }

  /** Whether any row has something to show there. */
  protected isUsed(_column: Column<Row>): boolean {
    return true;
  }

  /** Whether all rows are there that are to be sorted. */
  protected isComplete(): boolean {
    return true;
  }

  private select(selection: ReadonlyMap<string, Row>): void {
    this.selection.set(selection);
    this.tellSelection();
  }
}
