/*
 * Covers a transfer from the waiting list through receiving to the received bill. Calls made with
 * `countedSender` also record a usage event, and those made with `sender` don't. Barcodes go
 * through `printSender` instead.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { barcodeOps } from '@client/contract/printing';
import { transferInOps, transferOutOps } from '@client/contract/transfers';
import { printSender } from '@/core/print/PrintApi';
import { countedSender } from '@/core/usage/countedSender';

/**
 * Shared by the counted calls below, whose `key` tells them apart: a waiting transfer is
 * "movein-detail-wait", a received one "movein-detail-done".
 */
const event = 'vek-movein';

/** Transfers from another shop, before and after they have been received. */
@singleton()
export class TransferInApi {
  fetchList = countedSender(transferInOps.list, { event, key: 'movein-list' });
  fetchUnPurList = sender(transferInOps.waitingList);
  fetchUnPurInForm = countedSender(transferInOps.loadWaiting, { event, key: 'movein-detail-wait' });
  saveTransferInForm = countedSender(transferInOps.save, { event, key: 'movein-new' });
  transformPrintBarCode = printSender(barcodeOps.transfer);
  fetchTransferInForm = countedSender(transferInOps.load, { event, key: 'movein-detail-done' });
  disbaleBill = sender(transferInOps.disableOld);
  disbalePurInBill = sender(transferInOps.disable);
  fetchTransferInDetailList = sender(transferInOps.lineList);
  fetchTransferOutDetailList = sender(transferOutOps.lineList);
}
