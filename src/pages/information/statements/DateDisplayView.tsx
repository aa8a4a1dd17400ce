/*
 * Lets the user set a period by a quick range or by editing its start or end. The period belongs
 * to the caller: it arrives as `date`, and a choice is reported through `onConfirm`, so the
 * display changes once the caller passes the new dates back. The component itself remembers just
 * which end is being edited, and that decides how a date from the calendar is merged into the
 * period.
 */
import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { type Period, TimeRangeValue } from '@client/base/date/periods';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { ManualDates, type PeriodEnd } from '@client/vek-component/date/ManualDates';
import { labelOfRange } from '@client/vek-component/date/timeRange';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { isSamePeriod, statementRange } from './statementRanges';

interface DateDisplayViewProps {
  date: Period;
  /** Also offers "all dates", whose ends are empty strings. */
  showAll?: boolean;
  minDate?: DateValue;
  maxDate?: DateValue;
  /** Called for every choice. */
  onConfirm(period: Period): void;
  style?: StyleProp<ViewStyle>;
}

const QUICK_RANGES = [
  TimeRangeValue.TODAY,
  TimeRangeValue.YESTERDAY,
  TimeRangeValue.LAST_7_DAYS,
  TimeRangeValue.LAST_15_DAYS,
  TimeRangeValue.LAST_30_DAYS,
  TimeRangeValue.CURRENT_MONTH,
  TimeRangeValue.LAST_3_MONTHS,
  TimeRangeValue.LAST_6_MONTHS,
  TimeRangeValue.CURRENT_YEAR,
];

/** A period picker that stands in a form: quick ranges above the start and the end. */
export function DateDisplayView({ date, showAll, minDate, maxDate, onConfirm, style }: DateDisplayViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [edited, setEdited] = useState<PeriodEnd>();

  // The mark is derived from the dates and not remembered, so a period entered by hand that equals
  // a quick range checks that chip too.
  const options = [...QUICK_RANGES, ...(showAll ? [TimeRangeValue.ALL] : [])].map((value) => ({
    value,
    title: labelOfRange(value),
    checked: isSamePeriod(statementRange(value), date),
  }));

  function chooseRange(value: TimeRangeValue) {
    // Ends the editing of a single date, since the quick range replaces both ends.
    setEdited(undefined);
    onConfirm(statementRange(value));
  }

  function chooseDate(picked: Period) {
    // The calendar moves the other end along with a date beyond it, which this form refuses.
    const period =
      edited === 'start'
        ? { start: picked.start, end: date.end || picked.end }
        : { start: date.start || picked.start, end: picked.end };
    // Equal dates pass, as their difference is 0. On refusal `edited` stays set and `onConfirm` is
    // not called, so the user can correct the same end.
    if (dateUtil.daysDiff(period.start, period.end) < 0) return toast.show(t('startDateAfterEndDate'), 2);
    setEdited(undefined);
    onConfirm(period);
  }

  return (
    <View style={[styles.block, style]}>
      <OptionChips options={options} onPress={chooseRange} />
      <ManualDates
        period={date}
        edited={edited}
        minDate={minDate}
        maxDate={maxDate}
        onEdit={setEdited}
        onChange={chooseDate}
      />
    </View>
  );
}

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    block: { gap: 12, padding: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
  });
