import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import type { PropsWithChildren } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface BottomModalLayoutProps {
  title: string;
  childrenStyle?: StyleProp<ViewStyle>;
}

/** The layout of a bottom sheet: a title above the content. */
export function BottomModalLayout({
  title,
  childrenStyle,
  children,
}: PropsWithChildren<BottomModalLayoutProps>) {
  const styles = useStyles(getStyles);
  const { width, height } = useWindowDimensions();
  return (
    <View style={[styles.sheet, { width, height: 0.7 * height }]}>
      <EText style={styles.title}>{title}</EText>
      <DividerLineH />
      <View style={[styles.content, childrenStyle]}>{children}</View>
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    sheet: {
      flexShrink: 1,
      overflow: 'hidden',
      borderTopLeftRadius: 6,
      borderTopRightRadius: 6,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { margin: 6, fontSize: 16, textAlign: 'center', color: colors.primaryInfoColor },
    content: { flex: 1 },
  });
