/*
 * Looks up what a scanned code stands for. A unique code or a barcode leads to the ids of one
 * style, colour and size, and both lookups end in goodsOf, so an unknown code is refused in the
 * same way. A unique code can also be traced through the book to the bills that moved it.
 */
import { type CodeGoods, scanOps, type UniCodeBill } from '@client/contract/scan';
import { bookOf } from '../book/bookOf';
import { movedLines } from '../book/movedLines';
import type { AccountSet } from '../core/AccountSet';
import { answer } from '../core/answer';
import { nameOf } from '../core/names';
import { Refusal } from '../core/Refusal';
import { type Sku, skus } from '../seed/goods';
import { shops } from '../seed/organisation';
import { partners } from '../seed/partners';
import { skuOfUniCode } from '../seed/uniCodes';

/**
 * The ids are stored as strings but answered as numbers: '12' becomes 12.
 */
function goodsOf(sku: Sku | undefined): CodeGoods {
  if (!sku) throw new Refusal(['没有找到该码对应的商品', 'No goods have this code.']);
  return { styleId: Number(sku.styleid), colorId: Number(sku.colorid), sizeId: Number(sku.sizeid) };
}

/**
 * Turns the order of the moved lines around. Because filter has already made a new array, reverse
 * does not disturb the cached one. A line with num '-1' is answered as a return.
 */
function billsOfUniCode(set: AccountSet, uniCode: string): UniCodeBill[] {
  return bookOf(set)
    .cached(movedLines)
    .filter(({ uniCodes }) => uniCodes.includes(uniCode))
    .reverse()
    .map(({ bill, num }) => ({
      billId: bill.id,
      billNo: bill.billno,
      billTypeId: bill.kind.type,
      billTypeName: set.say(bill.kind.name),
      isReturn: Number(num) < 0 ? '1' : '0',
      prodate: bill.prodate,
      dwName: nameOf(set, partners, bill.partnerId),
      invName: nameOf(set, shops, bill.shopId),
    }));
}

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
  answer(scanOps.billsOfUniCode, ({ uniCode }, { set }) => ({ dataList: billsOfUniCode(set, uniCode) })),
  // The sample business knows no QR codes but those that the client reads itself.
  answer(scanOps.qrCodeData, () => ({})),
];
