import { injectable } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import { settingOps } from '@client/contract/settings';

/** Customer points. */
@injectable()
export class ScoreApi {
  /** Sets the points of all customers to 0. */
  clearScore() {
    return send(settingOps.clearScores, { jsonParam: {} });
  }
}
