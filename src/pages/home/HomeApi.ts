/*
 * Binds the home pages' server operations to one shared instance, so that callers use ready-made
 * methods and needn't know the operations themselves.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { homeOps } from '@client/contract/home';
import { userDataOps } from '@client/contract/userData';

@singleton()
export class HomeApi {
  readonly homePageData = sender(homeOps.figures);
  readonly fetchGoodsBySalesnum = sender(homeOps.hotGoods);
  /**
   * Wrapped in a function without parameters, so whatever a caller passes, such as a press event,
   * doesn't reach `send`.
   */
  readonly getHotGoodsSetting = () => send(homeOps.hotGoodsSetting);
  readonly saveHotGoodsSetting = sender(homeOps.saveHotGoodsSetting);
  readonly fetchBindStatus = sender(homeOps.clawboxBindStatus);
  readonly fetchAuthFeeQRCode = sender(homeOps.verificationReminder);
  readonly fetchAdvertConfig = () => send(homeOps.advert);
  readonly fetchClientRelease = sender(homeOps.clientRelease);
  readonly fetchVEKServerUrls = sender(userDataOps.serverLines);
}
