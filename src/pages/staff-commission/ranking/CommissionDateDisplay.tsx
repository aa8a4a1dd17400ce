/*
 * Shows the period of a ranking as a chip that opens a picker, with an optional row of quick
 * presets beside it. Both ways of choosing end in the same confirm step, which updates the shown
 * period first and then tells the parent. The current range is also matched to a preset, which
 * decides the quick chip that looks pressed.
 */
import type { Period } from '@client/base/date/periods';
import { useFollowingState } from '@client/base/util/useFollowingState';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { PeriodChip } from '@client/vek-component/date/PeriodChip';
import { labelOfRange } from '@client/vek-component/date/timeRange';
import type { DateDisplayProps } from '@client/vek-component/date-range-picker/DateDisplay';
import { EText } from '@client/vek-component/text/EText';
import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { getOptionValue, getTimeRangeItem, HIDDEN_PRESETS, QUICK_PRESETS } from './commissionPeriods';

interface CommissionDateDisplayProps extends DateDisplayProps {
  /** Shows the quick chips. */
  expendOptions?: boolean;
}

/** The period of a ranking: a chip that opens the picker, and quick chips that choose a period at once. */
export function CommissionDateDisplay({
  date,
  showDetail,
  expendOptions,
  style,
  onConfirm,
  ...chip
}: CommissionDateDisplayProps) {
  const styles = useStyles(getStyles);
  // The local copy lets the chip and the presets show a choice at once, even before the parent
  // passes the new `date` back.
  const [period, setPeriod] = useFollowingState(date);
  // A missing period, or one without a start or end, counts as today, so the preset lookup and the
  // quick chips below have two dates to work with.
  const { start = new Date(), end = new Date() } = period ?? {};
  const shownPreset = getTimeRangeItem(start, end).value;

  // `void` drops whatever `onVisibleChange` returns. The callback is used directly as an effect,
  // and React would take a returned function for its cleanup. The effect reports the picker as
  // closed once after mounting, before it has been opened.
  const reportClosed = useLatestCallback(() => void chip.onVisibleChange?.(false));
  useEffect(reportClosed, [reportClosed]);

  // Shared by the picker and the quick chips, so that both keep the local copy and the parent in
  // step. A quick chip first turns its preset into dates with `getOptionValue`, which is also
  // given the range now shown.
  function confirm(chosen: Period) {
    setPeriod(chosen);
    onConfirm(chosen);
  }

  return (
    <View style={[styles.row, style]}>
      <PeriodChip
        {...chip}
        date={period}
        hiddenPresets={HIDDEN_PRESETS}
        style={styles.chip}
        labelOf={(shown) => getTimeRangeItem(shown.start, shown.end, showDetail).label}
        onConfirm={confirm}
      />
      {expendOptions && (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.presets}
          contentContainerStyle={styles.row}
        >
          {QUICK_PRESETS.map((preset) => (
            <Pressable
              key={preset}
              role="button"
              aria-pressed={preset === shownPreset}
              hitSlop={4}
              style={[styles.chip, styles.preset, preset === shownPreset && styles.chosen]}
              onPress={() => confirm(getOptionValue(preset, { start, end }))}
            >
              <EText style={[styles.text, preset === shownPreset && styles.chosenText]}>
                {labelOfRange(preset)}
              </EText>
            </Pressable>
          ))}
        </ScrollView>
      )}
    </View>
  );
}

/**
 * `flexGrow: 0` matters because a ScrollView grows by default: the presets would take all the free
 * width, and the row could not be aligned to the end on a pad.
 */
const getStyles = ({ colors, fonts, radius, isPadLayout }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', justifyContent: isPadLayout() ? 'flex-end' : 'flex-start', gap: 8 },
    presets: { flexGrow: 0 },
    chip: { minHeight: 36 },
    preset: {
      justifyContent: 'center',
      paddingHorizontal: 10,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    chosen: { backgroundColor: colors.lightOrangeBackgColor },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    chosenText: { fontWeight: '600', color: colors.navKeyInfoColor },
  });
