import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { DragAndDropOverlayComponent } from './drag-and-drop-overlay.component';
import { DragAndDropDirective } from './drag-and-drop.directive';
import { DragAndDropService } from './drag-and-drop.service';

@Component({
  selector: 'kavo-test',
  imports: [DragAndDropDirective, DragAndDropOverlayComponent],
  providers: [DragAndDropService],
  template: `<div kavoDragAndDrop>
    <img data-canbedragged="true" alt="" /><kavo-drag-and-drop-overlay />
  </div>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  readonly names: string[] = [];

  constructor() {
    inject(DragAndDropService).newFile$.subscribe(({ name }) => this.names.push(name));
  }
}

describe('files dragged onto a page', () => {
  function start() {
    TestBed.configureTestingModule({ providers: [provideTranslations()] });
    const fixture = TestBed.createComponent(Host);
    fixture.detectChanges();
    const page = fixture.nativeElement as HTMLElement;
    const drag = (name: string, selector: string, files: File[] = []) => {
      const event = new Event(name, { bubbles: true, cancelable: true });
      Object.assign(event, { dataTransfer: { types: ['Files'], files } });
      page.querySelector(selector)?.dispatchEvent(event);
      fixture.detectChanges();
      return event.defaultPrevented;
    };
    return { drag, zone: () => page.querySelector('.zone'), names: fixture.componentInstance.names };
  }

  it('are taken in their order, folders left out', () => {
    const { drag, zone, names } = start();
    drag('dragenter', 'div');
    expect(zone()).not.toBeNull();
    const file = (name: string, type: string) => new File([], name, { type });
    drag('drop', '.zone', [file('b.pdf', 'application/pdf'), file('folder', ''), file('a.png', 'image/png')]);
    expect([zone(), names]).toEqual([null, ['b.pdf', 'a.png']]);
  });

  it('leave nothing in the way when they were gone too soon', () => {
    const { drag, zone } = start();
    drag('dragenter', 'div');
    drag('pointermove', '.zone');
    expect(zone()).toBeNull();
  });

  it('are told from a picture that is moved inside a text', () => {
    const { drag, zone } = start();
    drag('dragstart', 'img');
    drag('dragenter', 'div');
    expect([zone(), drag('drop', 'div')]).toEqual([null, false]);
    drag('dragend', 'img');
    expect(drag('drop', 'div')).toBe(true);
  });

  it('are taken after an editor has refused to let its picture be dragged', () => {
    const { drag, zone } = start();
    document.addEventListener('dragstart', (event) => event.preventDefault(), { capture: true, once: true });
    drag('dragstart', 'img');
    drag('dragenter', 'div');
    expect([zone(), drag('drop', 'div')]).toEqual([expect.anything(), true]);
  });
});
