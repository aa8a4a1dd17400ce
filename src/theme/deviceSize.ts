import { remUnitFor } from '@client/base/theme/metrics';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { Dimensions } from 'react-native';

const { isPadSize, getUsedRemValue, saveUsedRemValue } = deviceInfoUtil;

// Everything that asks for the factor in use then draws on the same scale as the theme.
saveUsedRemValue(remUnitFor(isPadSize(), Dimensions.get('window').width));

/** The font size to draw for a base size on this device, whatever pane asks. */
export function withFixFontSize(size: number, isPad = isPadSize()): number {
  return isPad ? size : size * getUsedRemValue();
}

/** The same for the height of a list row. */
export function withFixListHeight(height: number, isPad = isPadSize()): number {
  return withFixFontSize(height, isPad);
}

export function withRemUnit(value: number): number {
  return value * getUsedRemValue();
}
