import { dateUtil } from '@client/base/date/dateUtil';
import type { Period } from '@client/base/date/periods';
import { useTranslation } from '@client/base/i18n/localization';
import { getTimeRangeItem } from '@client/vek-component/date-range-picker/timeRange';
import { DropChip } from '@client/vek-component/drop-sheet/DropChip';
import { useDropSheet } from '@client/vek-component/drop-sheet/useDropSheet';
import { EText } from '@client/vek-component/text/EText';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CalendarMode } from './CalendarMode';
import type { CalendarPeriod } from './calendarPeriod';
import { EDatePicker } from './EDatePicker';

export interface HeadLook {
  /** Rendered before the chip. */
  insertDateDisplay?: ReactNode;
  toolTipDateShow?: boolean;
  toolTipTextStyle?: StyleProp<TextStyle>;
  toolTipTextBackgroundStyle?: StyleProp<ViewStyle>;
  dropDownIcon?: ReactNode;
}

interface DateDisplayProps extends HeadLook {
  mode: CalendarMode;
  date: Period;
  dateText: string;
  onDateChange(start: string, end: string): void;
  onCalendarModeChange(mode: CalendarMode, period: CalendarPeriod): void;
}

/** Leaves 4 points between the row's bottom edge and the sheet. */
const GAP = 14;

/** The calendar's header: its period, and a chip for changing the step unit. */
export function DateDisplay({ mode, date, dateText, toolTipDateShow = true, ...props }: DateDisplayProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const options = [
    { value: CalendarMode.day, title: t('calendarDay') },
    { value: CalendarMode.week, title: t('calendarWeek') },
    { value: CalendarMode.month, title: t('calendarMonth') },
    { value: CalendarMode.year, title: t('calendarYear') },
    { value: CalendarMode.custom, title: t('customOption') },
  ].map((option) => ({ ...option, checked: option.value === mode }));

  function confirm(period: Period, next: CalendarMode) {
    const [start, end] = [period.start, period.end].map((day) => dateUtil.stringFromDate(day));
    if (next === mode) props.onDateChange(start!, end!);
    else props.onCalendarModeChange(next, { start: start!, end: end! });
  }

  const sheet = useDropSheet({
    gap: GAP,
    renderPanel: (close) => (
      <EDatePicker
        date={date}
        mode={mode}
        dateOptions={options}
        onConfirm={(period, next) => {
          close();
          confirm(period, next);
        }}
      />
    ),
  });

  const label =
    mode === CalendarMode.custom
      ? getTimeRangeItem(date.start, date.end).label
      : options.find(({ checked }) => checked)!.title;

  return (
    <View style={styles.row}>
      <EText numberOfLines={1} style={[styles.date, props.toolTipTextStyle]}>
        {toolTipDateShow ? dateText : ''}
      </EText>
      <View style={styles.chips}>
        {props.insertDateDisplay}
        <DropChip
          ref={sheet.trigger}
          style={[styles.chip, props.toolTipTextBackgroundStyle]}
          textStyle={props.toolTipTextStyle}
          icon={props.dropDownIcon}
          testID="calendar-mode"
          onPress={sheet.open}
        >
          {label}
        </DropChip>
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts, fontFunScaling }: Theme) =>
  StyleSheet.create({
    row: {
      width: '100%',
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      gap: 8,
      paddingVertical: 10,
      paddingHorizontal: 20,
    },
    date: {
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    // Long names are cut before the date is, and a long period gets a line of its own.
    chips: {
      flexGrow: 1,
      flexShrink: 1,
      flexBasis: fontFunScaling(180),
      flexDirection: 'row',
      justifyContent: 'flex-end',
      gap: 8,
    },
    chip: { alignSelf: 'center', backgroundColor: colors.primaryGroupBackgroundColor },
  });
