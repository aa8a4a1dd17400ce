import { type DateValue, dateUtil } from '@client/base/date/dateUtil';
import type { Period, PickerPrecision } from '@client/base/date/periods';
import { i18n } from '@client/base/i18n/i18n';
import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import { CalendarGrid } from './CalendarGrid';

const ends = ['start', 'end'] as const;
export type PeriodEnd = (typeof ends)[number];

interface ManualDatesProps {
  period: Period;
  /** The end whose calendar is open. */
  edited?: PeriodEnd;
  onEdit(end?: PeriodEnd): void;
  precision?: PickerPrecision;
  minDate?: DateValue;
  maxDate?: DateValue;
  onChange(period: Period): void;
}

const PATTERNS: Record<PickerPrecision, string> = { day: 'YYYY-MM-DD', month: 'YYYY-MM', year: 'YYYY' };

/** Start and end of a period, each chosen on a calendar that opens below them. */
export function ManualDates({ period, edited, precision = 'day', ...props }: ManualDatesProps) {
  const styles = useKitStyles(getStyles);
  /** The start that was chosen last, near which the end is looked for. */
  const [chosenStart, setChosenStart] = useState<Dayjs>();

  function choose(end: PeriodEnd, date: Dayjs) {
    const other = end === 'start' ? period.end : period.start;
    // Picking a date beyond the other end moves that end too.
    const crosses =
      !other || (end === 'start' ? date.isAfter(other, precision) : date.isBefore(other, precision));
    const kept = crosses ? date.toDate() : other;
    props.onChange(
      end === 'start' ? { start: date.toDate(), end: kept } : { start: kept, end: date.toDate() },
    );
    if (end !== 'start') return;
    setChosenStart(date);
    props.onEdit('end');
  }

  const dateOf = (end: PeriodEnd) => dayjs(period[end] || undefined);
  return (
    <View>
      <View style={styles.fields}>
        {ends.map((end) => (
          <Pressable
            key={end}
            role="button"
            testID={`date-${end}`}
            hitSlop={4}
            style={[styles.field, end === edited && styles.edited]}
            onPress={() => {
              setChosenStart(undefined);
              props.onEdit(end === edited ? undefined : end);
            }}
          >
            <EText style={[styles.text, end === edited && styles.editedText]}>
              {dateUtil.stringFromDate(period[end], PATTERNS[precision]) || i18n.t('allFilter')}
            </EText>
          </Pressable>
        ))}
        <View style={styles.connector} />
      </View>
      {edited && (
        <CalendarGrid
          key={edited}
          unit={precision}
          value={dateOf(edited)}
          opensOn={edited === 'end' ? chosenStart : undefined}
          other={dateOf(edited === 'start' ? 'end' : 'start')}
          minDate={props.minDate}
          maxDate={props.maxDate}
          onChange={(date) => choose(edited, date)}
        />
      )}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    fields: { flexDirection: 'row', justifyContent: 'space-between', alignItems: 'center' },
    field: {
      width: '46%',
      minHeight: 36,
      paddingHorizontal: 4,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: colors.primaryGroupBackgroundColor,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    edited: { borderColor: colors.primaryThemeColor, backgroundColor: colors.primaryBackgroundColor },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    editedText: { fontWeight: '600' },
    connector: {
      position: 'absolute',
      left: '48%',
      width: '4%',
      height: 1,
      backgroundColor: colors.borderColor,
    },
  });
