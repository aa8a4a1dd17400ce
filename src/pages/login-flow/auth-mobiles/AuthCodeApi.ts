import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';

/** The mobile numbers that may log in, and the staff they are bound to. */
@singleton()
export class AuthCodeApi {
  findAuthList = sender(accountSetOps.authorisedMobiles);
  addAuth = sender(accountSetOps.authorise);
  delAuth = sender(accountSetOps.cancelAccount);
  delRelateAccountSet = sender(accountSetOps.unlinkAccountSet);
  getAccessableAccountSetList = sender(accountSetOps.accessible);
  findAuthStaff = sender(accountSetOps.authorisedStaff);
  generateMockToken = sender(accountSetOps.webToken);
  fetchMerchantParam = sender(accountSetOps.merchant);
}
