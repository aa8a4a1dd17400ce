/*
 * Lays out a header above a scrolling column, so a page passes only its title and its controls as
 * children. The header sits outside the `ScrollView` and stays in place while the controls scroll.
 */
import type { PropsWithChildren } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** A page of the gallery: a column of controls under a header. */
export function DemoPage({ title, children }: PropsWithChildren<{ title: string }>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} statusBarStyle="dark-content" />
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
    </View>
  );
}

/**
 * Declared below the component that uses it, which works because the component body runs only
 * after the module has been evaluated. The `gap` spaces the children, so they need no margins of
 * their own.
 */
const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    content: { gap: 12, padding: space.hSpacingSm },
  });
