/*
 * Keeps the ticket info of one customer and replaces it as a whole on loading, clearing and
 * cancelling. Loads and clears share one request counter, so an answer that arrives after a newer
 * load or a clear is dropped.
 */
import { LatestRequest } from '@client/base/request/LatestRequest';
import { action, makeObservable, observable, runInAction } from 'mobx';
import type { CustomerApi } from '@/core/api/CustomerApi';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import type { UserStore } from '@/core/session/UserStore';
import { NO_TICKET, type TicketStore, type TicketSubject } from './CustomerTicket';

/** Reads and cancels one customer's binding at a time. */
export class TicketBinding implements TicketStore {
  /**
   * Only a new object notifies observers; a changed field inside it would not.
   */
  @observable.ref customerTicketInfo = NO_TICKET;
  private readonly requests = new LatestRequest();

  constructor(
    private readonly api: CustomerApi,
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  async loadTicketInfo({ dwid, shopid }: TicketSubject): Promise<void> {
    const isNewest = this.requests.start();
    const { user, epid } = this.userStore;
    // A `shopid` that is not a positive number, such as "0", is replaced by the user's `invid` in
    // the request only.
    const { data } = await this.api.getCustomerTicketInfo({
      sn: String(user?.sn ?? ''),
      epid: String(epid ?? ''),
      shopid: Number(shopid) > 0 ? shopid : String(user?.invid ?? ''),
      dwid,
    });
    runInAction(() => {
      // The requested ids win over those in the answer, so the next poll asks for the same
      // customer.
      if (isNewest()) this.customerTicketInfo = { ...data, dwid, shopid };
    });
  }

  @action clearTicketInfo(): void {
    // Makes a load that is still running outdated, or its answer would undo the clearing.
    this.requests.start();
    this.customerTicketInfo = NO_TICKET;
  }

  async cancelTicketBind(): Promise<void> {
    const { dwid, shopid, ebUserShopId = '' } = this.customerTicketInfo;
    await this.bizParamsStore.api.cancleBillETicketBindState({ ebUserShopId });
    runInAction(() => {
      // Both ids stay for further polling, while the empty URL makes the dialog ask for a new code
      // at once.
      this.customerTicketInfo = { ...NO_TICKET, dwid, shopid };
    });
  }
}
