import type { FormEditStore } from '../FormEditStore';
import type { FormItem } from '../formItem';

export interface FormCellProps {
  item: Readonly<FormItem>;
  store: FormEditStore;
  /** Opens the page's own address picker. */
  chooseCallBack?(item: Readonly<FormItem>): void;
}

/** The text of a value that is shown as text. */
export const textOf = (value: unknown): string =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : '';
