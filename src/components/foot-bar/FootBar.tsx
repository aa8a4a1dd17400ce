import { useInsets } from '@client/base/window/useInsets';
import { KeyboardStickyView } from '@client/platform/keyboard';
import { pageColumn } from '@client/ui/theme/pageColumn';
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const PADDING = 8;

/** The `bottomOffset` of a `KeyboardAwareScrollView` above a bar that `followsKeyboard`. */
export const FOOT_BAR_SPACE = 72;

interface FootBarProps {
  /** On a wide page, keeps the buttons as wide as a form's centred column. */
  underForm?: boolean;
  /** Its content can be used while the keyboard is open. A bar that switches this starts with false. */
  followsKeyboard?: boolean;
  /** Stays above the bar, also while the bar follows the keyboard. */
  above?: ReactNode;
}

/** The white bar with a page's closing buttons. It clears the bottom safe-area inset itself. */
export function FootBar({ underForm, followsKeyboard, above, children }: PropsWithChildren<FootBarProps>) {
  const styles = useStyles(getStyles);
  const { bottom } = useInsets();
  const bar = (
    <>
      {above}
      <View style={[styles.bar, { paddingBottom: PADDING + bottom }]}>
        <View style={[styles.buttons, underForm && styles.column]}>{children}</View>
      </View>
    </>
  );
  if (followsKeyboard === undefined) return bar;
  return (
    <KeyboardStickyView enabled={followsKeyboard} offset={{ opened: bottom }}>
      {bar}
    </KeyboardStickyView>
  );
}

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    column: pageColumn,
    buttons: { paddingHorizontal: space.hSpacingSm },
    bar: {
      paddingTop: PADDING,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
