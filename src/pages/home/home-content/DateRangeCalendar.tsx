import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { CalendarGrid } from '@client/vek-component/date/CalendarGrid';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export enum DateRangeMode {
  oneDay = 1,
  range = 2,
  oneMonth = 3,
}

export interface CalendarRange {
  start?: { dateString: string };
  end?: { dateString: string };
}

/** "All dates" starts here. */
export const FIRST_DAY = '2000-01-01';

const TABS = [
  { mode: DateRangeMode.oneDay, text: 'calendarDay' },
  { mode: DateRangeMode.range, text: '_home.dateRange' },
  { mode: DateRangeMode.oneMonth, text: 'calendarMonth' },
] as const;

function modeOf(start: Dayjs, end: Dayjs): DateRangeMode {
  if (start.isSame(end, 'day')) return DateRangeMode.oneDay;
  const isMonth = start.date() === 1 && end.isSame(start.endOf('month'), 'day');
  return isMonth ? DateRangeMode.oneMonth : DateRangeMode.range;
}

interface DateRangeCalendarProps {
  startDate: string;
  endDate: string;
  onDateRangeChanged(range: CalendarRange): void;
}

/** A sheet for choosing a day, a range of days or a month. */
export function DateRangeCalendar({ startDate, endDate, onDateRangeChanged }: DateRangeCalendarProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const today = dayjs();
  /** The day that was tapped first, and the other end of a range. */
  const [[first, second], setDays] = useState<[Dayjs, Dayjs?]>(() =>
    startDate === FIRST_DAY ? [today, today] : [dayjs(startDate), dayjs(endDate)],
  );
  const [mode, setMode] = useState(() => modeOf(first, second ?? first));
  const isRange = mode === DateRangeMode.range;

  const report = (start: Dayjs, end: Dayjs) => {
    const record = (day: Dayjs) => ({ dateString: dateUtil.stringFromDate(day.toDate()) });
    onDateRangeChanged({ start: record(start), end: record(end) });
  };
  function confirm() {
    if (mode === DateRangeMode.oneMonth) return report(first.startOf('month'), first.endOf('month'));
    const other = (isRange && second) || first;
    return other.isBefore(first) ? report(other, first) : report(first, other);
  }

  return (
    <View style={[styles.sheet, { maxHeight: height * 0.92 }]}>
      <TabsView
        items={TABS.map(({ mode: key, text }) => ({ key, item: { title: t(text) } }))}
        activeItemIndex={TABS.findIndex((tab) => tab.mode === mode)}
        onTabItemClick={(_, { key }) => setMode(Number(key))}
      />
      <ScrollView contentContainerStyle={styles.grid}>
        <CalendarGrid
          key={mode}
          value={first}
          other={isRange ? second : undefined}
          unit={mode === DateRangeMode.oneMonth ? 'month' : 'day'}
          maxDate={today.toDate()}
          onChange={(day) => setDays(isRange ? (second ? [day] : [first, day]) : [day, day])}
        />
      </ScrollView>
      <DateRangeCalendarFooter
        onReset={() => report(today, today)}
        onSelectedTotal={() => report(dayjs(FIRST_DAY), today)}
        onConfirm={confirm}
      />
    </View>
  );
}

function DateRangeCalendarFooter(props: Record<'onReset' | 'onSelectedTotal' | 'onConfirm', () => void>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  return (
    <FootBar>
      <ButtonRow
        buttons={[
          { text: t('reset'), onPress: props.onReset },
          { text: t('allDate'), onPress: props.onSelectedTotal, textStyle: styles.accent },
        ]}
      />
      <Button kind="main" text={t('confirm')} style={styles.confirm} onPress={props.onConfirm} />
    </FootBar>
  );
}

const getStyles = ({ colors, radius, space }: Theme) =>
  StyleSheet.create({
    sheet: {
      width: '100%',
      maxWidth: 520,
      alignSelf: 'center',
      overflow: 'hidden',
      borderTopLeftRadius: radius.radiusCard,
      borderTopRightRadius: radius.radiusCard,
      backgroundColor: colors.primaryBackgroundColor,
    },
    // As high as six weeks, so that the tabs stay in place.
    grid: { minHeight: 340, paddingHorizontal: space.hSpacingSm },
    accent: { color: colors.navKeyInfoColor },
    confirm: { marginTop: 8 },
  });
