/*
 * Combines a header, a stepping strip and a sheet with a range calendar into one period selector.
 * Whichever of them the user acts on, the change ends in `take`, which stores the period, renews
 * the header's text and tells the parent. The mode decides how a period is cut and named, and
 * whether the strip is shown, since a custom range has no unit to step by.
 */
import type { Period } from '@client/base/date/periods';
import { useFollowingState } from '@client/base/util/useFollowingState';
import { useDropSheet } from '@client/vek-component/drop-sheet/useDropSheet';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { type Ref, useImperativeHandle, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { Banner, type BannerLook } from './Banner';
import { CalendarCustom, type RangeLook } from './CalendarCustom';
import { CalendarMode } from './CalendarMode';
import { type CalendarPeriod, getDateText, periodAround } from './calendarPeriod';
import { DateDisplay, type HeadLook } from './DateDisplay';

export interface CalendarHandle {
  /** Opens a calendar on which a period is chosen by its first and last day. */
  show(): void;
}

interface CalendarViewV2Props extends HeadLook, BannerLook, RangeLook {
  /**
   * `useFollowingState` takes its value from this prop, and the user can also change the mode in
   * the header.
   */
  mode?: CalendarMode;
  /** The initial period of the mode sheet. Defaults to the calendar's period. */
  date?: Period;
  /** Called with the first and last day after every change. */
  onDateSelected?(startDate: string, endDate: string): void;
  containerStyle?: StyleProp<ViewStyle>;
  ref?: Ref<CalendarHandle>;
}

/** The period selector of a statistics page: a header that shows the period, and a strip that steps to earlier ones. */
export function CalendarViewV2({ date, onDateSelected, containerStyle, ref, ...look }: CalendarViewV2Props) {
  const styles = useStyles(getStyles);
  const [mode = CalendarMode.day, setMode] = useFollowingState(look.mode);
  const [period, setPeriod] = useState(() => periodAround(CalendarMode.day));
  // Kept as state and not derived from the mode, because a range from the sheet is named as custom
  // while the mode stays as it was.
  const [dateText, setDateText] = useState(() => getDateText(mode, period));

  // `namedAs` is needed when the mode changes in the same event: `mode` still holds the old value
  // then, and the text would be worded for the wrong unit.
  function take(next: CalendarPeriod, namedAs = mode) {
    setPeriod(next);
    setDateText(getDateText(namedAs, next));
    onDateSelected?.(next.start, next.end);
  }

  // In day mode the period is a single day, so the start also serves as the end.
  function onDateChange(start: string, end: string) {
    take({ start, end: mode === CalendarMode.day ? start : end });
  }

  // A switch to day, week, month or year jumps to the current period and ignores `chosen`. A
  // custom choice is kept, with an empty start or end filled in from the present period; `||` is
  // used so that "" counts as empty.
  function onCalenderModeChange(next: CalendarMode, chosen: CalendarPeriod) {
    const present = periodAround(next);
    const own = { start: chosen.start || present.start, end: chosen.end || present.end };
    setMode(next);
    take(next === CalendarMode.custom ? own : present, next);
  }

  // Confirming closes the sheet before the range is reported. The mode is not changed, so a strip
  // that was visible stays and highlights the period around the range's first day.
  const range = useDropSheet({
    gap: 0.5,
    renderPanel: (close, height) => (
      <CalendarCustom
        {...look}
        height={height}
        onCancel={() => close()}
        onConfirm={(start, end) => {
          close();
          take({ start, end }, CalendarMode.custom);
        }}
      />
    ),
  });
  // Has no dependency list, so the handle is renewed on each render and `show` calls the latest
  // `open`.
  useImperativeHandle(ref, () => ({ show: range.open }));

  // `collapsable={false}` keeps Android from flattening away the view that `range.trigger` refers
  // to. The strip is keyed by mode because it remembers its right end as a date, and a month's
  // start would be wrong as the end of a strip of weeks.
  return (
    <View style={[styles.calendar, containerStyle]}>
      <View ref={range.trigger} collapsable={false}>
        <DateDisplay
          {...look}
          mode={mode}
          date={{ start: date?.start ?? period.start, end: date?.end ?? period.end }}
          dateText={dateText}
          onDateChange={onDateChange}
          onCalendarModeChange={onCalenderModeChange}
        />
      </View>
      {mode !== CalendarMode.custom && (
        <>
          <DividerLineH />
          <Banner key={mode} {...look} mode={mode} date={period.start} onDateSelect={onDateChange} />
        </>
      )}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    calendar: { backgroundColor: colors.primaryBackgroundColor },
  });
