import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { documentOps } from '@client/contract/documents';
import { pushOps } from '@client/contract/push';
import type { Id } from '@client/contract/session';
import { userDataOps } from '@client/contract/userData';

/** The logged-in user's data on the service. */
@singleton()
export class UserApi {
  fetchUserInfoBySessionId = sender(userDataOps.userInfo);
  /** The permission data that is merged into the session's user. */
  fetchUserPermissions() {
    return send(userDataOps.permissions);
  }

  switchShop(invId: Id) {
    return send(userDataOps.switchShop, { jsonParam: { invId } });
  }

  fetchSelfView = sender(userDataOps.selfViews);
  fetchSaveSelfView = sender(userDataOps.saveSelfView);
  fetchHomePageConfig() {
    return send(userDataOps.homePage);
  }
  savePersonalSettings = sender(userDataOps.savePersonalSettings);
  updateUserLanguage(language: string) {
    return send(userDataOps.saveLanguage, { language });
  }

  /** The PDF URL of an export target. */
  fetchPdfShareUrl = sender(documentOps.sharePdf);
  /** Sales contacts of the account. */
  fetchSallers = sender(userDataOps.salesContacts);
  /** The session used to open a shared bill's page. */
  mockToUserCenter = sender(userDataOps.userCenterSession);

  uploadClientId = sender(pushOps.registerClient);
  saveTokenGuid = sender(pushOps.registerToken);
}
