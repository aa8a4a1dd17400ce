/*
 * Draws a one-line label over the top right corner of the box that contains it.
 */
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** A small note in the corner of a table cell. */
export function TableBadge({ text }: { text: string }) {
  const styles = useStyles(getStyles);
  return (
    <EText numberOfLines={1} style={styles.badge}>
      {text}
    </EText>
  );
}

/**
 * Absolute placement takes the badge out of the layout, so it never widens a column; the cell
 * itself must leave room, as `badged` does in `ExpandTable`.
 */
const getStyles = ({ colors, radius }: Theme) =>
  StyleSheet.create({
    badge: {
      position: 'absolute',
      top: 0,
      right: 0,
      paddingHorizontal: 2,
      borderRadius: radius.radiusXs,
      overflow: 'hidden',
      fontSize: 8,
      color: colors.primaryBackgroundColor,
      backgroundColor: colors.activeBlueColor,
    },
  });
