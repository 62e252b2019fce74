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
    const heights = areas.map(({ clientHeight }) => clientHeight);
    fitPage(keyboardHeight);
    root.classList.toggle('keyboard-open', keyboardHeight > 0);
    areas.forEach((area, index) => (area.scrollTop += (heights[index] ?? 0) - area.clientHeight));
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
