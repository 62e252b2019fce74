import { TestBed } from '@angular/core/testing';
import { type MemberRow } from './member-search';
import { UserTableComponent } from './user-table.component';

it('asks for more people while the search finds too few of those who are there', () => {
  TestBed.overrideComponent(UserTableComponent, { set: { template: '', imports: [] } });
  const fixture = TestBed.createComponent(UserTableComponent);
  const { componentRef, componentInstance: table } = fixture;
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
  expect(wishes).toBe(0);
  componentRef.setInput('filter', 'ben');
  fixture.detectChanges();
  expect(wishes).toBe(1);
});
