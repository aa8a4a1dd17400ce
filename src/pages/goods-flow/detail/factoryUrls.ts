import { getNetworkConfig } from '@client/base/config/networkConfig';
import type { Id } from '@client/contract/session';
import { deviceInfo } from '@client/platform/device';
import { Platform } from 'react-native';
import type { User } from '@/core/session/User';

/** The origin of the server line in use. */
export const serverOriginOf = ({ baseURL }: User): string =>
  (baseURL || getNetworkConfig().serverURL2 || '').split('/').slice(0, 3).join('/');

/** The page of the factories' web application. Its URL holds the session id, so it must not be logged or shared. */
export function factoryHomeUrl(base: string, user: User): string {
  const { productCode } = getNetworkConfig();
  const query = Object.entries({
    bizSn: user.sn,
    bizUnitId: user.epid,
    deviceNo: user.mac,
    productCode: `${productCode}_${Platform.OS === 'ios' ? 'iOS' : 'android'}`,
    productVersion: deviceInfo.appVersion,
    serverUrl: encodeURIComponent(serverOriginOf(user)),
    sessionId: user.sessionid,
    invid: user.invid,
  }).map(([name, value]) => `${name}=${value ?? ''}`);
  return `${base}interconnectionweb/home?${query.join('&')}`;
}

/** The same page, open on a style. */
export const factoryProductUrl = (base: string, user: User, styleId: Id): string =>
  `${factoryHomeUrl(base, user)}&productId=${styleId}`;

export const sizeTableUrl = (base: string, { sn = '', epid }: User, styleId: Id): string =>
  `${base}vekscmlink/share/bill/${String(sn).slice(-8)}/${epid}/style-size-spec/${styleId}`;
