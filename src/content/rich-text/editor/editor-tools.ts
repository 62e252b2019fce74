import { type TextFormats } from '@kavo/model/rich-text/formatted-body';
import { type TextKey } from '@kavo/translations/text-key';
import { type IconName } from '@kavo/ui/icon/icon.component';

/** A button of the toolbar: it switches a format on or off, or asks for what it needs. */
export interface EditorTool {
  icon: IconName;
  label: TextKey;
  format: keyof TextFormats | 'image' | 'video';
  value?: unknown;
}

export const textTools: readonly EditorTool[] = [
  { icon: 'format_bold', label: 'EDITOR.bold', format: 'bold', value: true },
  { icon: 'format_italic', label: 'EDITOR.italic', format: 'italic', value: true },
  { icon: 'format_underlined', label: 'EDITOR.underline', format: 'underline', value: true },
  { icon: 'strikethrough_s', label: 'EDITOR.strike', format: 'strike', value: true },
  { icon: 'link', label: 'EDITOR.link', format: 'link' },
  { icon: 'format_list_numbered', label: 'EDITOR.orderedList', format: 'list', value: 'ordered' },
  { icon: 'format_list_bulleted', label: 'EDITOR.bulletList', format: 'list', value: 'bullet' },
];

export const headingTool: EditorTool = {
  icon: 'format_h1',
  label: 'EDITOR.heading',
  format: 'header',
  value: 1,
};

export const mediaTools: readonly EditorTool[] = [
  { icon: 'image', label: 'EDITOR.image', format: 'image' },
  { icon: 'smart_display', label: 'EDITOR.video', format: 'video' },
];
