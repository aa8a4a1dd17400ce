import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import type { BillLoad } from '@client/contract/bills';
import { transferOutOps } from '@client/contract/transfers';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';

/** Transfers to another shop. Every member may be called without the instance. */
@singleton()
export class TransferOutApi {
  constructor(private readonly buryingPointSvc: BuryingPointSvc) {}

  /** Counts a use of the transfer's detail once it has loaded. */
  fetchTransferOutForm = async (params: BillLoad) => {
    const bill = await send(transferOutOps.load, params);
    this.buryingPointSvc.sendBuyingPointMessage({ event: 'vek-moveout', key: 'moveout-detail' });
    return bill;
  };
  disbaleBill = sender(transferOutOps.disable);
}
