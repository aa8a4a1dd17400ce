import { i18n } from '@client/base/i18n/i18n';
import type { Dayjs } from 'dayjs';
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';

interface MonthGridProps {
  /** The chosen day, whose month is shown first. */
  value: Dayjs;
  /** The other end of a range; the days between lie on a tint. */
  other?: Dayjs;
  onChange: (day: Dayjs) => void;
}

/** Country codes stand for some languages among the client's locales. */
const languageTag = () => i18n.locale.replace('jp', 'ja');

const nameOf = (day: Dayjs, options: Intl.DateTimeFormatOptions) =>
  new Intl.DateTimeFormat(languageTag(), options).format(day.toDate());

/** The weeks around a month, from Monday on. */
function weeksOf(month: Dayjs): Dayjs[][] {
  const first = month.startOf('month');
  const monday = first.subtract((first.day() + 6) % 7, 'day');
  const count = Math.ceil(first.endOf('month').diff(monday, 'day') / 7);
  return Array.from({ length: count }, (_, week) =>
    Array.from({ length: 7 }, (_, day) => monday.add(7 * week + day, 'day')),
  );
}

/** One month to choose a day from. */
export function MonthGrid({ value, other = value, onChange }: MonthGridProps) {
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();
  const [month, setMonth] = useState(value);
  const weeks = weeksOf(month);
  const [from, to] = value.isBefore(other) ? [value, other] : [other, value];
  const isInRange = (day: Dayjs) => !day.isBefore(from, 'day') && !day.isAfter(to, 'day');

  return (
    <View>
      <View style={styles.row}>
        <Pressable role="button" style={styles.turn} onPress={() => setMonth(month.subtract(1, 'month'))}>
          <IconFont name="back" size={20} color={colors.secondaryInfoColor} />
        </Pressable>
        <EText style={styles.month}>{nameOf(month, { year: 'numeric', month: 'long' })}</EText>
        <Pressable role="button" style={styles.turn} onPress={() => setMonth(month.add(1, 'month'))}>
          <IconFont name="open" size={20} color={colors.secondaryInfoColor} />
        </Pressable>
      </View>
      <View style={styles.row}>
        {weeks[0]?.map((day) => (
          <EText key={day.day()} numberOfLines={1} style={styles.weekday}>
            {nameOf(day, { weekday: 'short' })}
          </EText>
        ))}
      </View>
      {weeks.map((week) => (
        <View key={week[0]?.valueOf()} style={styles.row}>
          {week.map((day) => {
            const isChosen = day.isSame(value, 'day') || day.isSame(other, 'day');
            return (
              <Pressable
                key={day.valueOf()}
                role="button"
                aria-selected={isChosen}
                style={[styles.day, isInRange(day) && styles.between, isChosen && styles.chosen]}
                onPress={() => onChange(day)}
              >
                <EText
                  style={[
                    styles.number,
                    !day.isSame(month, 'month') && styles.outside,
                    isChosen && styles.chosenNumber,
                  ]}
                >
                  {day.date()}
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
    month: { flex: 1, textAlign: 'center', fontSize: fonts.sizeBase, fontWeight: '600' },
    weekday: { flex: 1, textAlign: 'center', fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    day: { flex: 1, height: 40, alignItems: 'center', justifyContent: 'center' },
    between: { backgroundColor: colors.lightOrangeBackgroundColor },
    chosen: { borderRadius: radius.radiusSm, backgroundColor: colors.primaryThemeColor },
    number: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    outside: { color: colors.tertiaryInfoColor },
    chosenNumber: { color: colors.depthBgInfoColor, fontWeight: '700' },
  });
