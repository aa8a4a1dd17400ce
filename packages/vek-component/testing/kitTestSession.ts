import { clearGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { netRequest } from '@client/base/request/netRequest';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { TestService } from '../../../local-server/testing';
import { GlobalData } from '../provider/GlobalData';

/** The owner of the sample company with English data. */
const LOGIN = '13800000015';

/** Gives each test of the file a fresh local service, and the session and provider value that a host would pass. */
export function withKitSession(): { service: TestService } {
  const session = {} as { service: TestService };
  beforeEach(async () => {
    session.service = await TestService.start();
    const { sessionId } = session.service.login(LOGIN);
    netRequest.setBaseUrl(`${session.service.origin}/vek1`);
    netRequest.setCommonParams({ sessionid: sessionId });
    const netWorkConfig = { ...netRequest.getRequestConfig(), baseURL: netRequest.getBaseUrl() };
    GlobalData.provider = {
      sessionid: sessionId,
      netWorkConfig,
      userInfo: { id: '101', productCode: 'vek' },
    };
  });
  afterEach(async () => {
    toast.dismiss();
    clearGlobalData();
    await keyValueStore.clear();
    await session.service.stop();
  });
  return session;
}
