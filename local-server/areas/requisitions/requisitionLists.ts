/*
 * Lists requisitions in two forms, one row per bill and one row per line, both drawn from the same
 * listed bills and the progress tracked on their lines. A bill's row adds up the progress of its
 * lines and takes its state from the totals, while a line's row takes it from that line alone, and
 * the two use different sets of states. The rows are built in full before listOf searches, sorts
 * and adds them up, so they must carry each field that it is told to use.
 */
import {
  type RequisitionLineRow,
  RequisitionProgress,
  type RequisitionRow,
  requireGoodsOps,
} from '@client/contract/requisitions';
import type { Bill } from '../../book/Bill';
import { billNames, flagOf, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { requisitionKind } from '../../book/kinds/requisition';
import { lineRow } from '../../book/lineRows';
import { listedBills } from '../../book/listedBills';
import { type Progress, totalProgress, trackedLines } from '../../book/progress';
import { stockPlaceName } from '../../book/stockPlaces';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { listOf } from '../../core/selectRows';
import type { Wording } from '../../core/wording';
import { askedShopId } from './requisitions';

const progressNames: Record<RequisitionProgress, Wording> = {
  [RequisitionProgress.none]: ['未发货', 'Not delivered'],
  [RequisitionProgress.partial]: ['部分发货', 'Partly delivered'],
  [RequisitionProgress.complete]: ['全部发货', 'Delivered'],
};

/**
 * A bill has no state of its own for being ended. If 6 of 10 pieces were sent and 4 terminated,
 * nothing is open, yet the result is partial because the 4 never went out.
 */
function sentProgress({ delivered, open, terminated }: Progress): RequisitionProgress {
  // Quantities are strings, so these tests rely on zero being written as '0'. A requisition that
  // was ended before anything was sent also stops here.
  if (delivered === '0') return RequisitionProgress.none;
  const isWhole = open === '0' && terminated === '0';
  return isWhole ? RequisitionProgress.complete : RequisitionProgress.partial;
}

/**
 * The line list sorts its flag column by flagid, so these numbers also set the order of the
 * states, from not delivered to ended.
 */
const lineStates = {
  none: { flagid: '10', name: ['未发货', 'Not delivered'] },
  partial: { flagid: '15', name: ['部分发货', 'Partly delivered'] },
  complete: { flagid: '20', name: ['已完成', 'Completed'] },
  ended: { flagid: '50', name: ['已终止', 'Ended'] },
} as const satisfies Record<string, { flagid: string; name: Wording }>;

function lineState({ delivered, open, terminated }: Progress) {
  // Ending is tested first and outranks delivery: a line with 6 of 10 pieces sent and 4 terminated
  // is ended, where sentProgress would call the same numbers partly delivered.
  if (terminated !== '0') return lineStates.ended;
  if (delivered === '0') return lineStates.none;
  return open === '0' ? lineStates.complete : lineStates.partial;
}

/** What the rows are filtered by. */
const places = (bill: Bill) => ({ invid: bill.shopId, targetinvid: askedShopId(bill) });

/**
 * A request goes from the bill's shop to the place that is asked, which is the opposite way to the
 * goods.
 */
const placeNames = (set: AccountSet, bill: Bill) => ({
  from: billNames(set, bill).shop,
  to: stockPlaceName(set, askedShopId(bill)),
});

function billRows(call: Call): RequisitionRow[] {
  const { set } = call;
  // The lookup is made once for the whole list and then used for each bill.
  const linesOf = trackedLines(bookOf(set));
  return listedBills(call, requisitionKind).map((bill) => {
    // These totals feed several fields. flag turns to '2' as soon as nothing is open, whether the
    // pieces were sent or terminated, and deliveryflag has the wording for ended once anything was
    // terminated.
    const progress = totalProgress(linesOf(bill));
    const sendFlag = sentProgress(progress);
    const names = placeNames(set, bill);
    return {
      ...places(bill),
      deliver: bill.staffId,
      id: bill.id,
      billno: bill.billno,
      printflag: flagOf(bill.marks.printCount),
      printCount: String(bill.marks.printCount),
      deliveryflag: progress.terminated === '0' ? '' : set.say(lineStates.ended.name),
      flag: progress.open === '0' ? '2' : '1',
      invalidflag: bill.state,
      sendFlag,
      sendFlagName: set.say(progressNames[sendFlag]),
      // The service has no purchases for requisitions.
      orderFlag: RequisitionProgress.none,
      orderFlagName: set.say(['未订货', 'Not ordered']),
      selvoFlag: String(bill.extra['selvoFlag'] ?? '0'),
      invName: names.from,
      targetinvName: names.to,
      totalnum: bill.totalNum,
      totalSendnum: progress.delivered,
      totalOrdernum: '0',
      totalDiffNum: progress.open,
      prodate: bill.prodate,
      optime: bill.createdAt,
      staffName: billNames(set, bill).staff,
      rem: bill.remark,
    };
  });
}

function lineRows(call: Call): RequisitionLineRow[] {
  const { set } = call;
  const linesOf = trackedLines(bookOf(set));
  return listedBills(call, requisitionKind).flatMap((bill) => {
    const names = placeNames(set, bill);
    return linesOf(bill).map((line) => {
      // lineRow finds the names of the style, colour and size. They are handed on under the names
      // of this list, such as mat_code as stylecode.
      const row = lineRow(set, { ...line, bill });
      const { flagid, name } = lineState(line);
      return {
        ...places(bill),
        invalidflag: bill.state,
        colorid: row.colorid,
        sizeid: row.sizeid,
        billno: bill.billno,
        stylecode: row.mat_code,
        stylename: row.mat_name,
        propdresStyleid: row.styleid,
        fileid: row.fileid,
        colorname: row.mat_color,
        sizename: row.mat_size,
        invname: names.from,
        targetinvname: names.to,
        num: line.num,
        sendnum: line.delivered,
        ordernum: '0',
        diffnum: line.open,
        flagid,
        flag: set.say(name),
        prodate: bill.prodate,
        optime: bill.createdAt,
        opstaffname: billNames(set, bill).operator,
        rem: row.rem,
      };
    });
  });
}

/**
 * Both lists can share this because both kinds of row have billno and rem, though rem comes from
 * the bill in one and from lineRow in the other.
 */
const search = { billno: ['billno'], rem: ['rem'] } as const;

export const requisitionListAnswers = [
  answer(requireGoodsOps.list, (params, call) =>
    listOf(billRows(call), params, {
      search,
      // The names by which columns of the table sort.
      fields: { billNo: 'billno', invname: 'invName', date: 'prodate', opTime: 'optime' },
      sums: ['totalnum', 'totalSendnum', 'totalOrdernum', 'totalDiffNum'],
      order: newestFirst,
    }),
  ),
  answer(requireGoodsOps.lineList, (params, call) =>
    listOf(lineRows(call), params, {
      search,
      fields: { propdresColorid: 'colorid', propdresSizeid: 'sizeid', flag: 'flagid' },
      sums: ['num', 'sendnum', 'ordernum', 'diffnum'],
      // Bill numbers are compared as text, highest first. Lines of the same bill compare as equal.
      order: (a, b) => b.billno.localeCompare(a.billno),
    }),
  ),
];
