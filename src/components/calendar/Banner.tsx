/*
 * Shows a strip of neighbouring periods between two arrows and reports the chosen one by its first
 * and last day. The selection belongs to the parent: a press calls `onDateSelect`, and the new
 * `date` comes back as a prop. The strip itself remembers just the period at its right end, and
 * moves it when the selection leaves the visible range. Comparisons are made on the start dates as
 * strings, which relies on their text sorting in order of time.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { sharedSize } from '@client/base/theme/fitText';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { type ReactNode, useState } from 'react';
import { Pressable, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { periodAround } from './calendarPeriod';
import { periodAfter, periodsUpTo, type StripMode, stripLabel } from './stripPeriods';

export interface BannerLook {
  dateTextStyle?: StyleProp<TextStyle>;
  /** Text style of the selected period. */
  dateTextHightStyle?: StyleProp<TextStyle>;
  activityBackgroundStyle?: StyleProp<ViewStyle>;
  leftIcon?: ReactNode;
  rightIcon?: ReactNode;
}

interface BannerProps extends BannerLook {
  /**
   * The state below is not reset when this changes, so the parent remounts the strip with a `key`
   * for each mode.
   */
  mode: StripMode;
  /** A day of the chosen period. */
  date: string;
  onDateSelect(start: string, end: string): void;
}

/** Steps through days, weeks, months or years, up to the current one. */
export function Banner({ mode, date, onDateSelect, ...look }: BannerProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors, fonts, fontScaleFactor } = useTheme();
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  // `date` may be any day of the period, so it is reduced to the period's first day before it is
  // compared with the cells.
  const chosen = periodAround(mode, date).start;
  // Without a date, `periodAround` gives the current period, which is the limit for the next arrow
  // and the cells.
  const present = periodAround(mode).start;

  // The start of the rightmost period. It is separate from the selection, so pressing a visible
  // cell moves the highlight without scrolling the strip.
  const [last, setLast] = useState(present);
  // The state is set during rendering, so React renders again before showing the old strip. Each
  // branch must make its own condition false or this would loop. Going past the right end puts the
  // selection last; going past the left end puts it first. With five cells, a selection before the
  // first one moves `last` to four periods after it.
  const shown = periodsUpTo(mode, last);
  // Stepping moves the selection, and scrolls the strip once the selection passes either end.
  if (chosen > last) setLast(chosen);
  else if (chosen < shown[0]!.start) setLast(periodAfter(mode, chosen, shown.length - 1).start);

  // Counts from the selection and not from the visible range, so -1 is the period before the
  // chosen one even when that lies outside the strip.
  const step = (steps: number) => {
    const { start, end } = periodAfter(mode, chosen, steps);
    onDateSelect(start, end);
  };
  // Disables the next arrow at the current period, and also beyond it if the parent passes a later
  // date.
  const isLast = chosen >= present;

  const labels = shown.map((period) => stripLabel(mode, period));
  // The room for one label. A strip 372 wide with six cells leaves (372 - 72) / 6 = 50 for each.
  // Until the first layout the width is infinite.
  const room = (width - 2 * ARROW_WIDTH) / shown.length;
  const names = labels.map(([, main]) => main);
  // All main labels share one size, so the cells look even. If they don't fit at `sizeAssist`, the
  // icon text size is used. The chosen size already includes the font scale, which is why the text
  // below turns off its own scaling.
  const fontSize = sharedSize(names, room, [fonts.sizeAssist], fontScaleFactor) ?? fonts.sizeIcontext;

  return (
    <View style={styles.strip} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <Pressable
        role="button"
        aria-label={t('_calendar.previous')}
        testID="calendar-previous"
        style={styles.arrow}
        onPress={() => step(-1)}
      >
        {look.leftIcon ?? <IconFont name="back" size={18} color={colors.secondaryInfoColor} />}
      </Pressable>
      {shown.map((period, index) => {
        const isChosen = period.start === chosen;
        // Periods that have not begun are greyed out and can't be pressed.
        const isAhead = period.start > present;
        const [small, main] = labels[index]!;
        return (
          <Pressable
            key={period.start}
            role="button"
            aria-pressed={isChosen}
            disabled={isAhead}
            style={[styles.cell, isChosen && [styles.chosen, look.activityBackgroundStyle]]}
            onPress={() => onDateSelect(period.start, period.end)}
          >
            {small !== '' && (
              <EText numberOfLines={1} style={[styles.small, isChosen && styles.chosenText]}>
                {small}
              </EText>
            )}
            <EText
              disableScale
              numberOfLines={1}
              style={[
                styles.main,
                { fontSize },
                look.dateTextStyle,
                isAhead && styles.ahead,
                isChosen && [styles.chosenText, look.dateTextHightStyle],
              ]}
            >
              {main}
            </EText>
          </Pressable>
        );
      })}
      <Pressable
        role="button"
        aria-label={t('_calendar.next')}
        disabled={isLast}
        testID="calendar-next"
        style={styles.arrow}
        onPress={() => step(1)}
      >
        {look.rightIcon ?? (
          <IconFont name="open" size={18} color={isLast ? colors.borderColor : colors.secondaryInfoColor} />
        )}
      </Pressable>
    </View>
  );
}

/**
 * Used both for the arrows' style and for the room left to the labels, so the two can't drift
 * apart.
 */
const ARROW_WIDTH = 36;

const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    strip: { flexDirection: 'row', alignItems: 'center', paddingVertical: 4 },
    arrow: { width: ARROW_WIDTH, height: 44, alignItems: 'center', justifyContent: 'center' },
    cell: {
      flex: 1,
      minHeight: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
    },
    chosen: { backgroundColor: colors.lightOrangeBackgColor },
    small: { fontSize: fonts.sizeIcontext, color: colors.secondaryInfoColor },
    main: { color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    ahead: { color: colors.tertiaryInfoColor },
    chosenText: { color: colors.navKeyInfoColor, fontWeight: '600' },
  });
