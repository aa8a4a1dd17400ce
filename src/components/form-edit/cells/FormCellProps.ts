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

type ShownFields = Partial<
  Pick<FormItem, 'title' | 'placeholder' | 'isRequired' | 'disabled' | 'arrowHidden'>
>;

/** The fields of an item that `FormEditCell` takes unchanged. */
export const cellPropsOf = ({ title, placeholder, isRequired, disabled, arrowHidden }: ShownFields) => ({
  title,
  placeholder,
  isRequired,
  disabled,
  arrowHidden,
});
