/*
 * Shows a header title fitted to the room it gets. The outer view reports its width on layout,
 * less the padding of both sides if indented, and `FitText` gets that width. Below `LEAST_WIDTH`
 * no text is drawn, but the view stays and keeps measuring, so the title returns once there is
 * room.
 */
import { TITLE_SIZES } from '@client/base/theme/fitText';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FitText } from '@/components/fit-text/FitText';
import { useTheme } from '@/theme/useTheme';

/** With less room than this a title tells nothing and leaves it to the words beside it. */
const LEAST_WIDTH = 80;

interface HeaderTitleProps {
  title: string;
  color: string;
  centred: boolean;
  indented: boolean;
}

export function HeaderTitle({ title, color, centred, indented }: HeaderTitleProps) {
  // Infinite until the first layout, so the title is drawn at once and hidden only after a
  // measured lack of room.
  const [width, setWidth] = useState(Number.POSITIVE_INFINITY);
  const { space } = useTheme();
  return (
    <View
      style={[styles.title, indented && { paddingHorizontal: space.hSpacingSm }]}
      onLayout={({ nativeEvent }) =>
        setWidth(nativeEvent.layout.width - (indented ? 2 * space.hSpacingSm : 0))
      }
    >
      {width >= LEAST_WIDTH && (
        <FitText
          accessibilityRole="header"
          width={width}
          sizes={TITLE_SIZES}
          numberOfLines={1}
          style={[styles.text, { color }, centred && styles.centred]}
        >
          {title}
        </FitText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  title: { flex: 1, justifyContent: 'center' },
  text: { fontWeight: '600' },
  centred: { textAlign: 'center' },
});
