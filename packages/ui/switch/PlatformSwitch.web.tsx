import { useTheme } from '@client/base/theme/theme';
import { Switch, type SwitchProps } from 'react-native';

const KNOB = '#ffffff';

/** React Native for Web paints the thumb teal unless its own `activeThumbColor` is set. */
const knob = { thumbColor: KNOB, activeThumbColor: KNOB };

/** The web switch in the native colours: a white thumb on the accent colour. */
export function PlatformSwitch({ trackColor, style, ...props }: SwitchProps) {
  const { colors } = useTheme();
  const track = {
    true: trackColor?.true ?? colors.primaryThemeColor,
    false: trackColor?.false ?? '#C9C9C9',
  };
  return <Switch {...props} {...knob} trackColor={track} style={[{ height: 24 }, style]} />;
}
