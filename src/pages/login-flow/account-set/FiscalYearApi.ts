import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { accountSetOps } from '@client/contract/accountSets';

/** The fiscal years of an account set. */
@singleton()
export class FiscalYearApi {
  fetchFyList = sender(accountSetOps.fiscalYears);
  /** Opens a session in another fiscal year. */
  reLoginWithFinYear = sender(accountSetOps.changeFiscalYear);
}
