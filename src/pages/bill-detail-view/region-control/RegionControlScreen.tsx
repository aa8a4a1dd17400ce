import { getRegionControlUrl } from '@client/base/config/networkConfig';
import { useGlobalData } from '@client/base/container/storeContainer';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { BridgedWebPage } from '@/pages/web-view/BridgedWebPage';

/** The service's area-control page for one bill. */
export function RegionControlScreen({ route: { params } }: ScreenProps<'RegionControl'>) {
  const { user } = useGlobalData(UserStore);
  const source = params.billSource
    ? `&billSource=${encodeURIComponent(JSON.stringify(params.billSource))}`
    : '';
  // After the "#", so that the session id reaches only the page's script and no server log.
  const url = `${getRegionControlUrl()}/area-control#sessionId=${user?.sessionid ?? ''}${source}`;
  return <BridgedWebPage url={url} title={params.title} />;
}
