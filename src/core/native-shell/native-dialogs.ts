import { logged } from './logged';
import { translateNativeText, type NativeText } from './native-texts';
import * as shell from './plugins';

export const hasNewDialogs = () =>
  shell.isPluginAvailable('Dialog') || shell.isPluginAvailable('Action-Sheet');

export const readFromClipboard = () => shell.Clipboard.read();
export const writeToClipboard = (text: string) => shell.Clipboard.write({ string: text });
export const showConfirm = (options: object) => shell.Dialog.confirm(options);

export async function presentAlert(texts: {
  title: NativeText;
  message: NativeText;
  buttonTitle?: NativeText;
}): Promise<void> {
  const alert = {
    title: await translateNativeText(texts.title),
    message: await translateNativeText(texts.message),
    ...(texts.buttonTitle && { buttonTitle: await translateNativeText(texts.buttonTitle) }),
  };
  await (hasNewDialogs() ? shell.Dialog : shell.Modals).alert(alert);
}

export async function showAlert(texts: Parameters<typeof presentAlert>[0]): Promise<void> {
  await logged('showAlert', () => presentAlert(texts));
}

export async function showPrompt(
  texts: {
    title: NativeText;
    message: NativeText;
    okButtonTitle: NativeText;
    cancelButtonTitle: NativeText;
  },
  /** Stands in the field already. */
  inputText?: string,
): Promise<{ value: string; cancelled: boolean }> {
  const entries = Object.entries(texts).map(async ([name, key]) => [name, await translateNativeText(key)]);
  return shell.Dialog.prompt({
    ...Object.fromEntries(await Promise.all(entries)),
    ...(inputText && { inputText }),
  });
}

export async function showActionSheet(texts: {
  title: NativeText;
  message: NativeText;
  options: [NativeText, NativeText];
}): Promise<{ index: number }> {
  const [title, message, first, second] = await Promise.all(
    [texts.title, texts.message, ...texts.options].map(translateNativeText),
  );
  return shell.ActionSheet.showActions({
    title: title!,
    message: message!,
    options: [{ title: first! }, { title: second! }],
  });
}
