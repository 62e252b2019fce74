/*
 * Checks that the dialog frames a page only when its address has the origin of the running page,
 * and that it otherwise gives the frame no source.
 */
import { TestBed } from '@angular/core/testing';
import { TextService } from '@kavo/translations/text.service';
import { DIALOG_DATA, DialogReference } from '../dialogs/dialog-reference';
import { CustomLinkComponent } from './custom-link.component';

it.each([
  [`${location.origin}/about/imprint`, true],
  ['https://elsewhere.example/about/imprint', false],
  ['javascript:alert(1)', false],
])('%s may be framed: %s', (url, isFramed) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: DIALOG_DATA, useValue: { title: 'INFO.imprint', url } },
      { provide: DialogReference, useValue: new DialogReference() },
      { provide: TextService, useValue: { get: (key: string) => key } },
    ],
  });
  const page = TestBed.createComponent(CustomLinkComponent);
  page.detectChanges();
  const frame = (page.nativeElement as HTMLElement).querySelector('iframe');
  // An iframe without `src` and no iframe at all count alike: `?? undefined` turns the `null` of
  // `getAttribute` into `undefined`.
  expect(frame?.getAttribute('src') ?? undefined).toBe(isFramed ? url : undefined);
});
