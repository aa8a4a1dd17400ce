import { TITLE_SIZES } from '@client/base/theme/fitText';
import { useState } from 'react';
import { type ColorValue, StyleSheet, View } from 'react-native';
import { FitText } from '../text/FitText';

/** With less width the title is unreadable, so the space goes to the buttons beside it. */
const LEAST_WIDTH = 80;

interface HeaderTitleProps {
  title: string;
  color: ColorValue;
  centred?: boolean;
  /** Space reserved on both sides. */
  inset?: number;
}

export function HeaderTitle({ title, color, centred, inset = 0 }: HeaderTitleProps) {
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  return (
    <View
      style={[styles.title, { paddingHorizontal: inset }]}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width - 2 * inset)}
    >
      {width >= LEAST_WIDTH && (
        <FitText
          role="heading"
          width={width}
          sizes={TITLE_SIZES}
          numberOfLines={1}
          isBold
          style={[{ color }, centred && styles.centred]}
        >
          {title}
        </FitText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, justifyContent: 'center' },
  centred: { textAlign: 'center' },
});
