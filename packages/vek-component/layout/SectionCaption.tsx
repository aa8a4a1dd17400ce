/*
 * Shows one string as themed text. `getStyles` derives its spacing, font size and colours from the
 * kit theme, so the caption takes no style of its own from the caller.
 */
import { StyleSheet } from 'react-native';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

/** The grey caption above a group of rows. */
export function SectionCaption({ children }: { children: string }) {
  return <EText style={useKitStyles(getStyles).caption}>{children}</EText>;
}

const getStyles = ({ colors, fonts, space }: KitTheme) =>
  StyleSheet.create({
    caption: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 8,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
  });
