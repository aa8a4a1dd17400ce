import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';
import type { ParamsOf } from '@client/contract/operation';

/** The fiscal years of an account set. */
@singleton()
export class FiscalYearApi {
  fetchFyList(params: ParamsOf<typeof accountSetOps.fiscalYears> = {}) {
    return send(accountSetOps.fiscalYears, params);
  }
  /** Opens a session in another fiscal year. */
  reLoginWithFinYear(params: ParamsOf<typeof accountSetOps.changeFiscalYear>) {
    return send(accountSetOps.changeFiscalYear, params);
  }
}
