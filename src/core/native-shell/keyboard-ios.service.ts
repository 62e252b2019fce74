import { Injectable } from '@angular/core';
import { fitPage } from '../window/page-height';
import { nativeShell } from './native-shell';

/** What is read there moves with the composer below it; elsewhere only the field that has the focus must be seen. */
const CONVERSATIONS = ['kavo-chat', 'kavo-post-page', 'kavo-tasks-detail'];

/** On iOS the shell leaves the page its size when the keyboard opens, and the page makes room for it. */
@Injectable({ providedIn: 'root' })
export class KeyboardIosService {
  /** Makes the page as high as the window again. */
  static finish(): void {
    KeyboardIosService.makeRoom(0);
  }

  private static makeRoom(keyboardHeight: number): void {
    const root = document.documentElement;
    const areas = CONVERSATIONS.flatMap((name) => [
      ...document.querySelectorAll<HTMLElement>(`${name} kavo-content`),
    ]);
    const distances = areas.map(toEnd);
    fitPage(keyboardHeight);
    root.classList.toggle('keyboard-open', keyboardHeight > 0);
    // Of an area that grows the browser may have moved the content already.
    areas.forEach((area, index) => (area.scrollTop += toEnd(area) - (distances[index] ?? 0)));
    if (keyboardHeight) {
      document.activeElement?.scrollIntoView({ block: 'nearest' });
    }
  }

  async init(): Promise<void> {
    const shell = await nativeShell();
    await shell.setKeyboardResizeMode('none');
    await shell.setKeyboardAccessoryBarVisible(false);
    await shell.addKeyboardListener('keyboardWillShow', ({ keyboardHeight }) =>
      KeyboardIosService.makeRoom(keyboardHeight),
    );
    await shell.addKeyboardListener('keyboardWillHide', () => KeyboardIosService.finish());
  }
}

const toEnd = ({ scrollHeight, scrollTop, clientHeight }: HTMLElement) =>
  scrollHeight - scrollTop - clientHeight;
