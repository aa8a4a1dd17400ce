/*
 * Reads, adjusts and clears customer points. The balance comes from the customer contract and the
 * clearing from the settings contract.
 */
import { injectable } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { customerOps } from '@client/contract/customers';
import { scoreOps } from '@client/contract/scores';
import { settingOps } from '@client/contract/settings';

/** Customer points. */
@injectable()
export class ScoreApi {
  fetchDwxxScore = sender(customerOps.balanceAndScore);
  fetchDetails = sender(scoreOps.details);
  saveScoreAdjust = sender(scoreOps.adjust);
  fetchOperationRecord = sender(scoreOps.operations);
  cancelVipScoreClearLog = sender(scoreOps.undoClearing);

  /** Sets the points of all customers to 0. */
  clearScore() {
    // `jsonParam` is sent empty, so a caller has no way to limit the clearing to some customers.
    return send(settingOps.clearScores, { jsonParam: {} });
  }
}
