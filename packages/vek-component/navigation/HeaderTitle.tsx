import { fitText, TITLE_SIZES } from '@client/base/theme/fitText';
import { useState } from 'react';
import { type ColorValue, type LayoutRectangle, StyleSheet, View } from 'react-native';
import { FitText } from '../text/FitText';

/** With less width a title is unreadable, so the space goes to the buttons beside it. */
const LEAST_WIDTH = 80;
/** The same for a title that has to be cut. */
const LEAST_CUT_WIDTH = 120;

interface HeaderTitleProps {
  title: string;
  color: ColorValue;
  /** Width of the header to centre the title in. A long title is centred between the buttons instead. */
  centredIn?: number;
  /** Space reserved on both sides. */
  inset?: number;
}

export function HeaderTitle({ title, color, centredIn, inset = 0 }: HeaderTitleProps) {
  const [layout, setLayout] = useState<LayoutRectangle>();
  const room = layout ? layout.width - 2 * inset : Number.POSITIVE_INFINITY;
  const { fits } = fitText(title, room, TITLE_SIZES, true);

  // By how much the buttons on the left are wider than those on the right.
  const excess = layout && centredIn ? 2 * layout.x + layout.width - centredIn : 0;
  const centredRoom = room - Math.abs(excess);
  const shift = fitText(title, centredRoom, TITLE_SIZES.slice(0, 1), true).fits ? excess : 0;
  return (
    <View
      style={[
        styles.title,
        { paddingLeft: inset + Math.max(0, -shift), paddingRight: inset + Math.max(0, shift) },
      ]}
      onLayout={({ nativeEvent }) => setLayout(nativeEvent.layout)}
    >
      {room >= (fits ? LEAST_WIDTH : LEAST_CUT_WIDTH) && (
        <FitText
          role="heading"
          width={shift ? centredRoom : room}
          sizes={TITLE_SIZES}
          numberOfLines={1}
          isBold
          style={[{ color }, centredIn !== undefined && styles.centred]}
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
