import { buildThemeMetrics } from '@client/base/theme/metrics';
import { baseTheme, type Theme } from '@client/base/theme/theme';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { withFixFontSize, withFixListHeight, withRemUnit } from './deviceSize';

/** The theme for this device, before the mode's palette and the user's font size are applied. */
export const deviceTheme: Theme = {
  ...baseTheme,
  ...buildThemeMetrics(deviceInfoUtil.isPadSize()),
  fixFont: (size) => withFixFontSize(size),
  fixListHeight: (height) => withFixListHeight(height),
  remStyle: withRemUnit,
  remScale: () => withRemUnit(1),
  isPadLayout: deviceInfoUtil.isPadSize,
};
