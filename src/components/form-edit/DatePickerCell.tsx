import { dateUtil } from '@client/base/date/dateUtil';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { FormEditCell, type FormEditCellProps } from '@client/vek-component/form-edit-cell/FormEditCell';

interface DatePickerCellProps
  extends Pick<FormEditCellProps, 'placeholder' | 'disabled' | 'isRequired' | 'swipeBtnItems' | 'warpStyle'> {
  title?: string;
  /** A date text. Without one the wheels start at today. */
  value?: string;
  onChange?(dateText: string): void;
}

/** A form row that opens the date wheels. */
export function DatePickerCell({ title = 'title', value, onChange, ...cell }: DatePickerCellProps) {
  return (
    <DatePicker
      mode="date"
      title={title}
      value={value || dateUtil.currentDate()}
      minDate="1900-02-01"
      maxDate="2100-02-01"
      disabled={cell.disabled}
      onChange={(date) => onChange?.(dateUtil.stringFromDate(date))}
    >
      <FormEditCell {...cell} title={title} value={value && dateUtil.formatDateCommon(value)} />
    </DatePicker>
  );
}
