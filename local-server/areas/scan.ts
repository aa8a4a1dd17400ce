import { checkGoodsOps } from '@client/contract/checkGoods';
import { type CodeGoods, scanOps } from '@client/contract/scan';
import { answer } from '../core/answer';
import { Refusal } from '../core/Refusal';
import { type Sku, skus } from '../seed/goods';
import { skuOfUniCode } from '../seed/uniCodes';

function goodsOf(sku: Sku | undefined): CodeGoods {
  if (!sku) throw new Refusal('没有找到该码对应的商品');
  return { styleId: Number(sku.styleid), colorId: Number(sku.colorid), sizeId: Number(sku.sizeid) };
}

/** The sample business has no deliveries or transfers to check. */
const noSuchBill = (): never => {
  throw new Refusal('单据不存在');
};

export const scanAnswers = [
  answer(scanOps.goodsOfUniCode, ({ uniCode }, { set }) => goodsOf(skuOfUniCode(set, uniCode))),
  answer(scanOps.goodsOfBarcode, ({ barcode }, { set }) =>
    goodsOf(
      set
        .table(skus)
        .all()
        .find((sku) => sku.barcode === barcode),
    ),
  ),
  // No sample bill carries a unique code.
  answer(scanOps.billsOfUniCode, () => ({ dataList: [] })),
  answer(checkGoodsOps.orderModeDelivery, noSuchBill),
  answer(checkGoodsOps.transferOut, noSuchBill),
];
