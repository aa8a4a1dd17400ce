/*
 * Turns session, device and app version into the query of the progress page, in the order in which
 * the fields are written.
 */
import { getNetworkConfig } from '@client/base/config/networkConfig';
import { deviceInfo } from '@client/platform/device';
import { Platform } from 'react-native';
import type { User } from '@/core/session/User';

/** The URL of the factory system's progress page. Its values are not percent-encoded. */
export function buildFactoryNewCollaborationUrl(
  user: User | undefined,
  basicDictModel: { factoryErpUrlNew?: string },
): string {
  // A missing value leaves an empty parameter such as `staffId=`, not the text `undefined`.
  const query = Object.entries({
    bizSn: user?.sn,
    bizUnit: user?.epid,
    deviceNo: user?.mac,
    productCode: `${getNetworkConfig().productCode}_${Platform.OS === 'ios' ? 'iOS' : 'android'}`,
    productVersion: deviceInfo.appVersion,
    sessionId: user?.sessionid,
    invId: user?.invid,
    staffId: user?.id,
    _cid: user?.cluster,
    nativeBarcodeScanVersion: 1,
  }).map(([name, value]) => `${name}=${value ?? ''}`);
  // Nothing is put between address and path, so the address must bring its own final slash.
  return `${basicDictModel.factoryErpUrlNew ?? ''}vekscmlink/progress?${query.join('&')}`;
}
