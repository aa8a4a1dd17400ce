import { injectable } from '@client/base/container/storeContainer';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { isIdSet } from '@client/base/util/isIdSet';
import type { TicketInfo } from '@client/contract/customers';
import { computed, makeObservable, observable, runInAction } from 'mobx';
import { BillType } from '@/billing/BillType';
import { BizParamApi } from '@/core/api/BizParamApi';

/** The electronic ticket of one sales bill or sale order. */
@injectable()
export class BillETicketStore {
  @observable.ref eTicketData: TicketInfo | undefined = undefined;
  private readonly latest = new LatestRequest();

  constructor(private readonly api: BizParamApi) {
    makeObservable(this);
  }

  /** Whether the customer's chat account is bound to the shop. */
  @computed get isBind(): boolean {
    return isIdSet(this.eTicketData?.ebUserShopId);
  }

  async loadTicket(billid: string, billType: BillType): Promise<void> {
    const isLatest = this.latest.start();
    const ticket = await this.api.fetchBillETicketData({
      billid,
      type: billType === BillType.Sale ? '1' : '2',
    });
    if (!isLatest()) return;
    runInAction(() => {
      this.eTicketData = ticket;
    });
  }

  /** Leaves `eTicketData` as it is; load the ticket again. */
  async cancleBind(): Promise<void> {
    await this.api.cancleBillETicketBindState({ ebUserShopId: this.eTicketData?.ebUserShopId ?? '' });
  }
}
