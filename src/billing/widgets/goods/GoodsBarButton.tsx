/*
 * Draws an icon above a title of at most two lines, with the font size chosen to suit the title
 * and the width of the window. The size is worked out from an assumed number of buttons, while the
 * real width comes from flex. A button without a handler is greyed and disabled, which callers use
 * to show a mere state.
 */
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { IconFont } from '@client/vek-component/icon/IconFont';
import type { GlyphName } from '@client/vek-component/icon/svgData';
import { EText } from '@client/vek-component/text/EText';
import { useUnbrokenSize } from '@client/vek-component/text/useUnbrokenSize';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * An estimate for the font size only; a bar with more or fewer entries still shares its width
 * evenly.
 */
const USUAL_IN_BAR = 3;
/**
 * Used both in the style and in the room for the title, so the two stay in step.
 */
const PADDING = 2;
const SMALLEST = 11;

interface GoodsBarButtonProps {
  icon: GlyphName;
  title: string;
  onPress?(): void;
  testID?: string;
}

/** One entry of a bill's goods bar. The entries share its width. */
export function GoodsBarButton({ icon, title, onPress, testID }: GoodsBarButtonProps) {
  const { colors, fonts } = useTheme();
  const styles = useStyles(getStyles);
  // A window 390 wide leaves 390 / 3 - 2 * 2 = 126 for the title.
  const room = useWindowDimensions().width / USUAL_IN_BAR - 2 * PADDING;
  const fontSize = useUnbrokenSize(title, room, [fonts.sizeAssist, SMALLEST]);
  return (
    <Pressable
      role="button"
      testID={testID}
      disabled={!onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
      onPress={() => onPress?.()}
    >
      <IconFont
        name={icon}
        size={28}
        color={onPress ? colors.primaryThemeColor : colors.secondaryInfoColor}
      />
      <EText disableScale numberOfLines={2} style={[styles.title, { fontSize }]}>
        {title}
      </EText>
    </Pressable>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    button: { flex: 1, minHeight: 60, paddingVertical: 6, paddingHorizontal: PADDING, alignItems: 'center' },
    pressed: { backgroundColor: colors.unableBackgroundColor },
    title: { textAlign: 'center', color: colors.primaryInfoColor },
  });
