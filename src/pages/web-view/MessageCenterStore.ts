/*
 * Supplies MessagePage with the web application's address, fixed when the store is created, and
 * with the session data.
 */
import { getNetworkConfigParams } from '@client/base/config/networkConfig';
import { injectable } from '@client/base/container/storeContainer';
import { UserStore } from '@/core/session/UserStore';
import { webPageData } from './webPageData';

/** Data for the chat and issue pages. */
@injectable()
export class MessageCenterStore {
  readonly baseUrl = getNetworkConfigParams().vekWebView;

  constructor(private readonly userStore: UserStore) {}

  /**
   * Built from the user store when read, so it follows a change of user.
   */
  get commonData() {
    return webPageData(this.userStore);
  }
}
