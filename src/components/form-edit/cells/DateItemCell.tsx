import { dateUtil } from '@client/base/date/dateUtil';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { FormEditCell } from '../FormEditCell';
import { sameValue } from '../formItem';
import { type FormCellProps, textOf } from './FormCellProps';

export function DateItemCell({ item, store }: FormCellProps) {
  const value = textOf(item.value);
  return (
    <DatePicker
      mode="date"
      title={item.title}
      value={value}
      minDate="1900-02-01"
      maxDate="2100-02-01"
      disabled={item.disabled}
      onChange={(date) => store.updateItemPropsForKey(item.key, sameValue(dateUtil.stringFromDate(date)))}
    >
      <FormEditCell
        disabled={item.disabled}
        title={item.title}
        value={dateUtil.formatDateCommon(value)}
        placeholder={item.placeholder}
        isRequired={item.isRequired}
      />
    </DatePicker>
  );
}
