/*
 * Wraps the user-data calls that read the home menus, store them and repeat a logged request.
 * `FunctionApi` works without the container, and the singleton takes its read call from there and
 * adds two ways to save.
 */
import { singleton } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import type { CallParams, RequestOptions } from '@client/base/request/requestConfig';
import { send, sender } from '@client/base/request/send';
import type { ParamsOf } from '@client/contract/operation';
import { userDataOps } from '@client/contract/userData';

export const FunctionApi = {
  getUserCustomFunction: () => send(userDataOps.homePage),
  getHomePageCustomConfig: sender(userDataOps.homePageMenus),
  /** Repeats a request from its logged URL, without the query. */
  retryApi: (url: string, params: CallParams, config?: RequestOptions) =>
    netRequest.postFullUrl(url.split('?')[0] ?? url, { ...params }, config),
};

/** The user's stored home menus. */
@singleton()
export class functionApi {
  readonly getUserCustomFunction = FunctionApi.getUserCustomFunction;
  readonly setUserCustomFunction = sender(userDataOps.saveHomePage);

  /**
   * Passes `repeatTimes: 3` with the request, which `setUserCustomFunction` does not, though both
   * send the same operation.
   */
  saveUserCustomerHomePage(params: ParamsOf<typeof userDataOps.saveHomePage>) {
    return send(userDataOps.saveHomePage, params, { repeatTimes: 3 });
  }
}
