import { remUnitFor } from '@client/base/theme/metrics';
import { DeviceType, deviceType } from 'expo-device';
import { Dimensions } from 'react-native';

export const isPadSize = () => deviceType === DeviceType.TABLET;

const remUnit = remUnitFor(isPadSize(), Dimensions.get('window').width);

/** The font size to draw for a base size on this device, whatever pane asks. */
export function withFixFontSize(size: number, isPad = isPadSize()): number {
  return isPad ? size : size * remUnit;
}

/** The same for the height of a list row. */
export function withFixListHeight(height: number, isPad = isPadSize()): number {
  return isPad ? height : height * remUnit;
}

export function withRemUnit(value: number): number {
  return value * remUnit;
}
