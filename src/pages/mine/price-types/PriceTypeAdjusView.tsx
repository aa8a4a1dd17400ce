import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import { convertRangeToDate, TimeRangeValue } from '@client/base/date/periods';
import { DialogCard } from '@client/base/dialogs/DialogCard';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { DatePicker } from '@client/vek-component/date/DatePicker';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface PriceTypeAdjusViewProps {
  /** The name of the price type. */
  name?: string;
  /** The dates are "YYYY-MM-DD". The dialog has closed by then. */
  onConfirmClick(startDate: string, endDate: string): void;
}

const QUICK_RANGES = [
  { value: TimeRangeValue.CURRENT_MONTH, text: 'thisMonth' },
  { value: TimeRangeValue.LAST_3_MONTHS, text: 'last3Months' },
  { value: TimeRangeValue.LAST_6_MONTHS, text: 'last6Months' },
  { value: TimeRangeValue.CURRENT_YEAR, text: 'thisYear' },
] as const;

const dayOf = (date?: DateValue) => dateUtil.stringFromDate(date, 'YYYY-MM-DD');

function rangeOf(quick: TimeRangeValue) {
  const { start, end } = convertRangeToDate(quick);
  return { quick, start: dayOf(start), end: dayOf(end) };
}

export function showPriceTypeAdjusViewMoal(props: PriceTypeAdjusViewProps): void {
  const dialog = modalPortal.show(<PriceTypeAdjusView {...props} onClose={() => dialog.hide()} />, {
    maskClosable: false,
  });
}

/** Asks for the launch dates of the goods that a price rule is to be applied to. */
function PriceTypeAdjusView({
  name,
  onConfirmClick,
  onClose,
}: PriceTypeAdjusViewProps & { onClose(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [range, setRange] = useState(() => rangeOf(TimeRangeValue.CURRENT_MONTH));

  function confirm() {
    if (range.end < range.start) return toast.show(t('endDateBeforeStartDate'));
    onClose();
    onConfirmClick(range.start, range.end);
  }

  const picker = (end: 'start' | 'end', title: string) => (
    <DatePicker
      mode="date"
      title={title}
      value={range[end]}
      style={styles.date}
      onChange={(date) => setRange((old) => ({ ...old, quick: TimeRangeValue.CUSTOM, [end]: dayOf(date) }))}
    >
      <EText style={styles.label}>{title}</EText>
      <EText style={styles.day}>{range[end]}</EText>
    </DatePicker>
  );

  return (
    <DialogCard
      title={[t('updatePrices'), name].filter(Boolean).join(' · ')}
      message={t('_priceType.rangeHint')}
      buttons={[
        { title: t('cancel'), onPress: onClose },
        { title: t('confirm'), main: true, onPress: confirm },
      ]}
    >
      <View style={styles.quick}>
        <OptionChips
          columns={2}
          options={QUICK_RANGES.map(({ value, text }) => ({
            value,
            title: t(text),
            checked: value === range.quick,
          }))}
          onPress={(quick) => setRange(rangeOf(quick))}
        />
      </View>
      <View style={styles.dates}>
        {picker('start', t('startDate'))}
        {picker('end', t('endDate'))}
      </View>
    </DialogCard>
  );
}

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    quick: { marginVertical: 12 },
    dates: { flexDirection: 'row', gap: 8 },
    date: {
      flex: 1,
      padding: 8,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.borderColor,
      borderRadius: radius.radiusXs,
    },
    label: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    day: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
