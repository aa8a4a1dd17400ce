import { type PropsWithChildren, useMemo, useState } from 'react';
import { type LayoutChangeEvent, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useTheme } from '../theme/theme';
import { useInsets } from '../window/useInsets';
import { useKeyboardHeight } from './useKeyboardHeight';

/**
 * Keeps content clear of the keyboard and, at the bottom edge, of the system bar. High content needs a `flexShrink`
 * to fit above the keyboard. The space for the system bar shrinks for content that needs the full height, which then
 * receives the inset itself.
 */
export function EdgeSpace({ atBottom, children }: PropsWithChildren<{ atBottom: boolean }>) {
  const insets = useInsets();
  const keyboard = useKeyboardHeight();
  const { colors } = useTheme();
  const atRest = atBottom ? insets.bottom : 0;
  const height = keyboard > 0 ? keyboard + insets.bottom : atRest;
  const [given, setGiven] = useState(height);

  const left = Math.max(0, insets.bottom - given);
  const inner = useMemo(() => ({ ...insets, bottom: left }), [insets, left]);

  return (
    <>
      {atBottom && keyboard > 0 && <View style={{ height: insets.top }} pointerEvents="none" />}
      <SafeAreaInsetsContext.Provider value={inner}>{children}</SafeAreaInsetsContext.Provider>
      <View
        style={{
          height,
          flexShrink: keyboard > 0 ? 0 : 1,
          alignSelf: 'stretch',
          backgroundColor: atBottom ? colors.primaryBackgroundColor : undefined,
        }}
        pointerEvents="none"
        onLayout={({ nativeEvent }: LayoutChangeEvent) => setGiven(nativeEvent.layout.height)}
      />
    </>
  );
}
