import { useInsets } from '@client/base/window/useInsets';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const PADDING = 8;

/** The white bar with a page's closing buttons. It clears the bottom safe-area inset itself. */
export function FootBar({ children }: PropsWithChildren) {
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  return <View style={[styles.bar, { paddingBottom: PADDING + bottom }]}>{children}</View>;
}

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    bar: {
      paddingTop: PADDING,
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
