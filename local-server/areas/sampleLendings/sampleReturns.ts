/*
 * Lists the lendings that still have goods out, registers what came back, and shows the history of
 * both. The outstanding quantities come from lentLines and lentFigures, as in the lending list,
 * and are reduced by posting return bills, not by editing the lending. A registration is checked
 * completely before its first bill is posted. Each return keeps the id of its lending as sourceId,
 * and the history uses that to lead from a return to the lending it belongs to.
 */
import { permissionMap } from '@client/contract/permissions';
import {
  type LendingRecordRow,
  type LentBill,
  type ReturnedSamples,
  sampleLendingOps,
} from '@client/contract/sampleLendings';
import type { Bill } from '../../book/Bill';
import type { PostedLine } from '../../book/Book';
import { billNames, flagOf, newestFirst, skuNames, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { readFigure } from '../../book/forms/readLines';
import { authorOf } from '../../book/journal';
import { sampleLendingKind } from '../../book/kinds/sampleLending';
import { sampleReturnKind } from '../../book/kinds/sampleReturn';
import { openLine } from '../../book/openLine';
import { followingLine, type TrackedLine } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import { answer, type Call } from '../../core/answer';
import { magnitude } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { lentFigures, lentLines } from './lentLines';

/**
 * Expects lines of one style and at least one of them, because the style's name, number and
 * picture are taken from the first line alone. The quantities cover all the lines, and each entry
 * of skus repeats them for its single line.
 */
function lentStyle({ set, origin }: Call, lines: readonly [TrackedLine, ...TrackedLine[]]) {
  const { style } = skuNames(set, lines[0]);
  return {
    ...lentFigures(lines),
    styleFileId: style.fileid,
    styleFileUrl: firstPictureUrl(origin, style.fileid),
    styleName: style.name,
    styleCode: style.code,
    skus: lines.map((line) => {
      const { color, size } = skuNames(set, line);
      const { id: detId, styleId: matId, remark } = line;
      return { ...lentFigures([line]), detId, matId, color, size, remark };
    }),
  };
}

/**
 * Gives the quantities at three levels: for the bill, for each of its styles and for each line.
 * All three come from lentFigures over the same lines, so they agree with each other.
 */
function lentBills(call: Call): (LentBill & { id: string })[] {
  const { set } = call;
  const linesOf = lentLines(bookOf(set));
  return bookOf(set)
    .validBills(sampleLendingKind)
    .filter(isListedFor(call, sampleLendingKind))
    .flatMap((bill) => {
      const lines = linesOf(bill);
      const figures = lentFigures(lines);
      // An empty array makes flatMap drop the bill, so a lending with nothing left to return is
      // not offered.
      if (figures.restNum === '0') return [];
      const names = billNames(set, bill);
      // Used for grouping only: with no fields to sum, just the rows of each group matter.
      const styles = sumGroups(lines, { by: ({ styleId }) => styleId, sum: [] });
      return {
        ...figures,
        id: bill.id,
        billId: bill.id,
        billNo: bill.billno,
        dwId: bill.partnerId,
        dwName: names.partner,
        shopId: bill.shopId,
        shopName: names.shop,
        staffId: bill.staffId,
        staffName: names.staff,
        proDate: bill.prodate,
        createoptime: bill.createdAt,
        rentalScheduledDate: String(bill.extra['rentalScheduledDate'] ?? ''),
        spus: [...styles.values()].map(({ rows }) => lentStyle(call, rows)),
      };
    });
}

/** Posts one return for each lending, once all quantities have been checked. */
function registerReturns(call: Call, { hashkey, bills }: ReturnedSamples) {
  requireRight(call, permissionMap.sampleLending.register);
  const book = bookOf(call.set);
  // Comes before any other work on the request, so a second submission with the same hashkey can't
  // post the returns again.
  book.refuseRepeat(hashkey);
  // The request names lines and not their bills, so this leads from each line id back to its
  // lending. Ids are strings here, which is why detId is converted before the lookup.
  const lendingOf = new Map(
    book.bills(sampleLendingKind).flatMap((bill) => bill.lines.map(({ id }) => [id, bill] as const)),
  );
  // Nothing is posted in this step. If one line fails, the whole request ends while the book is
  // still unchanged.
  const returned = bills
    .flatMap(({ details }) => details)
    .map(({ detId, num }) => {
      const lending = lendingOf.get(String(detId));
      if (!lending) throw new Refusal(['借样明细不存在', 'There is no such lent line.']);
      // Checks the quantity against the lending line before followingLine builds the return line
      // that points back to it.
      const line = openLine(call.set, lending, String(detId), readFigure(num));
      return { lending, line: followingLine(lending, line, readFigure(num)) };
    });
  if (!returned.length) throw new Refusal(['请选择归还的商品', 'Choose the goods that came back.']);
  if (new Set(returned.map(({ line }) => line.source?.lineId)).size < returned.length) {
    throw new Refusal(['同一明细不能重复归还', 'A line is named twice.']);
  }
  // Lines from several bills of the request that belong to one lending end up in one return.
  const byLending = sumGroups(returned, { by: ({ lending }) => lending.id, sum: [] });
  // Only the first return carries the hashkey, so a request for three lendings stores it once.
  const posted = [...byLending.values()].map(({ rows }, index) => {
    const { id: sourceId, shopId, stockShopId, partnerId } = rows[0].lending;
    return book.post(
      sampleReturnKind,
      { shopId, stockShopId, partnerId, sourceId, lines: rows.map(({ line }) => line) },
      { ...authorOf(call), ...(index === 0 && { hashkey }) },
    );
  });
  // Several returns are answered as one string: ids 4 and 5 give '4,5'.
  return { pk: posted.map(({ id }) => id).join() };
}

/**
 * Serves lines of lendings and of returns. A bill without a sourceId counts as the lending itself.
 * A negative quantity on a lending is also marked as coming back: '-2' gets the flag and is shown
 * without its sign.
 */
function recordRow(set: AccountSet, line: PostedLine & { bill: Bill }): LendingRecordRow {
  const { style, color, size } = skuNames(set, line);
  return {
    id: line.id,
    billNo: line.bill.billno,
    lendingId: line.bill.sourceId || line.billId,
    backFlag: flagOf(line.bill.kind === sampleReturnKind || Number(line.num) < 0),
    dwName: billNames(set, line.bill).partner,
    styleCode: style.code,
    styleName: style.name,
    styleFileId: style.fileid,
    color,
    size,
    num: magnitude(line.num),
    proDate: line.prodate,
    optime: line.time,
  };
}

export const sampleReturnAnswers = [
  answer(sampleLendingOps.openBills, (params, call) =>
    pageOf(lentBills(call), params, {
      search: { search: ['billNo', 'dwName'] },
      fields: { billIds: 'billId' },
      filters: { styleIds: styleFilters(call.set).byId },
      order: newestFirst,
    }),
  ),
  answer(sampleLendingOps.register, ({ jsonParam }, call) => registerReturns(call, jsonParam)),
  answer(sampleLendingOps.records, (params, call) =>
    pageOf(
      bookOf(call.set)
        .lines(sampleLendingKind, sampleReturnKind)
        .filter(isListedFor(call, sampleLendingKind))
        .map((line) => recordRow(call.set, line)),
      params,
      { fields: { prodate: 'proDate' }, sums: ['num'], order: newestFirst },
    ),
  ),
];
