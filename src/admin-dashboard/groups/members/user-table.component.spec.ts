/*
 * Checks how the table behaves while only part of its people is there: when it asks for more, and
 * when a sort has to wait. Each test makes its own table with an empty template, so no row is
 * drawn and lastIndex stays at -1.
 */
import { TestBed } from '@angular/core/testing';
import { type MemberRow } from './member-search';
import { UserTableComponent } from './user-table.component';

describe('a table of people of whom some are not loaded yet', () => {
  function create() {
    TestBed.overrideComponent(UserTableComponent, { set: { template: '', imports: [] } });
    const fixture = TestBed.createComponent(UserTableComponent);
    const { componentRef, componentInstance: table } = fixture;
    // Twenty rows are enough to keep the table quiet at first: -1 + 5 = 4 is below 20.
    const people = Array.from({ length: 20 }, (_, index) => ({
      id: `${index}`,
      firstName: 'Anna',
      profile: {},
    }));
    componentRef.setInput('members', people as MemberRow[]);
    componentRef.setInput('displayedColumns', ['firstName']);
    componentRef.setInput('hasMore', true);
    let wishes = 0;
    table.scrolledToBottom.subscribe(() => wishes++);
    fixture.detectChanges();
    const set = (name: string, value: unknown) => {
      componentRef.setInput(name, value);
      fixture.detectChanges();
    };
    return { table, set, wishes: () => wishes };
  }

  it('asks for more while the search finds too few of those who are there', () => {
    const { set, wishes } = create();
    expect(wishes()).toBe(0);
    // Everybody is called Anna, so no row is left, and 4 >= 0 asks for more.
    set('filter', 'ben');
    expect(wishes()).toBe(1);
  });

  it('sorts the selected ones at once, but all only when they are there', () => {
    const { table, set } = create();
    table.sortByColumn('lastName');
    expect(table.sort().column).toBe('firstName');
    set('viewSelectionOnly', true);
    expect(table.sort().column).toBe('lastName');
  });
});
