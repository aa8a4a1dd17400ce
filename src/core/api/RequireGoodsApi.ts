import { singleton } from '@client/base/container/storeContainer';
import { sender } from '@client/base/request/send';
import { requireGoodsOps } from '@client/contract/requisitions';

/** Requisitions: a shop asks another shop or a warehouse for goods. */
@singleton()
export class RequireGoodsApi {
  fetchRequireGoodsForm = sender(requireGoodsOps.load);
  fetchRequireGoodsListByBill = sender(requireGoodsOps.list);
  fetchRequireGoodsListByDetail = sender(requireGoodsOps.lineList);
  saveRequireGoodsForm = sender(requireGoodsOps.save);
  endRequireGoods = sender(requireGoodsOps.end);
}
