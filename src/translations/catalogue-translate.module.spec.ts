/*
 * Renders a small component with no more than the module's own setup and checks the finished text,
 * count included.
 */
import { ChangeDetectionStrategy, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CatalogueTranslateModule } from './catalogue-translate.module';
import { TranslatePipe } from './translate.pipe';

@Component({
  selector: 'kavo-counted-comments',
  imports: [TranslatePipe],
  template: `{{ 'COMMENT.comments.n' | translate: { amount: 3 } }}`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class CountedCommentsComponent {}

describe('CatalogueTranslateModule', () => {
  it('shows a component on its own in English, whatever the browser speaks', async () => {
    // German has a table too, so German text would appear if the browser's language had a say.
    vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['de']);
    TestBed.configureTestingModule({ imports: [CatalogueTranslateModule] });
    const comments = TestBed.createComponent(CountedCommentsComponent);
    // Nothing here calls detectChanges, so the check repeats until the template is rendered.
    await vi.waitFor(async () => {
      await comments.whenStable();
      expect((comments.nativeElement as HTMLElement).textContent).toBe('3 comments');
    });
  });
});
