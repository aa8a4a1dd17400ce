import type { DateValue } from '@client/base/date/dateUtil';
import type { PickerPrecision } from '@client/base/date/periods';
import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { weekdayName } from './calendarNames';
import { gridPageOf } from './gridPages';

interface CalendarGridProps {
  /** The chosen date. */
  value: Dayjs;
  /** The date whose page is shown first. Default: the chosen one. */
  opensOn?: Dayjs;
  /** The other end of a range. Dates in between are highlighted. */
  other?: Dayjs;
  unit?: PickerPrecision;
  minDate?: DateValue;
  maxDate?: DateValue;
  chosenStyle?: StyleProp<ViewStyle>;
  onChange(date: Dayjs): void;
}

/** A paged grid for choosing a day, month or year. */
export function CalendarGrid({ value, other = value, unit = 'day', ...props }: CalendarGridProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const [shown, setShown] = useState(props.opensOn ?? value);
  const page = gridPageOf(shown, unit);
  const { columns, cells } = page;
  const rows = Array.from({ length: cells.length / columns }, (_, row) =>
    cells.slice(row * columns, (row + 1) * columns),
  );

  const [from, to] = value.isBefore(other) ? [value, other] : [other, value];
  const min = props.minDate ? dayjs(props.minDate) : undefined;
  const max = props.maxDate ? dayjs(props.maxDate) : undefined;
  const isOpen = (cell: Dayjs) => !min?.isAfter(cell, unit) && !max?.isBefore(cell, unit);

  const turn = (icon: 'back' | 'open', date: Dayjs) => (
    <Pressable
      role="button"
      disabled={!isOpen(date)}
      style={styles.turn}
      testID={`calendar-${icon}`}
      onPress={() => setShown(date)}
    >
      <IconFont name={icon} size={20} color={isOpen(date) ? colors.secondaryInfoColor : colors.borderColor} />
    </Pressable>
  );

  return (
    <View>
      <View style={styles.row}>
        {turn('back', page.first.subtract(1, 'day'))}
        <EText style={styles.title}>{page.title}</EText>
        {turn('open', page.last.add(1, 'day'))}
      </View>
      {unit === 'day' && (
        <View style={styles.row}>
          {rows[0]?.map((day) => (
            <EText key={day.day()} numberOfLines={1} style={styles.weekday}>
              {weekdayName(day.day())}
            </EText>
          ))}
        </View>
      )}
      {rows.map((row) => (
        <View key={row[0]?.valueOf()} style={styles.row}>
          {row.map((cell) => {
            const isChosen = cell.isSame(value, unit) || cell.isSame(other, unit);
            const isBetween = cell.isAfter(from, unit) && cell.isBefore(to, unit);
            const isOutside = !isOpen(cell) || (unit === 'day' && !cell.isSame(shown, 'month'));
            return (
              <Pressable
                key={cell.valueOf()}
                role="button"
                aria-pressed={isChosen}
                disabled={!isOpen(cell)}
                style={[
                  styles.cell,
                  isBetween && styles.between,
                  isChosen && [styles.chosen, props.chosenStyle],
                ]}
                onPress={() => props.onChange(cell)}
              >
                <EText
                  numberOfLines={1}
                  style={[styles.label, isOutside && styles.outside, isChosen && styles.chosenLabel]}
                >
                  {page.labelOf(cell)}
                </EText>
              </Pressable>
            );
          })}
        </View>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', alignItems: 'center' },
    turn: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
    title: {
      flex: 1,
      textAlign: 'center',
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    weekday: { flex: 1, textAlign: 'center', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    cell: { flex: 1, height: 44, alignItems: 'center', justifyContent: 'center' },
    between: { backgroundColor: colors.lightOrangeBackgroundColor },
    chosen: { borderRadius: radius.radiusSm, backgroundColor: colors.primaryThemeColor },
    label: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    outside: { color: colors.tertiaryInfoColor },
    chosenLabel: { color: colors.depthBgInfoColor, fontWeight: '700' },
  });
