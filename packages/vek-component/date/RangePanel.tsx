import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { MonthGrid } from './MonthGrid';
import { getTimeRangeItem, labelOfRange, rangeOf, type TimeRange, TimeRangeValue } from './timeRange';

interface RangePanelProps {
  range: TimeRange;
  /** What the reset button brings back; all days without a start offer the choice of all days, too. */
  resetDate?: TimeRange;
  onConfirm: (range: TimeRange) => void;
}

const KINDS = [
  TimeRangeValue.TODAY,
  TimeRangeValue.YESTERDAY,
  TimeRangeValue.LAST_7_DAYS,
  TimeRangeValue.LAST_15_DAYS,
  TimeRangeValue.LAST_30_DAYS,
  TimeRangeValue.LAST_ONE_YEAR,
];

const ends = ['start', 'end'] as const;

/** Chooses a range of days: by its kind, or day by day. Nothing is told before it is confirmed. */
export function RangePanel({ range, resetDate, onConfirm }: RangePanelProps) {
  const styles = useKitStyles(getStyles);
  const [working, setWorking] = useState(range);
  const [edited, setEdited] = useState<(typeof ends)[number]>();
  const { value } = getTimeRangeItem(working.start, working.end);
  const kinds = resetDate?.start === null ? [...KINDS, TimeRangeValue.ALL] : KINDS;

  function choose(next: TimeRange | undefined) {
    if (next) setWorking(next);
    setEdited(undefined);
  }

  function chooseDay(day: Dayjs) {
    const date = day.toDate();
    const isStart = edited === 'start';
    const other = isStart ? working.end : working.start;
    // A day beyond the other end takes that along.
    const crosses = other !== null && (isStart ? day.isAfter(dayjs(other)) : day.isBefore(dayjs(other)));
    const kept = crosses ? date : other;
    setWorking(isStart ? { start: date, end: kept } : { start: kept, end: date });
    if (isStart) setEdited('end');
  }

  return (
    <ScrollView
      style={styles.panel}
      contentContainerStyle={styles.content}
      keyboardShouldPersistTaps="handled"
    >
      <View style={styles.chips}>
        {kinds.map((kind) => (
          <Pressable
            key={kind}
            role="radio"
            aria-checked={kind === value}
            style={[styles.chip, kind === value && styles.chosen]}
            onPress={() => choose(rangeOf(kind))}
          >
            <EText numberOfLines={2} style={[styles.text, kind === value && styles.chosenText]}>
              {labelOfRange(kind)}
            </EText>
          </Pressable>
        ))}
      </View>
      <View style={styles.dates}>
        {ends.map((end) => (
          <Pressable
            key={end}
            role="button"
            testID={`date-${end}`}
            style={[styles.date, end === edited && styles.chosen]}
            onPress={() => setEdited(end === edited ? undefined : end)}
          >
            <EText style={[styles.text, end === edited && styles.chosenText]}>
              {dateUtil.stringFromDate(working[end]) || i18n.t('XmVYrQ')}
            </EText>
          </Pressable>
        ))}
        <View style={styles.connector} />
      </View>
      {edited && (
        <MonthGrid
          key={edited}
          value={dayjs(working[edited] ?? undefined)}
          other={dayjs(working[edited === 'start' ? 'end' : 'start'] ?? undefined)}
          onChange={chooseDay}
        />
      )}
      <View style={styles.buttons}>
        <ActionButton
          size="large"
          title={i18n.t('reset')}
          buttonStyle={styles.reset}
          titleStyle={styles.resetText}
          onPress={() => choose(resetDate ?? rangeOf(TimeRangeValue.TODAY))}
        />
        <ActionButton
          size="large"
          title={i18n.t('confirm').trim()}
          buttonStyle={styles.button}
          onPress={() => onConfirm(working)}
        />
      </View>
    </ScrollView>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) => {
  const field = {
    minHeight: 36,
    paddingHorizontal: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: colors.primaryGroupBackgroundColor,
    borderRadius: radius.radiusSm,
    backgroundColor: colors.primaryGroupBackgroundColor,
  } as const;
  return StyleSheet.create({
    panel: { flexGrow: 0, backgroundColor: colors.primaryBackgroundColor },
    content: { padding: 10, gap: 12 },
    chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    chip: { ...field, flexGrow: 1, flexBasis: '30%' },
    chosen: { borderColor: colors.primaryThemeColor, backgroundColor: colors.lightOrangeBackgColor },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor, textAlign: 'center' },
    chosenText: { color: colors.navKeyInfoColor, fontWeight: '600' },
    dates: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
    date: { ...field, width: '46%' },
    connector: {
      position: 'absolute',
      left: '48%',
      width: '4%',
      height: 1,
      backgroundColor: colors.borderColor,
    },
    buttons: { flexDirection: 'row', gap: 10 },
    button: { flex: 1 },
    reset: { flex: 1, backgroundColor: colors.cancelButtonBackgroundColor },
    resetText: { color: colors.primaryInfoColor },
  });
};
