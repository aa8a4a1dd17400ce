import { textOf } from './cells/FormCellProps';
import type { FormItem } from './formItem';

/** For an item that sends the id `record[key]` and displays the name under "show_" plus the key. */
export const namedValue = <Key extends string>(
  record: Partial<Record<Key | `show_${Key}`, unknown>>,
  key: Key,
): Pick<FormItem, 'value' | 'paramValue'> => ({
  value: textOf(record[`show_${key}`]),
  paramValue: textOf(record[key]),
});
