/*
 * Loads, saves and lists stock counts. A count only records quantities and doesn't change the
 * stock until a handling is posted for it, so both the record and the rows tell whether there is
 * one. Saving translates the count's field names into those of the common bill form and leaves the
 * rest to `saveBill`, which gets the rules for counts as callbacks. A handled count can't be
 * edited, and the user may be asked about goods that moved during the count.
 */
import {
  inventoryOps,
  type StockTakeBody,
  type StockTakeRecord,
  type StockTakeRow,
} from '@client/contract/inventory';
import { permissionMap } from '@client/contract/permissions';
import type { Bill } from '../../book/Bill';
import { billNames, flagOf, newestFirst, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { billRecord } from '../../book/forms/billRecord';
import { saveBill } from '../../book/forms/saveBill';
import { handlingsByCount } from '../../book/handleCounts';
import { stockTakeKind } from '../../book/kinds/stockTake';
import { listedBills } from '../../book/listedBills';
import { answer, type Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { listOf } from '../../core/selectRows';
import { countRight } from './countRight';
import { warnOfMovedGoods } from './warnOfMovedGoods';

/**
 * Looks the count up in a cached index of handlings by count id, so a long list needn't search the
 * handlings for each row. Gives undefined for a count that is still open.
 */
const handlingOf = ({ set }: Pick<Call, 'set'>, { id }: Bill) => bookOf(set).cached(handlingsByCount).get(id);

function stockTakeRecord(call: Call, bill: Bill): StockTakeRecord {
  const names = billNames(call.set, bill);
  // Built on the common form record, whose line fields have longer names. They are mapped back
  // here, the reverse of what `saveStockTake` does, so a loaded count can be sent again.
  const { pk, billno, version, optime, rem, totalnum, details } = billRecord(call, bill);
  return {
    pk,
    billno,
    version,
    invid: bill.shopId,
    show_invid: names.shop,
    optime,
    show_deliver: names.staff,
    rem,
    totalnum,
    handleflag: flagOf(Boolean(handlingOf(call, bill))),
    details: details.map((line) => ({
      styleid: line.mat_propdres_styleid,
      show_styleid: `${line.mat_propdres_style_name},${line.show_mat_propdres_styleid}`,
      colorid: line.mat_propdres_colorid,
      show_colorid: line.show_mat_propdres_colorid,
      sizeid: line.mat_propdres_sizeid,
      show_sizeid: line.show_mat_propdres_sizeid,
      fileid: line.mat_propdres_style_fileid,
      fileidSigned: line.mat_propdres_style_fileidSigned,
      unit: line.mat_propdres_style_unit,
      unitId: line.unitId,
      unitName: line.unitName,
      conversionNum: line.conversionNum,
      num: line.num,
      rowid: line.rowid,
      rem: line.rem,
      uniCodes: line.uniCodes,
    })),
  };
}

function stockTakeRow(call: Call, bill: Bill): StockTakeRow {
  const names = billNames(call.set, bill);
  // One lookup serves both the flag and the bill number. An open count gets an empty number.
  const handling = handlingOf(call, bill);
  return {
    id: bill.id,
    version: String(bill.version),
    billno: bill.billno,
    prodate: bill.prodate,
    optime: bill.createdAt,
    invid: bill.shopId,
    invname: names.shop,
    opid: bill.staffId,
    opname: names.staff,
    totalnum: bill.totalNum,
    rem: bill.remark,
    handleflag: flagOf(Boolean(handling)),
    handlebillno: handling?.billno ?? '',
  };
}

function saveStockTake(call: Call, sent: StockTakeBody) {
  // `openSeconds` is meant only for the question about moved goods, so it is kept out of the bill.
  // The untouched `sent` still carries it to `warnOfMovedGoods` below.
  const { openSeconds: _, ...body } = sent;
  const details = body.details.map(({ styleid, colorid, sizeid, ...line }) => ({
    ...line,
    mat_propdres_styleid: styleid,
    mat_propdres_colorid: colorid,
    mat_propdres_sizeid: sizeid,
  }));
  // A new count needs the right to edit, too, as on the client.
  const edit = countRight(call, permissionMap.inventory.edit);
  return saveBill(
    call,
    { ...body, remark: body.rem, details },
    {
      kind: stockTakeKind,
      rights: { add: edit, pending: edit },
      partnerId: undefined,
      staffId: undefined,
      shopId: body.invid,
      // Changing the quantities after their differences were booked would leave count and stock at
      // odds. The handling has to be taken back first, which opens the count again.
      refuseEdit(stored) {
        if (!handlingOf(call, stored)) return;
        throw new Refusal([
          '该盘点单已更新库存，不能修改',
          'The stock has been updated from this count. It can no longer change.',
        ]);
      },
      complete(lines, stored) {
        // Zero is allowed and has a meaning: the goods were looked for and none were found, so a
        // handling books the whole stock as missing.
        if (lines.some(({ num }) => Number(num) < 0)) {
          throw new Refusal(['盘点数量不能为负数', 'A counted quantity cannot be negative.']);
        }
        // Comes after the check for negative quantities, so the user isn't asked to confirm
        // figures that would be refused anyway. For a new count `stored` is undefined, and every
        // quantity counts as newly entered.
        warnOfMovedGoods(call, sent, lines, stored);
        return {};
      },
    },
  );
}

export const stockTakeAnswers = [
  answer(inventoryOps.loadStockTake, ({ jsonparam }, call) =>
    stockTakeRecord(call, bookOf(call.set).get(jsonparam.pk, stockTakeKind)),
  ),
  answer(inventoryOps.saveStockTake, ({ jsonparam }, call) => saveStockTake(call, jsonparam)),
  answer(inventoryOps.stockTakes, (params, call) =>
    listOf(
      listedBills(call, stockTakeKind).map((bill) => stockTakeRow(call, bill)),
      params,
      {
        search: { billno: ['billno'], rem: ['rem'] },
        filters: { styleid: styleFilters(call.set).byId },
        sums: ['totalnum'],
        order: newestFirst,
      },
    ),
  ),
];
