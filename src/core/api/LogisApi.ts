import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { logisBalanceOps } from '@client/contract/balances';

/** What logistics companies have collected for the shops. */
@singleton()
export class LogisApi {
  readonly fecthLogisCreditList = sender(logisBalanceOps.list);
  readonly fecthLogisCreditDetailsList = sender(logisBalanceOps.lines);
}
