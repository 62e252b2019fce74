/** All that the phones' shell can do for the app, in one piece of code that is loaded inside the shell only. */
export * from './native-dialogs';
export * from './native-files';
export * from './native-keyboard';
export * from './native-life';
export * from './native-links';
export * from './native-push';
export * from './native-start';
export * from './native-storage';
