import { useTheme } from '@client/base/theme/theme';
import { Switch, type SwitchProps } from 'react-native';

const KNOB = '#ffffff';

/** The browser's switch paints its knob teal unless it is told this property of its own. */
const knob = { thumbColor: KNOB, activeThumbColor: KNOB };

/** The switch of a browser in the colours that it has on a device: a white knob on the accent. */
export function PlatformSwitch({ trackColor, style, ...props }: SwitchProps) {
  const { colors } = useTheme();
  const track = {
    true: trackColor?.true ?? colors.primaryThemeColor,
    false: trackColor?.false ?? '#C9C9C9',
  };
  return <Switch {...props} {...knob} trackColor={track} style={[{ height: 24 }, style]} />;
}
