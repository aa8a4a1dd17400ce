import type { Period } from '@client/base/date/periods';
import { useFollowingState } from '@client/base/util/useFollowingState';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { DropChip } from '../drop-sheet/DropChip';
import { useDropSheet } from '../drop-sheet/useDropSheet';
import { EDatePicker, type EDatePickerProps } from './EDatePicker';

export interface PeriodChipProps extends Omit<EDatePickerProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  triggerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Style of the sheet's panel. */
  pickerStyle?: StyleProp<ViewStyle>;
  onVisibleChange?(visible: boolean): void;
  testID?: string;
}

/** Shows a period; a press opens the sheet to choose another one. */
export function PeriodChip({
  labelOf,
  date,
  onConfirm,
  style,
  triggerStyle,
  textStyle,
  pickerStyle,
  onVisibleChange,
  testID,
  ...picker
}: PeriodChipProps & { labelOf(period: Period): string }) {
  const [period, setPeriod] = useFollowingState(date);
  const { start = new Date(), end = new Date() } = period ?? {};

  const sheet = useDropSheet({
    panelStyle: pickerStyle,
    onVisibleChange,
    renderPanel: (close) => (
      <EDatePicker
        {...picker}
        date={{ start, end }}
        style={pickerStyle}
        onConfirm={(chosen) => {
          setPeriod(chosen);
          close();
          onConfirm(chosen);
        }}
      />
    ),
  });

  return (
    <DropChip
      ref={sheet.trigger}
      style={[style, triggerStyle]}
      textStyle={textStyle}
      testID={testID}
      onPress={sheet.open}
    >
      {labelOf({ start, end })}
    </DropChip>
  );
}
