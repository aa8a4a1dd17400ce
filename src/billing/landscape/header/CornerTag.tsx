/*
 * Draws a small tappable label that is positioned absolutely, so it takes no room in its parent's
 * layout and can lie over other content.
 */
import { hexToRGBA } from '@client/base/util/appUtils';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { DETAILS_TAG_HEIGHT, DETAILS_TAG_WIDTH } from './headerStyles';

interface CornerTagProps {
  title: string;
  corner?: 'top' | 'bottom';
  testID?: string;
  onPress(): void;
}

/** A small link in a right corner of a header block. */
export function CornerTag({ title, corner = 'top', testID, onPress }: CornerTagProps) {
  // The corner name is also the style key: "bottom" gives { bottom: 0 }, and without a corner the
  // tag sits at top: 0. The hitSlop extends the touch area by 14 on each side, as the label itself
  // is small.
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      testID={testID}
      hitSlop={14}
      style={[styles.tag, { [corner]: 0 }]}
      onPress={() => onPress()}
    >
      <EText style={styles.title}>{title}</EText>
    </Pressable>
  );
}

/**
 * Width and height are lower bounds, so a longer title or a larger font makes the tag grow.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    tag: {
      position: 'absolute',
      right: 0,
      minWidth: DETAILS_TAG_WIDTH,
      minHeight: DETAILS_TAG_HEIGHT,
      paddingHorizontal: 8,
      paddingVertical: 2,
      borderRadius: radius.radiusXs,
      backgroundColor: hexToRGBA(colors.blueColor, 0.1),
    },
    title: { textAlign: 'center', fontSize: fonts.sizeSm, color: colors.blueColor },
  });
