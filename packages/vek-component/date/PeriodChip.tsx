import type { Period } from '@client/base/date/periods';
import { useState } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { DropChip } from '../drop-sheet/DropChip';
import { useDropSheet } from '../drop-sheet/useDropSheet';
import { EDatePicker, type EDatePickerProps } from './EDatePicker';

export interface PeriodChipProps extends Omit<EDatePickerProps, 'style'> {
  style?: StyleProp<ViewStyle>;
  triggerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Of the sheet's panel. */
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
  const [shown, setShown] = useState({ date, period: date });
  if (shown.date !== date) setShown({ date, period: date });
  const { start = new Date(), end = new Date() } = shown.period ?? {};

  const sheet = useDropSheet({
    panelStyle: pickerStyle,
    onVisibleChange,
    renderPanel: (close) => (
      <EDatePicker
        {...picker}
        date={{ start, end }}
        style={pickerStyle}
        onConfirm={(period) => {
          setShown({ date, period });
          close();
          onConfirm(period);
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
