import { useEffect } from 'react';
import { Platform, StatusBar, View, type ViewProps } from 'react-native';
import { useScreenFocus } from '../navigation/useScreenFocus';

interface MixScreenProps extends ViewProps {
  /** Starts the content below the status bar. */
  layoutFromStatusBar?: boolean;
}

/** The frame of a screen that extends under a translucent status bar while it is focused. */
export function MixScreen({ layoutFromStatusBar = false, style, children, ...frame }: MixScreenProps) {
  const isFocused = useScreenFocus();
  const isAndroid = Platform.OS === 'android';

  useEffect(() => {
    if (!isFocused || !isAndroid) return;
    StatusBar.setTranslucent(true);
    return () => StatusBar.setTranslucent(false);
  }, [isFocused, isAndroid]);

  const paddingTop = layoutFromStatusBar && isAndroid ? StatusBar.currentHeight : 0;
  return (
    <View {...frame} style={[{ flex: 1, paddingTop }, style]}>
      {isFocused && <StatusBar translucent barStyle="dark-content" backgroundColor="transparent" />}
      {children}
    </View>
  );
}
