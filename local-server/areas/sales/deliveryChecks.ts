/*
 * Lists the bills whose goods are to be checked before customers get them, opens one for counting
 * and saves the count. The same functions serve sales bills and separate deliveries; the bill kind
 * given at registration decides which bills an operation can reach.
 */
import { type CheckedDelivery, type CheckGoodsRow, checkGoodsOps } from '@client/contract/checkGoods';
import type { Bill, BillKind } from '../../book/Bill';
import { openAmounts } from '../../book/balances';
import { billNames, flagOf, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { checkFields, saveCheck } from '../../book/forms/checkedBill';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { listedBills } from '../../book/listedBills';
import { answer, type Call } from '../../core/answer';
import { sumOf } from '../../core/numbers';
import { listOf } from '../../core/selectRows';

/**
 * Takes the call first, so that the open amounts are looked up once for a list and not again for
 * each bill.
 */
const rowOf = (call: Call) => {
  const { set } = call;
  const openAmount = openAmounts(bookOf(set));
  return (bill: Bill): CheckGoodsRow => {
    const names = billNames(set, bill);
    // Without a saved check `checked` is undefined: the row then has an empty checker and time,
    // and its counted quantity is the sum of no numbers.
    const { checked, isShipped } = bill.marks;
    // A delivery charges nothing itself.
    const charged = bill.kind === saleDeliveryKind ? bill.sourceId : bill.id;
    // A negative open amount means that the customer still has to pay. A bill of 58 with 58 paid
    // is at 0 and gets the flag, one with 50 paid does not.
    return {
      id: bill.id,
      billno: bill.billno,
      prodate: bill.prodate,
      dwxx_name: names.partner,
      shopid: bill.shopId,
      shop_name: names.shop,
      opid: bill.operatorId,
      opstaff_name: names.operator,
      flag: flagOf(Number(openAmount(charged)) >= 0),
      shipFlag: flagOf(isShipped),
      invdisflag: flagOf(Boolean(checked)),
      optime: bill.createdAt,
      invdisopid: checked?.staffId ?? '',
      invdisoptime: checked?.time ?? '',
      invalidflag: bill.state,
      outnum: bill.totalNum,
      recvNum: sumOf(Object.values(checked?.nums ?? {})),
    };
  };
};

/**
 * Bills without lines are dropped because there is nothing to count on them. The rows are built
 * before the selection, which searches and sums by their field names.
 */
const listed = (kind: BillKind) => (params: object, call: Call) =>
  listOf(
    listedBills(call, kind)
      .filter(({ lines }) => lines.length)
      .map(rowOf(call)),
    params,
    {
      search: { billNoOrDwName: ['billno', 'dwxx_name'] },
      fields: { totalnum: 'outnum' },
      ignores: ['type', 'searchSpecialSum', 'returnDresCountFlag'],
      sums: ['outnum', 'recvNum'],
      order: newestFirst,
    },
  );

function loadDelivery(call: Call, pk: string, kind: BillKind): CheckedDelivery {
  // The lookup takes the kind along with the id, so each operation asks for bills of its own kind.
  const bill = bookOf(call.set).getValid(pk, kind);
  const record = billRecord(call, bill);
  // Later spreads win: the check fields replace fields of the same name in the plain record, and
  // the partner is set last.
  return {
    ...record,
    ...checkFields(bill, record),
    dwid: bill.partnerId,
    show_dwid: billNames(call.set, bill).partner,
  };
}

/** Checks of what customers get: of sales bills, or of deliveries where those are bills of their own. */
export const deliveryCheckAnswers = [
  answer(checkGoodsOps.orderModeList, listed(saleKind)),
  answer(checkGoodsOps.oweModeList, listed(saleDeliveryKind)),
  answer(checkGoodsOps.orderModeDelivery, ({ jsonparam: { pk } }, call) => loadDelivery(call, pk, saleKind)),
  answer(checkGoodsOps.oweModeDelivery, ({ jsonparam: { pk } }, call) =>
    loadDelivery(call, pk, saleDeliveryKind),
  ),
  answer(checkGoodsOps.saveOrderMode, ({ jsonparam }, call) => saveCheck(call, jsonparam, saleKind)),
  answer(checkGoodsOps.saveOweMode, ({ jsonparam }, call) => saveCheck(call, jsonparam, saleDeliveryKind)),
];
