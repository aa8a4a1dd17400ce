import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import type { ParamsOf } from '@client/contract/operation';

/** The mobile numbers that may log in, and the staff they are bound to. */
@singleton()
export class AuthCodeApi {
  findAuthList(params: ParamsOf<typeof accountSetOps.authorisedMobiles>) {
    return send(accountSetOps.authorisedMobiles, params);
  }
  addAuth(params: ParamsOf<typeof accountSetOps.authorise>) {
    return send(accountSetOps.authorise, params);
  }
  delAuth(params: ParamsOf<typeof accountSetOps.cancelAccount>) {
    return send(accountSetOps.cancelAccount, params);
  }
  delRelateAccountSet(params: ParamsOf<typeof accountSetOps.unlinkAccountSet>) {
    return send(accountSetOps.unlinkAccountSet, params);
  }
  getAccessableAccountSetList(params: ParamsOf<typeof accountSetOps.accessible>) {
    return send(accountSetOps.accessible, params);
  }
  findAuthStaff(params: ParamsOf<typeof accountSetOps.authorisedStaff>) {
    return send(accountSetOps.authorisedStaff, params);
  }
  generateMockToken(params: ParamsOf<typeof accountSetOps.webToken> = {}) {
    return send(accountSetOps.webToken, params);
  }
  fetchMerchantParam(params: ParamsOf<typeof accountSetOps.merchant> = {}) {
    return send(accountSetOps.merchant, params);
  }
}
