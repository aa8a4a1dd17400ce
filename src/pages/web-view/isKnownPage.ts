import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { originOf } from '@client/platform/web-view/originOf';
import { UserStore } from '@/core/session/UserStore';

/** Whether a page is from one of the service's servers. Only such pages receive session data. */
export function isKnownPage(url: string): boolean {
  const { factoryErpUrl, factoryErpUrlNew, helpDocCenterUrl } = container.resolve(UserStore).basicDictModel;
  const known = [
    ...Object.values(getNetworkConfigParams()),
    factoryErpUrl,
    factoryErpUrlNew,
    helpDocCenterUrl,
  ];
  const origin = originOf(url);
  return origin !== undefined && known.some((address) => address && originOf(address) === origin);
}
