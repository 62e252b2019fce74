import { type TextKey } from '@kavo/translations/text-key';
import { type IconName } from '@kavo/ui/icon/icon.component';

/** What one can do with rows of a table. */
export interface TableAction<Value extends string = string> {
  text: TextKey;
  value: Value;
  icon: IconName;
  /** Things are gone after it. */
  isDestructive?: boolean;
}
