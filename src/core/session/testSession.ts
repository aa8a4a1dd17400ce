/*
 * Builds a logged-in state by hand from a sample login, with the user, the requests and the
 * documents all set to the same base URL and session.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { DocSvc } from '@/core/documents/DocSvc';
import type { TestService } from '../../../local-server/testing';
import { UserStore } from './UserStore';

/** For tests: fresh stores with the session of a sample login, before anything is loaded into them. */
export function startTestSession(service: TestService, mobile?: string): UserStore {
  // Must come first: `UserStore` is resolved afterwards, so it is a new one without data of an
  // earlier test.
  clearGlobalData();
  const { sessionId, extProps } = service.login(mobile);
  const userStore = container.resolve(UserStore);
  const baseURL = extProps.vekUrls?.[0] ?? service.origin;
  userStore.bizUnitId = extProps.bizUnitId;
  userStore.authType = extProps.altimoExt?.authType;
  userStore.user = {
    sessionid: sessionId,
    id: extProps.bizStaffId,
    sn: extProps.bizTenantSn,
    mac: extProps.zrCode,
    mobile,
    baseURL,
    vekUrls: extProps.vekUrls,
  };
  netRequest.setBaseUrl(baseURL);
  // Called after `user` has been filled in, so that the common parameters describe this login.
  netRequest.setCommonParams(userStore.requestCommonParam());
  container.resolve(DocSvc).setParam({
    baseURL: `${baseURL}/`,
    epid: extProps.bizUnitId,
    sessionid: sessionId,
    userCommonParam: userStore.requestCommonParam(),
  });
  return userStore;
}
