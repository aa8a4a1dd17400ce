import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { documentOps } from '@client/contract/documents';
import type { ParamsOf } from '@client/contract/operation';
import { pushOps } from '@client/contract/push';
import { userDataOps } from '@client/contract/userData';

/** The logged-in user's data on the service. */
@singleton()
export class UserApi {
  fetchUserInfoBySessionId(params: ParamsOf<typeof userDataOps.userInfo>) {
    return send(userDataOps.userInfo, params);
  }
  /** The permission data that is merged into the session's user. */
  fetchUserPermissions() {
    return send(userDataOps.permissions);
  }

  fetchSelfView(params: ParamsOf<typeof userDataOps.selfViews>) {
    return send(userDataOps.selfViews, params);
  }
  fetchSaveSelfView(params: ParamsOf<typeof userDataOps.saveSelfView>) {
    return send(userDataOps.saveSelfView, params);
  }
  fetchHomePageConfig() {
    return send(userDataOps.homePage);
  }
  savePersonalSettings(params: ParamsOf<typeof userDataOps.savePersonalSettings>) {
    return send(userDataOps.savePersonalSettings, params);
  }
  updateUserLanguage(language: string) {
    return send(userDataOps.saveLanguage, { language });
  }

  /** The PDF URL of an export target. */
  fetchPdfShareUrl(params: ParamsOf<typeof documentOps.sharePdf>) {
    return send(documentOps.sharePdf, params);
  }
  /** Sales contacts of the account. */
  fetchSallers(params: ParamsOf<typeof userDataOps.salesContacts>) {
    return send(userDataOps.salesContacts, params);
  }
  /** The session used to open a shared bill's page. */
  mockToUserCenter(params: ParamsOf<typeof userDataOps.userCenterSession>) {
    return send(userDataOps.userCenterSession, params);
  }

  uploadClientId(params: ParamsOf<typeof pushOps.registerClient>) {
    return send(pushOps.registerClient, params);
  }
  saveTokenGuid(params: ParamsOf<typeof pushOps.registerToken>) {
    return send(pushOps.registerToken, params);
  }
}
