import { Directive, output } from '@angular/core';

/** Reports clicks on pictures inside a written text, by the id of the attachment. */
@Directive({
  selector: '[kavoQuillImageHandler]',
  host: {
    '(click)': 'onClick($event)',
    '(keydown.enter)': 'onKey($event)',
    '(keydown.space)': 'onKey($event)',
  },
})
export class QuillImageHandlerDirective {
  readonly quillImageClicked = output<string>();

  protected onClick({ target }: Event): void {
    if (target instanceof HTMLImageElement && target.hasAttribute('data-imageinbody') && target.id) {
      this.quillImageClicked.emit(target.id);
    }
  }

  /** Pictures are no buttons, so keys don't click them. */
  protected onKey(event: Event): void {
    if (event.target instanceof HTMLImageElement) {
      event.preventDefault();
      event.target.click();
    }
  }
}
