/*
 * Renders a form row as a text input and stores each accepted edit in the item. Phone rows display
 * a formatted number and send it without spaces, while other rows display and send the same text.
 * The item's key selects the built-in validator, and on the `phone` row it also makes the subtitle
 * open the country picker.
 */
import { formatPhone } from '@client/base/util/appUtils';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { InputValidatorType } from '@client/vek-component/form-edit-cell/InputValidatorType';
import { stringUtil } from '@client/vek-component/util/stringUtil';
import { useTheme } from '@/theme/useTheme';
import { sameValue } from '../formItem';
import { showCountryPicker } from '../showCountryPicker';
import { CopyButton } from './CellButtons';
import { cellPropsOf, type FormCellProps, textOf } from './FormCellProps';

const typesByKey: Partial<Record<string, InputValidatorType>> = {
  discount: InputValidatorType.zeroToOne,
  phone: InputValidatorType.phone,
  mobile: InputValidatorType.phone,
};

export function InputItemCell({ item, store }: FormCellProps) {
  const { colors } = useTheme();
  const { key = '' } = item;
  const validatorType = typesByKey[key];

  // Empty text skips the formatting even on a phone row, so clearing the field empties `value` and
  // `paramValue` together.
  function take(text: string) {
    if (validatorType !== InputValidatorType.phone || !text) {
      store.updateItemPropsForKey(key, sameValue(text));
      return;
    }
    // `paramValue` is derived from the formatted text, not from the raw input, so both fields
    // describe the same number.
    const value = formatPhone(text);
    store.updateItemPropsForKey(key, { value, paramValue: stringUtil.filterSpaceChar(value) });
  }

  const value = textOf(item.value);
  // The prefix is stored in `subTitle` only and does not become part of the number in
  // `paramValue`.
  const choosePrefix = () =>
    showCountryPicker(({ prefix }) => store.updateItemPropsForKey(key, { subTitle: prefix }));

  return (
    <FormEditCell
      {...cellPropsOf(item)}
      type="input"
      value={value}
      keyboardType={item.keyboardType}
      maxLength={item.maxLength}
      validator={item.valueCheckProcessHandler}
      validatorType={validatorType}
      onInput={take}
      hint={item.hint}
      subTitle={item.needCopy && value ? <CopyButton text={value} /> : item.subTitle}
      subTitleHidden={!item.subTitle}
      subTitleStlye={{ fontSize: 15, color: colors.blueColor }}
      onSubTitleClick={key === 'phone' ? choosePrefix : undefined}
    />
  );
}
