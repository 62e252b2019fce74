import * as shell from './plugins';

export const setKeyboardResizeMode = (mode: string) => shell.Keyboard.setResizeMode({ mode });
export const setKeyboardAccessoryBarVisible = (isVisible: boolean) =>
  shell.Keyboard.setAccessoryBarVisible({ isVisible });
export const addKeyboardListener = <Name extends keyof shell.KeyboardEvents>(
  eventName: Name,
  listener: (event: shell.KeyboardEvents[Name]) => void,
) => shell.Keyboard.addListener(eventName, listener);
