/*
 * Lists, loads, saves and disables transfers out. The first three share one usage `event` and
 * differ in `key`, while disabling is sent without a usage event.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { transferOutOps } from '@client/contract/transfers';
import { countedSender } from '@/core/usage/countedSender';

const event = 'vek-moveout';

/** Transfers to another shop. */
@singleton()
export class TransferOutApi {
  fetchList = countedSender(transferOutOps.list, { event, key: 'moveout-list' });
  fetchTransferOutForm = countedSender(transferOutOps.load, { event, key: 'moveout-detail' });
  saveTransferOutForm = countedSender(transferOutOps.save, { event, key: 'moveout-new' });
  disbaleBill = sender(transferOutOps.disable);
}
