/*
 * Holds the requests for sample lendings as ready-made senders, in one instance shared by whoever
 * resolves it.
 */
import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { saleBillOps } from '@client/contract/saleBills';
import { sampleLendingOps } from '@client/contract/sampleLendings';

@singleton()
export class SampleClothingLendingApi {
  fetchLendingList = sender(sampleLendingOps.list);
  fetchLendingDetail = sender(sampleLendingOps.load);
  saveLendingForm = sender(sampleLendingOps.save);
  /**
   * Voiding uses the operation of sales bills, unlike the other requests here.
   */
  disbaleLendingBill = sender(saleBillOps.disable);
  findRentalSumByGroup = sender(sampleLendingOps.openBills);
  findRentalDetails = sender(sampleLendingOps.records);
  createRentalBillBatch = sender(sampleLendingOps.register);
}
