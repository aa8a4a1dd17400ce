import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import {
  convertRangeToDate,
  type Period,
  type PickerPrecision,
  presetsOf,
  TimeRangeValue,
  valueOfPeriod,
  wholePeriod,
} from '@client/base/date/periods';
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { OptionChips } from '../drop-sheet/OptionChips';
import { SheetButtons } from '../drop-sheet/SheetButtons';
import { SheetPanel } from '../drop-sheet/SheetPanel';
import { ManualDates, type PeriodEnd } from './ManualDates';
import { labelOfRange } from './timeRange';

export interface EDatePickerProps {
  /** The initial period. A missing end means now, and an invalid end means all dates. */
  date?: Period;
  onConfirm(period: Period): void;
  /** Also offers "all dates". */
  showAll?: boolean;
  /** Named periods that are not offered. */
  hiddenPresets?: readonly TimeRangeValue[];
  /** The period that the reset button restores. Defaults to today. */
  resetDate?: Period;
  minDate?: DateValue;
  maxDate?: DateValue;
  pickerPrecision?: PickerPrecision;
  width?: number;
  style?: StyleProp<ViewStyle>;
}

/** Picks a period by name or by its dates. The caller is only notified on confirmation. */
export function EDatePicker(props: EDatePickerProps) {
  const { date, resetDate, onConfirm, showAll, minDate, maxDate, pickerPrecision = 'day', style } = props;

  function workingPeriod({ start = new Date(), end = new Date() }: Period = {}): Period {
    const isAll = !dateUtil.stringFromDate(start);
    return isAll ? convertRangeToDate(TimeRangeValue.ALL) : wholePeriod({ start, end }, pickerPrecision);
  }

  const [period, setPeriod] = useState(() => workingPeriod(date));
  const [edited, setEdited] = useState<PeriodEnd>();
  const value = valueOfPeriod(period, pickerPrecision);

  function choose(chosen: TimeRangeValue) {
    setPeriod(convertRangeToDate(chosen, period));
    setEdited(chosen === TimeRangeValue.CUSTOM ? 'start' : undefined);
  }

  function reset() {
    setPeriod(workingPeriod(resetDate));
    setEdited(undefined);
  }

  const isWithinBounds = (preset: TimeRangeValue) => {
    const { start, end } = convertRangeToDate(preset);
    return !(dateUtil.daysDiff(start, minDate) > 0 || dateUtil.daysDiff(maxDate, end) > 0);
  };
  const choices = [
    ...presetsOf(pickerPrecision).filter(
      (preset) => isWithinBounds(preset) && !props.hiddenPresets?.includes(preset),
    ),
    ...(showAll ? [TimeRangeValue.ALL] : []),
    TimeRangeValue.CUSTOM,
  ];

  return (
    <SheetPanel
      style={[props.width !== undefined && { width: props.width }, style]}
      footer={<SheetButtons onPress={reset} onConfirm={() => onConfirm(period)} />}
    >
      <OptionChips
        options={choices.map((each) => ({ value: each, title: labelOfRange(each), checked: each === value }))}
        onPress={choose}
      />
      <ManualDates
        period={period}
        edited={edited}
        onEdit={setEdited}
        precision={pickerPrecision}
        minDate={minDate}
        maxDate={maxDate}
        onChange={(next) => setPeriod(wholePeriod(next, pickerPrecision))}
      />
    </SheetPanel>
  );
}
