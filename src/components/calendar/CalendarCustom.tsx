/*
 * Lets the user pick a range of days up to today and confirm or cancel it. The picked days stay in
 * local state, so nothing reaches the parent until `onConfirm`, and cancelling drops them. Presses
 * alternate between starting a range and completing it.
 */
import { dateUtil } from '@client/base/date/dateUtil';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { CalendarGrid } from '@client/vek-component/date/CalendarGrid';
import { SheetButtons } from '@client/vek-component/drop-sheet/SheetButtons';
import dayjs, { type Dayjs } from 'dayjs';
import { useState } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

export interface RangeLook {
  activityBackgroundStyle?: StyleProp<ViewStyle>;
  ensureOrCancleButtonTextStyle?: StyleProp<TextStyle>;
  ensureOrCancleButtonTextHightStyle?: StyleProp<TextStyle>;
}

interface CalendarCustomProps extends RangeLook {
  height: number;
  onCancel(): void;
  onConfirm(start: string, end: string): void;
}

/** A calendar for picking a first and a last day. A single press selects one day. */
export function CalendarCustom({ height, onCancel, onConfirm, ...look }: CalendarCustomProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const today = dateUtil.currentDate();
  // A missing `last` means that the range is half picked. Both days start as today, so confirming
  // at once gives today and the first press begins a new range.
  const [{ first, last }, setDays] = useState<{ first: string; last?: string }>({
    first: today,
    last: today,
  });

  // Keeps `first` no later than `last`, whichever is pressed first. Pressing the 10th and then the
  // 4th gives 4 to 10, and a further press on the 20th starts over with the 20th alone. Pressing
  // the same day twice gives a range of one day. Days are compared as strings.
  function press(date: Dayjs) {
    const day = dateUtil.stringFromDate(date.toDate());
    if (last) setDays({ first: day });
    else setDays(day < first ? { first: day, last: first } : { first, last: day });
  }

  // A half-picked range is shown and confirmed as a single day, by using `first` for both ends.
  // The bottom inset is added to the padding so that the buttons stay clear of the screen's edge.
  return (
    <View style={[styles.calendar, { height, paddingBottom: bottom + 10 }]}>
      <ScrollView>
        <CalendarGrid
          value={dayjs(first)}
          other={dayjs(last ?? first)}
          maxDate={today}
          chosenStyle={look.activityBackgroundStyle}
          onChange={press}
        />
      </ScrollView>
      <SheetButtons
        title={t('cancel')}
        titleStyle={look.ensureOrCancleButtonTextStyle}
        confirmTitleStyle={look.ensureOrCancleButtonTextHightStyle}
        onPress={onCancel}
        onConfirm={() => onConfirm(first, last ?? first)}
      />
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    calendar: { paddingHorizontal: 10, backgroundColor: colors.primaryBackgroundColor },
  });
