import type { Period } from '@client/base/date/periods';
import { useFollowingState } from '@client/base/util/useFollowingState';
import { type Ref, useImperativeHandle } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { DropChip } from '../drop-sheet/DropChip';
import { useDropSheet } from '../drop-sheet/useDropSheet';
import { EDatePicker, type EDatePickerProps } from './EDatePicker';

export interface PeriodChipHandle {
  /** Opens the sheet. */
  open(): void;
}

export interface PeriodChipProps extends Omit<EDatePickerProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  triggerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Style of the sheet's panel. */
  pickerStyle?: StyleProp<ViewStyle>;
  onVisibleChange?(visible: boolean): void;
  testID?: string;
  ref?: Ref<PeriodChipHandle>;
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
  ref,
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

  useImperativeHandle(ref, () => ({ open: sheet.open }));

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
