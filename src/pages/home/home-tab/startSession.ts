import { getReachabilityUrl } from '@client/base/config/networkConfig';
import { PRODUCT_ENVIRONMENT } from '@client/base/config/settings';
import { container } from '@client/base/container/storeContainer';
import { repeatFailedReload } from '@client/base/request/send';
import { crashReport } from '@client/platform/crash-report';
import { deviceLocation } from '@client/platform/location';
import { networkInfo } from '@client/platform/network';
import { Platform } from 'react-native';
import { formatNetInfo } from '@/core/app/formatNetInfo';
import { HiddenAccountsStore } from '@/core/params/HiddenAccountsStore';
import type { UserStore } from '@/core/session/UserStore';
import { setUpChatApp } from '@/core/share/setUpChatApp';

let isNetworkFollowed = false;

/** Prefetches the position before a page needs it. Never prompts for permission. */
async function prefetchLocation() {
  if (await deviceLocation.isAllowed()) await deviceLocation.current();
}

/** Runs once per process, however many logins there are. */
function followNetwork() {
  if (isNetworkFollowed) return;
  isNetworkFollowed = true;
  const page = getReachabilityUrl();
  if (page) networkInfo.probe(page);
  networkInfo.subscribe((state) => {
    kwlog(`网络状态变更，当前状态: 【${formatNetInfo(state)}】`);
    if (state.isConnected) repeatFailedReload();
  });
}

/** Starts what needs a logged-in user. Not awaited. */
export function startSession({ isCheckAccount, user }: UserStore): void {
  if (!isCheckAccount) prefetchLocation().catch((error) => kwlog(`prefetchLocation: ${error}`));
  // Starts reading them, so that the first bill does not default to a hidden account.
  container.resolve(HiddenAccountsStore);
  setUpChatApp();
  if (Platform.OS === 'android') followNetwork();
  crashReport.init({
    environment: PRODUCT_ENVIRONMENT || 'production',
    ignores: (message) => message.startsWith('Not Found! Params'),
  });
  crashReport.setUser({ id: user?.mobile, mac: user?.mac, sn: user?.sn?.toString() });
}
