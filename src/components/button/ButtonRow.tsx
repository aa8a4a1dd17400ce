import { BUTTON_SIZES, sharedSize } from '@client/base/theme/fitText';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useFontScale } from '@/theme/FontScaleProvider';
import { BUTTON_PADDING, Button, type ButtonProps, MAIN_SIZES } from './Button';

const GAP = 10;

interface ButtonRowProps {
  /** The main button comes last. */
  buttons: readonly ButtonProps[];
  style?: StyleProp<ViewStyle>;
}

/** Buttons in a row with one font size. If the labels are too long they stack in a column, main button first. */
export function ButtonRow({ buttons, style }: ButtonRowProps) {
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  const { fontScaleFactor } = useFontScale();

  const hasMain = buttons.some(({ kind }) => kind === 'main');
  const room = (width - GAP * (buttons.length - 1)) / buttons.length - 2 * BUTTON_PADDING;
  const shared = sharedSize(
    buttons.map(({ text }) => text),
    room,
    hasMain ? MAIN_SIZES : BUTTON_SIZES,
    fontScaleFactor,
    hasMain,
  );

  return (
    <View style={style}>
      {/* Measured inside the padding of `style`. */}
      <View
        style={shared ? styles.row : styles.column}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      >
        {(shared ? buttons : [...buttons].reverse()).map((button) => (
          <Button
            key={button.text}
            {...button}
            textSize={shared}
            style={[shared !== undefined && styles.share, button.style]}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: GAP },
  column: { gap: GAP },
  share: { flex: 1 },
});
