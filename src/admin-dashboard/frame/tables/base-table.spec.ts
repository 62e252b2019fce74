import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BaseTableComponent, type Column } from './base-table';
import { RowSearch } from './row-search';

interface Row {
  id: string;
  name: string;
  size?: number;
}

@Component({ template: '', changeDetection: ChangeDetectionStrategy.OnPush })
class TableComponent extends BaseTableComponent<Row> {
  readonly label = 'Things';
  protected readonly search = new RowSearch<Row>(({ name }) => [name]);
  protected readonly allColumns: readonly Column<Row>[] = [
    { id: 'name', width: '1fr', sortBy: ({ name }) => name },
    { id: 'size', width: '1fr', sortBy: ({ size }) => size },
  ];
}

function start(rows: Row[]) {
  const fixture = TestBed.createComponent(TableComponent);
  const { componentRef, componentInstance: table } = fixture;
  componentRef.setInput('members', rows);
  componentRef.setInput('displayedColumns', ['name', 'size']);
  const selections: string[] = [];
  table.selectionChange.subscribe((selection) => selections.push(selection.map(({ id }) => id).join()));
  return {
    table,
    set: (name: string, value: unknown) => componentRef.setInput(name, value),
    names: () => table.shownRows().map(({ name }) => name),
    selected: () => selections.at(-1),
  };
}

const named = (...names: string[]) => names.map((name): Row => ({ id: name[0] ?? '', name }));

describe('a table', () => {
  it.each([
    ['', 'Sales, Sales Team North, Team Sales'],
    ['  sales   TEAM ', 'Sales Team North, Team Sales'],
    ['teams', ''],
  ])('finds "%s" in %s', (filter, found) => {
    const { set, names } = start(named('Team Sales', 'Sales Team North', 'Sales'));
    set('filter', filter);
    expect(names().join(', ')).toBe(found);
  });

  it('sorts names whatever their case, numbers as numbers, and puts last what has none', () => {
    const { table, names } = start([
      { id: '1', name: 'Beta', size: 10 },
      { id: '2', name: 'alpha', size: 9 },
      { id: '3', name: 'Émile', size: 0 },
      { id: '4', name: 'Farah' },
    ]);
    expect(names()).toEqual(['alpha', 'Beta', 'Émile', 'Farah']);
    table.sortByColumn('name');
    expect(names()).toEqual(['Farah', 'Émile', 'Beta', 'alpha']);
    table.sortByColumn('size');
    expect(names()).toEqual(['Émile', 'alpha', 'Beta', 'Farah']);
    table.sortByColumn('size');
    expect(names()).toEqual(['Beta', 'alpha', 'Émile', 'Farah']);
  });

  it('selects all that is found, and keeps what the search hides', () => {
    const rows = named('Anna', 'Ben', 'Carla');
    const { table, set, selected } = start(rows);
    table.onSelectItemClick(rows[0]!);
    table.onSelectItemClick(rows[1]!);
    set('filter', 'ben');
    table.masterToggle();
    expect(selected()).toBe('A');
    set('filter', 'nobody');
    table.masterToggle();
    expect([selected(), table.checkboxLabel()]).toEqual(['A', 'select all']);
    set('filter', '');
    expect([table.isAllSelected(), table.checkboxLabel(), table.checkboxLabel(rows[0])]).toEqual([
      false,
      'select all',
      'deselect',
    ]);
    table.masterToggle();
    expect(selected()).toBe('A,B,C');
  });

  it('knows its rows again after a load, and shows only those that were selected then', () => {
    const { table, set, names, selected } = start(named('Anna', 'Ben'));
    table.onSelectItemClick(table.shownRows()[1]!);
    set('members', named('Anna', 'Ben', 'Carla'));
    expect(table.isSelected(table.shownRows()[1]!)).toBe(true);
    set('viewSelectionOnly', true);
    table.onSelectItemClick(table.shownRows()[0]!);
    expect([names(), selected()]).toEqual([['Ben'], '']);
  });

  it('means one row by its menu, whatever is ticked', () => {
    const { table, selected } = start(named('Anna', 'Ben'));
    const actions: string[] = [];
    table.submitAction.subscribe((action) => actions.push(`${action} ${selected()}`));
    table.masterToggle();
    table.menuActionSubmit('remove', 'B');
    expect(actions).toEqual(['remove B']);
    expect(table.selectedCount()).toBe(2);
  });
});
