/*
 * Wraps the platform's switch so that a caller passes one colour and a callback that receives a
 * plain boolean. The colour, or the theme's accent, goes through `colorsOf`, which turns it into
 * the track and thumb props that suit the running platform. The caller's remaining props are
 * spread last, so an explicit `thumbColor` wins over the computed one.
 */
import { Platform, type SwitchProps as PlatformSwitchProps } from 'react-native';
import { useUiTheme } from '../theme/UiTheme';
import { PlatformSwitch } from './PlatformSwitch';

export interface SwitchProps extends Omit<PlatformSwitchProps, 'onChange'> {
  onChange?(value: boolean): void;
  /** "primary" is the theme's accent. */
  color?: string;
}

/** Colour overrides for the platform's switch. */
function colorsOf(on: string | undefined, off: string | undefined, disabled: boolean): PlatformSwitchProps {
  if (Platform.OS === 'ios') return { trackColor: { true: on, false: disabled ? off : undefined } };
  // Both track states share one colour here, so a disabled switch shows on or off by the thumb's
  // position alone.
  if (disabled) return { trackColor: { true: off, false: off }, thumbColor: off ?? '#fff' };
  return { trackColor: { true: on }, thumbColor: on };
}

export function Switch({
  value = false,
  disabled = false,
  color = 'primary',
  onChange,
  ...rest
}: SwitchProps) {
  const theme = useUiTheme();
  const on = color === 'primary' ? theme.color_primary : color;
  return (
    <PlatformSwitch
      testID="SWITCH"
      value={value}
      disabled={disabled}
      accessibilityState={{ checked: value, disabled }}
      onValueChange={disabled ? undefined : onChange}
      {...colorsOf(on, theme.color_disabled, disabled)}
      {...rest}
    />
  );
}
