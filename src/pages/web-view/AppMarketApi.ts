/*
 * Wraps the request that logs in to the app market.
 */
import { singleton } from '@client/base/container/storeContainer';
import { send } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { settingOps } from '@client/contract/settings';

@singleton()
export class AppMarketApi {
  /** The trust login to the app market. */
  fetchAppMarketConfig(params: Partial<ParamsOf<typeof settingOps.marketTrustLogin>> = {}) {
    // The empty jsonParam is only a default, because params is spread after it.
    return send(settingOps.marketTrustLogin, { jsonParam: {}, ...params });
  }
}
