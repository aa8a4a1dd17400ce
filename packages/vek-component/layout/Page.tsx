import { type ReactNode, useContext, useEffect } from 'react';
import {
  Platform,
  StatusBar,
  type StatusBarStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { type Edge, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useScreenFocus } from '../navigation/useScreenFocus';

interface PageProps {
  /** "safeArea" keeps clear of the insets, and "mix" extends under the status bar. Both use its colour. */
  pageMode?: 'safeArea' | 'mix' | (string & {});
  statusBarProps?: { barStyle?: StatusBarStyle; backgroudColor?: string };
  edges?: readonly Edge[];
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

const TOP: readonly Edge[] = ['top'];

function backgroundOf(pageMode: PageProps['pageMode'], color: string | undefined): string {
  if (pageMode === 'mix') return color ?? 'transparent';
  return (pageMode === 'safeArea' && color) || '#fff';
}

/** The frame of a screen. It controls the status bar while the screen is focused. */
export function Page({ pageMode, statusBarProps = {}, edges = TOP, style, children }: PageProps) {
  const { barStyle = 'dark-content', backgroudColor } = statusBarProps;
  const isFocused = useScreenFocus();
  const insets = useContext(SafeAreaInsetsContext);
  const backgroundColor = backgroundOf(pageMode, backgroudColor);

  useEffect(() => {
    if (!isFocused) return;
    if (Platform.OS === 'android') {
      StatusBar.setTranslucent(true);
      StatusBar.setBackgroundColor(backgroundColor, true);
    }
    StatusBar.setBarStyle(barStyle, true);
  }, [isFocused, backgroundColor, barStyle]);

  const pad = (edge: 'top' | 'bottom') =>
    pageMode === 'safeArea' && edges.includes(edge) ? (insets?.[edge] ?? 0) : 0;

  return (
    <View
      style={[styles.page, { backgroundColor, paddingTop: pad('top'), paddingBottom: pad('bottom') }, style]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
