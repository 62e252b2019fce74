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
      const items = files.map((file) => ({
        kind: 'file',
        getAsFile: () => file,
        webkitGetAsEntry: () => ({ isDirectory: file.name === 'folder' }),
      }));
      Object.assign(event, { dataTransfer: { types: ['Files'], items } });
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
    // The browser knows no type for most drawings and saved mails.
    const dropped = ['b.dwg', 'folder', 'a.png'].map((name) => new File([], name));
    drag('drop', '.zone', dropped);
    expect([zone(), names]).toEqual([null, ['b.dwg', 'a.png']]);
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
