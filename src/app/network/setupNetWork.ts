import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { netRequest } from '@client/base/request/netRequest';
import { sdnSvc } from '@/core/server-lines/sdnSvc';
import type { UserStore } from '@/core/session/UserStore';
import { logInterceptor } from './logInterceptor';
import { requestInterceptor } from './requestInterceptor';
import { resultFilter } from './resultFilter';

/** Configures the request layer before the first request. Logging in or restoring a session sets its URL. */
export function setupNetWork(userStore: UserStore): void {
  netRequest.init();
  netRequest.setRequestConfig({
    commonParams: { ...userStore.requestCommonParam() },
    sdnSvc,
    encryptionApiKeyList: ['qv-vek-purchaseByQrCodePreviewV2'],
    defaultResultFilterInterceptor: resultFilter,
    logInterceptor,
    requestInterceptor,
    infoLog: (text) => loganLogger.log(LogTypeEnum.NetworkLog, text),
  });
}
