import { sender } from '@client/base/request/send';
import { scanInStorageOps } from '@client/contract/scanInStorage';

export const scanInStorageApi = {
  /** The own provider that stands for another company. */
  fetchQRCodeParam: sender(scanInStorageOps.param),
  fetchQRCodePurchagePreViewData: sender(scanInStorageOps.preview),
  save: sender(scanInStorageOps.savePurchase),
  saveScanOrder: sender(scanInStorageOps.saveOrder),
};
