import type { PropsWithChildren, ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface SheetPanelProps {
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
  /** Stays in view below the content. */
  footer?: ReactNode;
}

/** The white area of a sheet. It scrolls if there is too little space below the trigger. */
export function SheetPanel({ style, contentStyle, footer, children }: PropsWithChildren<SheetPanelProps>) {
  const styles = useKitStyles(getStyles);
  return (
    <View style={[styles.panel, style]}>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={[styles.content, contentStyle]}
        keyboardShouldPersistTaps="handled"
      >
        {children}
      </ScrollView>
      {footer && <View style={styles.footer}>{footer}</View>}
    </View>
  );
}

const getStyles = ({ colors, radius }: KitTheme) =>
  StyleSheet.create({
    panel: {
      maxHeight: '100%',
      borderBottomLeftRadius: radius.radiusModal,
      borderBottomRightRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    scroll: { flexGrow: 0 },
    content: { padding: 10, gap: 12 },
    footer: { padding: 10, paddingTop: 2 },
  });
