import { Switch, type SwitchProps } from 'react-native';

/** React Native's Android switch ignores `aria-label`. */
export function PlatformSwitch({ 'aria-label': label, ...props }: SwitchProps) {
  return <Switch accessibilityLabel={label} {...props} />;
}
