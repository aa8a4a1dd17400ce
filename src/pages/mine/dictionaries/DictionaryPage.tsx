/*
 * Stacks a header above the page's children, which sit inside the safe area. Header props other
 * than the title pass straight through, so the caller decides on the right item and on what a back
 * press does. `hasFoot` drops only the bottom inset; the left and right ones apply either way.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  NavigationHeader,
  type NavigationHeaderProps,
} from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface DictionaryPageProps
  extends Pick<NavigationHeaderProps, 'rightItem' | 'onRightItemClick' | 'onGoBack'> {
  title: string;
  /** The body ends in a foot bar, which clears the bottom edge itself. */
  hasFoot?: boolean;
}

/** The header and safe area of the dictionary pages. */
export function DictionaryPage({
  title,
  hasFoot,
  children,
  ...header
}: PropsWithChildren<DictionaryPageProps>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} {...header} />
      <PaneSafeAreaView edges={hasFoot ? ['left', 'right'] : ['left', 'right', 'bottom']} style={styles.page}>
        {children}
      </PaneSafeAreaView>
    </View>
  );
}

/**
 * Both the outer view and the safe area use this style, so the children fill what the header
 * leaves.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({ page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor } });
