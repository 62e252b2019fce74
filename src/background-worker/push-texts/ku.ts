import { en, type PushTexts } from './en';

export const ku: PushTexts<'ku'> = {
  ...en,
  'attachment.voice': 'پەیامی دەنگی',
  'message.quoted': 'وەڵام لە',
};
