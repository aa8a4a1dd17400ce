import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { StatusBar, type StatusBarProps } from 'react-native';

/** A status bar that applies only while its screen is focused. */
export function FocusAwareStatusBar(props: StatusBarProps) {
  return useScreenFocus() ? <StatusBar {...props} /> : null;
}

export function StatusBarLight(props: StatusBarProps) {
  return <FocusAwareStatusBar barStyle="light-content" {...props} />;
}

export function StatusBarDark(props: StatusBarProps) {
  return <FocusAwareStatusBar barStyle="dark-content" {...props} />;
}
