/*
 * Answers the list, load and save requests for sample lendings. A list row joins stored bill data
 * with the returned and outstanding quantities that lentLines and lentFigures draw from the book,
 * so its status is derived on each request. A loaded record is the general bill record with some
 * fields of this form laid over it. Saving is left to saveBill, which gets the bill kind, the
 * rights and a completing step from here.
 */
import { permissionMap } from '@client/contract/permissions';
import {
  LendingStatus,
  type SampleLendingRecord,
  type SampleLendingRow,
  sampleLendingOps,
} from '@client/contract/sampleLendings';
import type { Bill } from '../../book/Bill';
import { billNames, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { saveBill, withStoredSources } from '../../book/forms/saveBill';
import { sampleLendingKind } from '../../book/kinds/sampleLending';
import { listedBills } from '../../book/listedBills';
import { stockPlaceName } from '../../book/stockPlaces';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { hiddenFields } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { lentFigures, lentLines } from './lentLines';

const rights = permissionMap.sampleLending;

/**
 * The figures are strings and are compared with '0' as text. With backNum '0' the answer is none
 * whatever restNum says; '2' back and '3' left is partial, '5' back and '0' left is complete.
 */
function statusOf({ backNum, restNum }: Pick<SampleLendingRow, 'backNum' | 'restNum'>): LendingStatus {
  if (backNum === '0') return LendingStatus.none;
  return restNum === '0' ? LendingStatus.complete : LendingStatus.partial;
}

function lendingRows(call: Call): SampleLendingRow[] {
  // The book is handed over once, and the function that comes back serves every bill of the list.
  const linesOf = lentLines(bookOf(call.set));
  return listedBills(call, sampleLendingKind).map((bill) => {
    const names = billNames(call.set, bill);
    const figures = lentFigures(linesOf(bill));
    return {
      ...figures,
      id: bill.id,
      billNo: bill.billno,
      dwid: bill.partnerId,
      dwxxName: names.partner,
      shopid: bill.shopId,
      shopName: names.shop,
      staffName: names.staff,
      invalidflag: bill.state,
      status: statusOf(figures),
      styleNum: String(new Set(bill.lines.map(({ styleId }) => styleId)).size),
      totalSum: bill.total,
      proDate: bill.prodate,
      remark: bill.remark,
    };
  });
}

/**
 * The fields after the spread win over fields of the same name in the general record.
 */
function lendingRecord(call: Call, bill: Bill): SampleLendingRecord {
  const names = billNames(call.set, bill);
  return {
    ...billRecord(call, bill),
    finpay_balance: '0',
    invid: bill.stockShopId,
    show_invid: stockPlaceName(call.set, bill.stockShopId),
    dwid: bill.partnerId,
    show_dwid: names.partner,
    deliver: bill.staffId,
    show_deliver: names.staff,
  };
}

export const sampleLendingAnswers = [
  answer(sampleLendingOps.list, (params, call) =>
    listOf(lendingRows(call), params, {
      search: { search: ['billNo', 'dwxxName'] },
      fields: { prodate: 'proDate' },
      ignores: ['returnDresCountFlag'],
      sums: ['totalNum', 'backNum', 'restNum', 'styleNum'],
      // Rows whose bill has another state than '0' add nothing to the four sums.
      isSummed: ({ invalidflag }) => invalidflag === '0',
      hidden: hiddenFields(call, { totalSum: sampleLendingKind.amounts }),
      order: newestFirst,
    }),
  ),
  answer(sampleLendingOps.load, ({ jsonparam }, call) =>
    lendingRecord(call, bookOf(call.set).get(jsonparam.pk, sampleLendingKind)),
  ),
  answer(sampleLendingOps.save, ({ jsonparam: body }, call) =>
    saveBill(call, body, {
      kind: sampleLendingKind,
      rights: { add: rights.add, edit: rights.edit, pending: rights.add },
      partnerId: body.dwid,
      staffId: body.deliver,
      complete(lines, stored) {
        // Number turns '' and '0' into 0 and a missing id into NaN, so all three are refused here.
        if (!Number(body.dwid)) throw new Refusal(['请选择客户', 'Choose a customer.']);
        // Checked after the customer, so a body that lacks both is told about the customer first.
        if (!lines.length) throw new Refusal(['请添加商品', 'Add goods.']);
        return { lines: withStoredSources(lines, stored), payments: [] };
      },
    }),
  ),
];
