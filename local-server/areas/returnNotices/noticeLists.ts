/*
 * Builds the lists of return notices, by bill and by line, for providers and customers alike. Rows
 * by line are made from the rows by bill, so both show the same notices with the same state. The
 * answers then pass the rows to listOf with the rules for searching, ordering, summing and hiding
 * columns. Quantities that came back are read from the tracked lines, not stored on the notice.
 */
import {
  customerReturnNoticeOps,
  providerReturnNoticeOps,
  ReturnNoticeState,
} from '@client/contract/returnNotices';
import type { BillKind } from '../../book/Bill';
import { billNames, newestFirst, skuNames, styleFilters } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { providerReturnNoticeKind } from '../../book/kinds/providerReturnNotice';
import { listedBills } from '../../book/listedBills';
import { totalProgress, trackedLines } from '../../book/progress';
import { noticeState, returnBills } from '../../book/returnNotices';
import { answer, type Call } from '../../core/answer';
import { minus } from '../../core/numbers';
import { type Caller, hiddenFields, seesProviders } from '../../core/rights';
import { listOf, type Selection } from '../../core/selectRows';
import type { Wording } from '../../core/wording';

/**
 * Keyed by the whole enum, so a new state without a wording fails the type check. The list of
 * return orders uses these names too.
 */
export const stateNames: Record<ReturnNoticeState, Wording> = {
  [ReturnNoticeState.open]: ['待处理', 'Pending'],
  [ReturnNoticeState.completed]: ['已完成', 'Completed'],
  [ReturnNoticeState.voided]: ['已作废', 'Voided'],
};

/** The rows of a list by bill, of either kind. */
function noticeRows(call: Call, kind: BillKind) {
  const { set } = call;
  const book = bookOf(set);
  // Both lookups are made once for the whole list and then asked for each notice.
  const linesOf = trackedLines(book);
  const returnBillOf = returnBills(book);
  return listedBills(call, kind).map((notice) => {
    const names = billNames(set, notice);
    const returnBill = returnBillOf(notice);
    const flag = noticeState(notice, returnBill);
    const { delivered: backNum } = totalProgress(linesOf(notice));
    // styleNum counts distinct styles: lines of styles A, A and B give '2'. With 10 announced and
    // 4 brought back, diffNum is 6. The backBill fields stay undefined until there is a return
    // bill.
    return {
      id: notice.id,
      billNo: notice.billno,
      source: String(notice.extra['source'] ?? ''),
      prodate: notice.prodate,
      dwId: notice.partnerId,
      dwName: names.partner,
      seller: notice.staffId,
      sellerName: names.staff,
      shopId: notice.shopId,
      shopName: names.shop,
      invName: names.shop,
      styleNum: String(new Set(notice.lines.map(({ styleId }) => styleId)).size),
      totalNum: notice.totalNum,
      totalSum: notice.total,
      backNum,
      diffNum: minus(notice.totalNum, backNum),
      flag,
      flagName: set.say(stateNames[flag]),
      backBillId: returnBill?.id,
      backBillNo: returnBill?.billno,
      remark: notice.remark,
    };
  });
}

/** The rows of a list by line. */
function lineRows(call: Call, kind: BillKind) {
  const { set } = call;
  const book = bookOf(set);
  const linesOf = trackedLines(book);
  return noticeRows(call, kind).flatMap((notice) => {
    const lines = linesOf(book.get(notice.id));
    return lines.map((line, index) => {
      const { style, color, size } = skuNames(set, line);
      // Only the first line of a style counts it, so that adding up the column counts a style once
      // per notice. Lines of A, A and B carry '1', '0' and '1', which makes 2, as in the list by
      // bill.
      const isFirstOfStyle = lines.findIndex(({ styleId }) => styleId === line.styleId) === index;
      // Line values must come after the spread, since id, styleNum, backNum, diffNum and remark
      // exist on both levels. The notice's own id survives as noticeId. Its totalSum stays on each
      // line row, which is why the line lists hide that column as well.
      return {
        ...notice,
        id: line.id,
        noticeId: notice.id,
        styleId: style.id,
        styleCode: style.code,
        styleName: style.name,
        styleFileId: style.fileid,
        colorName: color,
        sizeName: size,
        styleNum: isFirstOfStyle ? '1' : '0',
        num: line.num,
        backNum: line.delivered,
        diffNum: minus(line.num, line.delivered),
        remark: line.remark,
      };
    });
  });
}

type NoticeRow = ReturnType<typeof noticeRows>[number];
type LineRow = ReturnType<typeof lineRows>[number];

/**
 * A voided notice stays in the list, but its quantities are kept out of the totals.
 */
const isSummed = ({ flag }: { flag: ReturnNoticeState }) => flag !== ReturnNoticeState.voided;

const byBill = {
  search: { dwName: ['dwName'], remark: ['remark'] },
  fields: { invId: 'shopId' },
  isSummed,
  order: newestFirst,
} satisfies Selection<NoticeRow>;

const byLine = {
  search: { styleCodeOrName: ['styleCode', 'styleName'], remark: ['remark'] },
  fields: { invId: 'shopId' },
  isSummed,
  // Here id belongs to the line, so the order goes by noticeId. Comparing numbers puts 10 ahead of
  // 9, which comparing text would not. Lines of one notice compare as equal.
  order: (a, b) => Number(b.noticeId) - Number(a.noticeId),
} satisfies Selection<LineRow>;

/**
 * Used for the provider lists only, because in the customer lists dwName holds a customer.
 */
const hiddenProvider = (caller: Caller) => (seesProviders(caller) ? [] : (['dwName'] as const));

/**
 * Provider lists hide totalSum from every caller, while customer lists leave that to the amounts
 * setting of the bill kind.
 */
export const noticeListAnswers = [
  answer(providerReturnNoticeOps.list, (params, call) =>
    listOf(noticeRows(call, providerReturnNoticeKind), params, {
      ...byBill,
      filters: { styleId: styleFilters(call.set).byId },
      sums: ['styleNum', 'totalNum', 'backNum', 'diffNum'],
      hidden: ['totalSum', ...hiddenProvider(call)],
    }),
  ),
  answer(providerReturnNoticeOps.lineList, (params, call) =>
    listOf(lineRows(call, providerReturnNoticeKind), params, {
      ...byLine,
      sums: ['styleNum', 'num', 'backNum', 'diffNum'],
      hidden: ['totalSum', ...hiddenProvider(call)],
    }),
  ),
  answer(customerReturnNoticeOps.list, (params, call) =>
    listOf(noticeRows(call, customerReturnNoticeKind), params, {
      ...byBill,
      sums: ['totalNum', 'backNum'],
      hidden: hiddenFields(call, { totalSum: customerReturnNoticeKind.amounts }),
    }),
  ),
  answer(customerReturnNoticeOps.lineList, (params, call) =>
    listOf(lineRows(call, customerReturnNoticeKind), params, {
      ...byLine,
      sums: ['num', 'backNum'],
      hidden: hiddenFields(call, { totalSum: customerReturnNoticeKind.amounts }),
    }),
  ),
];
