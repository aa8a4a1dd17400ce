import { remUnitFor } from '@client/base/theme/metrics';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { Dimensions } from 'react-native';

const { isPadSize, getUsedRemValue, saveUsedRemValue } = deviceInfoUtil;

// Saved, so that every reader of the rem factor uses the same scale as the theme.
saveUsedRemValue(remUnitFor(isPadSize(), Dimensions.get('window').width));

/** Scales a base font size for this device, ignoring panes. */
export function withFixFontSize(size: number, isPad = isPadSize()): number {
  return isPad ? size : size * getUsedRemValue();
}

/** Scales a list row's height for this device, ignoring panes. */
export function withFixListHeight(height: number, isPad = isPadSize()): number {
  return withFixFontSize(height, isPad);
}

export function withRemUnit(value: number): number {
  return value * getUsedRemValue();
}
