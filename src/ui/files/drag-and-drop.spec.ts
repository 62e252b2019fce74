/*
 * Mounts a small page with the directive and its overlay and sends it hand-made drag events, to
 * check which drags raise the zone, which drops are claimed and which files come out. `drag`
 * returns whether the default was prevented, that is, whether somebody claimed or refused the
 * event. The order of the events matters, since the directive remembers what a dragstart began
 * until a dragend or the loss of the element.
 */
import { ChangeDetectionStrategy, Component, inject } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslations } from '@kavo/translations/provide-translations';
import { DragAndDropOverlayComponent } from './drag-and-drop-overlay.component';
import { DragAndDropDirective } from './drag-and-drop.directive';
import { DragAndDropService } from './drag-and-drop.service';
import { refuseStrayFiles } from './refuse-stray-files';

/**
 * One picture is marked as movable inside a text, the other is not, and the paragraph lies outside
 * the directive. The service is provided here because it is not in the root injector.
 */
@Component({
  selector: 'kavo-test',
  imports: [DragAndDropDirective, DragAndDropOverlayComponent],
  providers: [DragAndDropService],
  template: `<div kavoDragAndDrop>
      <img data-canbedragged="true" alt="" /><img class="photo" alt="" /><kavo-drag-and-drop-overlay />
    </div>
    <p></p>`,
  changeDetection: ChangeDetectionStrategy.OnPush,
})
class Host {
  /**
   * `start` hands out this very array, so names of later drops show up in it.
   */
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
      // It has to bubble to reach the listeners on the directive and the document, and to be
      // cancelable, or `defaultPrevented` would stay false.
      const event = new Event(name, { bubbles: true, cancelable: true });
      const items = files.map((file) => ({
        kind: 'file',
        getAsFile: () => file,
        // The file named 'folder' plays the directory.
        webkitGetAsEntry: () => ({ isDirectory: file.name === 'folder' }),
      }));
      Object.assign(event, { dataTransfer: { types: ['Files'], items } });
      page.querySelector(selector)?.dispatchEvent(event);
      fixture.detectChanges();
      return event.defaultPrevented;
    };
    // `zone` asks anew each time, as the element is created and removed with the overlay's state.
    return { drag, page, zone: () => page.querySelector('.zone'), names: fixture.componentInstance.names };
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
    // No dragleave is sent: the moving pointer alone has to clear the zone.
    drag('pointermove', '.zone');
    expect(zone()).toBeNull();
  });

  it.each([
    {
      what: 'moved inside a text, which then has a new one',
      selector: '[data-canbedragged]',
      isClaimed: false,
    },
    { what: 'dragged by a shaky click', selector: '.photo', isClaimed: true },
  ])('are told from a picture of the page that is $what', ({ selector, isClaimed }) => {
    const { drag, zone, page } = start();
    drag('dragstart', selector);
    drag('dragenter', 'div');
    // The array is filled from left to right, so the zone is read before the drop is sent.
    expect([zone(), drag('drop', 'div')]).toEqual([null, isClaimed]);
    if (isClaimed) {
      drag('dragend', selector);
    } else {
      // Like an editor that puts a new picture in the place of the moved one: no dragend follows,
      // and the directive has to notice that the old one is no longer connected.
      page.querySelector(selector)?.remove();
    }
    drag('dragenter', 'div');
    expect([zone(), drag('drop', 'div')]).toEqual([expect.anything(), true]);
  });

  it('are taken after an editor has refused to let its picture be dragged', () => {
    const { drag, zone } = start();
    // The capture phase comes before the directive's bubbling listener, which then finds the event
    // already prevented. `once` keeps later drags out of it.
    document.addEventListener('dragstart', (event) => event.preventDefault(), { capture: true, once: true });
    drag('dragstart', 'img');
    drag('dragenter', 'div');
    expect([zone(), drag('drop', 'div')]).toEqual([expect.anything(), true]);
  });

  it('are refused beside the screen that takes them, while a picture can be moved inside its text', () => {
    refuseStrayFiles();
    const { drag } = start();
    // The directive does not hear this drop, so only the refusal can have prevented it.
    expect(drag('drop', 'p')).toBe(true);
    drag('dragstart', '[data-canbedragged]');
    // Stays unprevented only because the directive stops it on its way up to the refusal.
    expect(drag('drop', 'div')).toBe(false);
  });
});
