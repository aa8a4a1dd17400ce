import { getNetworkConfig } from '@client/base/config/networkConfig';
import type { Id } from '@client/contract/session';
import { deviceInfo } from '@client/platform/device';
import { Platform } from 'react-native';
import type { User } from '@/core/session/User';

/** The URL holds the session id, so it must not be logged or shared. */
export function factoryProductUrl(base: string, user: User, styleId: Id): string {
  const { productCode, serverURL2 } = getNetworkConfig();
  const query = Object.entries({
    bizSn: user.sn,
    bizUnitId: user.epid,
    deviceNo: user.mac,
    productCode: `${productCode}_${Platform.OS === 'ios' ? 'iOS' : 'android'}`,
    productVersion: deviceInfo.appVersion,
    serverUrl: encodeURIComponent((user.baseURL || serverURL2 || '').split('/').slice(0, 3).join('/')),
    sessionId: user.sessionid,
    invid: user.invid,
    productId: styleId,
  }).map(([name, value]) => `${name}=${value ?? ''}`);
  return `${base}interconnectionweb/home?${query.join('&')}`;
}

export const sizeTableUrl = (base: string, { sn = '', epid }: User, styleId: Id): string =>
  `${base}vekscmlink/share/bill/${String(sn).slice(-8)}/${epid}/style-size-spec/${styleId}`;
