import { TestBed } from '@angular/core/testing';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { SearchWithFilterComponent } from './search-with-filter.component';

it('a search is left as a whole, and begins anew with the next touch of its field', async () => {
  TestBed.configureTestingModule({ providers: [provideTranslations()] });
  const fixture = TestBed.createComponent(SearchWithFilterComponent);
  fixture.componentRef.setInput('searchFilter', []);
  document.body.append(fixture.nativeElement);
  const told: unknown[] = [];
  const { componentInstance: search } = fixture;
  search.searchTermChanged.subscribe((term) => told.push(term));
  search.isFocusedChanged.subscribe((isFocused) => told.push(isFocused));
  search.closeSearchClicked.subscribe(() => told.push('close'));
  const field: HTMLInputElement = fixture.nativeElement.querySelector('input');
  const backButton = async () => {
    await fixture.whenStable();
    return fixture.nativeElement.querySelector('.icon-btn');
  };
  const press = (key: string) => field.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));

  expect(await backButton()).toBeNull();
  field.focus();
  expect(await backButton()).not.toBeNull();
  press('Escape');
  field.value = 'keys';
  field.dispatchEvent(new Event('input'));
  press('Escape');
  expect(await backButton()).toBeNull();
  expect(told).toEqual([true, 'keys', false, 'close', '', false]);

  field.focus();
  expect(await backButton()).not.toBeNull();
  fixture.nativeElement.remove();
});
