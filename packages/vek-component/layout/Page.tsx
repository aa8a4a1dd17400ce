import { useInsets } from '@client/base/window/useInsets';
import { type ReactNode, useEffect } from 'react';
import {
  Platform,
  StatusBar,
  type StatusBarStyle,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { useScreenFocus } from '../navigation/useScreenFocus';

interface PageProps {
  /** "safeArea" keeps clear of the bottom inset, and "mix" extends under the status bar. Both use its colour. */
  pageMode?: 'safeArea' | 'mix' | (string & {});
  statusBarProps?: { barStyle?: StatusBarStyle; backgroudColor?: string };
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

function backgroundOf(pageMode: PageProps['pageMode'], color: string | undefined): string {
  if (pageMode === 'mix') return color ?? 'transparent';
  return (pageMode === 'safeArea' && color) || '#fff';
}

/** The frame of a screen. It controls the status bar while the screen is focused. */
export function Page({ pageMode, statusBarProps = {}, style, children }: PageProps) {
  const { barStyle = 'dark-content', backgroudColor } = statusBarProps;
  const isFocused = useScreenFocus();
  const { bottom } = useInsets();
  const backgroundColor = backgroundOf(pageMode, backgroudColor);

  useEffect(() => {
    if (!isFocused) return;
    if (Platform.OS === 'android') {
      StatusBar.setTranslucent(true);
      StatusBar.setBackgroundColor(backgroundColor, true);
    }
    StatusBar.setBarStyle(barStyle, true);
  }, [isFocused, backgroundColor, barStyle]);

  return (
    <View
      style={[styles.page, { backgroundColor, paddingBottom: pageMode === 'safeArea' ? bottom : 0 }, style]}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
