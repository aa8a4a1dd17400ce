import type { PropsWithChildren } from 'react';
import { ScrollView, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';

interface SheetPanelProps {
  style?: StyleProp<ViewStyle>;
  contentStyle?: StyleProp<ViewStyle>;
}

/** The white area of a sheet. It scrolls if there is too little space below the trigger. */
export function SheetPanel({ style, contentStyle, children }: PropsWithChildren<SheetPanelProps>) {
  const styles = useKitStyles(getStyles);
  return (
    <ScrollView
      style={[styles.panel, style]}
      contentContainerStyle={[styles.content, contentStyle]}
      keyboardShouldPersistTaps="handled"
    >
      {children}
    </ScrollView>
  );
}

const getStyles = ({ colors, radius }: KitTheme) =>
  StyleSheet.create({
    panel: {
      flexGrow: 0,
      borderBottomLeftRadius: radius.radiusModal,
      borderBottomRightRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    content: { padding: 10, gap: 12 },
  });
