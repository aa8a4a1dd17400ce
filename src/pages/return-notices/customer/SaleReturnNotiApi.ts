import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { customerReturnNoticeOps } from '@client/contract/returnNotices';

/** Notices of goods that a customer brings back. */
@singleton()
export class SaleReturnNotiApi {
  fetchSaleReturnNotiForm = sender(customerReturnNoticeOps.load);
  saveSaleReturnNotiForm = sender(customerReturnNoticeOps.save);
  cencelSaleReturnNoti = sender(customerReturnNoticeOps.cancel);
  stockOut = sender(customerReturnNoticeOps.stockOut);
  fetchReturnSaleNotiListByBill = sender(customerReturnNoticeOps.list);
  fetchReturnSaleNotiListByDetail = sender(customerReturnNoticeOps.lineList);
}
