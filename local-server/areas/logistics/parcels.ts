/*
 * Lists the bills that are sent as parcels and keeps their packing status. The bills come from the
 * book, while statuses are separate records in packageRecords, tied to a bill by billId. The last
 * record of a bill counts as its present status, so the order of that table carries meaning.
 * parcelRows joins both sources for the lists of packages and goods; setStatus adds a record,
 * whereas updateRecords changes existing ones.
 */
import { logisticsOps } from '@client/contract/logistics';
import {
  type PackageRecord,
  type PackageRow,
  PackChangeType,
  packageTrackingOps,
  STATUS_REPEATED,
} from '@client/contract/packageTracking';
import type { Id } from '@client/contract/session';
import type { Bill } from '../../book/Bill';
import { billNames, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { sendingBills } from '../../book/picking/sendPicked';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { deliversSeparately } from '../../core/deliversSeparately';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { refuseUnlessSkipped } from '../../core/refuseUnlessSkipped';
import { requireRight } from '../../core/rights';
import { pageOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { packingVideoUrl } from '../../documents/packingVideo';
import { packageStatuses } from '../../seed/logistics';
import { staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { waybillOf } from './waybills';

/** The bills whose goods are sent as parcels. */
const parcelKind = (set: AccountSet) => (deliversSeparately(set) ? saleDeliveryKind : saleKind);

/**
 * One line with a positive number is enough: lines of -2 and 3 make a parcel, a single line of -2
 * does not.
 */
const isParcel = ({ lines }: Bill) => lines.some(({ num }) => Number(num) > 0);

/**
 * Parcels are found anew from the valid bills on each call, so a bill needs no packing record to
 * be listed.
 */
const parcelsOf = (set: AccountSet) => bookOf(set).validBills(parcelKind(set)).filter(isParcel);

/** The bill that a status is set for, also by the picking bill that it sent. */
function parcelOf(set: AccountSet, { billId, pickingBillId }: { billId?: Id; pickingBillId?: Id }): Bill {
  const book = bookOf(set);
  // A pickingBillId takes precedence, and billId is then ignored. Without it, the bill must be a
  // valid one of the kind that is sent as parcels.
  if (pickingBillId === undefined) return book.getValid(billId, parcelKind(set));
  // The picking bill itself has no status here. It leads to the bill that sent its goods, and if
  // there is none yet the request is refused.
  const sent = sendingBills(book)(book.getValid(pickingBillId, pickingBillKind));
  if (sent) return sent;
  throw new Refusal(['该拣货单还没有发货', 'The goods of this picking list have not been sent yet.']);
}

const NUM_SAMPLES = 12;

/** The last parcels have got as far as their age allows. Every fourth one was photographed. */
const packageRecords = defineTable<PackageRecord & { hasVideo?: boolean }>('packageRecords', (set) => {
  // The number of steps shrinks by one every three bills. With 12 bills, the first three get
  // ceil(12/3) = 4 statuses, the next three get 3, and the last three get ceil(1/3) = 1. If the
  // table has fewer statuses, its length is the limit.
  const statuses = set.table(packageStatuses).all();
  return parcelsOf(set)
    .slice(-NUM_SAMPLES)
    .flatMap((bill, age, { length }) =>
      statuses
        .slice(0, Math.min(statuses.length, Math.ceil((length - age) / 3)))
        .map(({ sid, name }, step, { length: steps }) => {
          // The bills at 0, 4 and 8 match, and only in their latest step, since steps is the
          // length of the shortened list.
          const isPhotographed = age % 4 === 0 && step === steps - 1;
          // The first line exists, because isParcel lets through only bills with at least one
          // positive line. Its style lends the picture for the photograph.
          const { style } = skuNames(set, bill.lines[0]!);
          return {
            id: `${bill.id}${step}`,
            billId: bill.id,
            packFlag: sid,
            packFlagName: name,
            setType: String(step % 2 ? PackChangeType.SCAN : PackChangeType.MANUAL),
            fileIds: isPhotographed ? style.fileid : '',
            remark: isPhotographed ? set.say(['放在前台', 'Left at the front desk']) : '',
            opName: billNames(set, bill).operator,
            optime: bill.createdAt,
            hasVideo: age === 0 && step === 1,
          };
        }),
    );
});

function parcelRows(call: Call): { row: PackageRow; bill: Bill }[] {
  const { set } = call;
  // A later entry with the same key replaces the earlier one, so the map ends with the last record
  // of each bill.
  const last = new Map(
    set
      .table(packageRecords)
      .all()
      .map((record) => [record.billId, record]),
  );
  // Bills outside the caller's data rights are dropped here, so the lists of packages and of goods
  // obey the same limit.
  return parcelsOf(set)
    .filter(isListedFor(call, parcelKind(set)))
    .map((bill) => {
      const { partner, shop } = billNames(set, bill);
      // A parcel without a record stays in the list, with empty texts for status and time.
      const { packFlag = '', packFlagName = '', optime = '' } = last.get(bill.id) ?? {};
      const row = {
        billid: bill.id,
        billno: bill.billno,
        prodate: bill.prodate,
        dwid: bill.partnerId,
        dwname: partner,
        phone: set.table(partners).find(bill.partnerId)?.phone ?? '',
        shopid: bill.shopId,
        shopname: shop,
        num: bill.totalNum,
        logis_billno: waybillOf(set, bill.id)?.number ?? '',
        packFlag,
        packFlagName,
        packTime: optime,
      };
      return { row, bill };
    });
}

/**
 * The ids are compared as numbers, so 10 comes before 9; as texts they would be the other way
 * round.
 */
const newestBillFirst = (a: PackageRow, b: PackageRow) => Number(b.billid) - Number(a.billid);

/**
 * Shared by the lists of packages and goods, whose rows both carry billid.
 */
const selection = { fields: { id: 'billid' }, order: newestBillFirst } as const;

/** By default a warning. The company's parameter with the name of the message makes it an error. */
function refuseRepeat(set: AccountSet, name: string, skipMsgIds?: string) {
  const reason: Wording = [`包裹已是“${name}”状态`, `The status is already “${name}”`];
  // The parameter is tested first, so skipMsgIds cannot get past the error.
  if (set.param(STATUS_REPEATED) === '1') throw new Refusal(reason, -1, { msgId: STATUS_REPEATED });
  // When this returns without a refusal, setStatus goes on and adds another record with the same
  // status.
  refuseUnlessSkipped(skipMsgIds, 'wms_pack_flag_repeat', reason);
}

/**
 * The records answer turns the table round before paging, so the latest records come on the first
 * page. It takes hasVideo out of the row and gives a video url to the flagged records alone.
 */
export const parcelAnswers = [
  answer(packageTrackingOps.packages, (params, call) =>
    pageOf(
      parcelRows(call).map(({ row }) => row),
      params,
      { ...selection, search: { search: ['billno', 'dwname', 'phone', 'logis_billno'] } },
    ),
  ),
  answer(packageTrackingOps.goods, (params, call) =>
    pageOf(
      parcelRows(call).flatMap(({ row, bill }) =>
        bill.lines
          .filter(({ num }) => Number(num) > 0)
          .map((line) => {
            const { style, color, size } = skuNames(call.set, line);
            const { id: styleid, code, name, fileid } = style;
            const goods = { styleid, mat_code: code, mat_name: name, mat_color: color, mat_size: size };
            // The later fields win over the row of the bill: num becomes that of the line. A bill
            // with lines of 3 and 2 gives two rows with 3 and 2, each repeating the bill's other
            // fields.
            return { ...row, ...goods, fileid, num: line.num };
          }),
      ),
      params,
      {
        ...selection,
        search: { search: ['billno', 'dwname', 'phone', 'logis_billno', 'mat_code', 'mat_name'] },
      },
    ),
  ),
  answer(packageTrackingOps.records, (params, { set, service, origin }) =>
    pageOf(
      set
        .table(packageRecords)
        .all()
        .reverse()
        .map(({ hasVideo, ...record }) => ({
          ...record,
          ...(hasVideo && { vedioUrl: packingVideoUrl(service, origin) }),
        })),
      params,
    ),
  ),
  answer(packageTrackingOps.statuses, (_, { set }) => ({
    data: {
      dataList: set
        .table(packageStatuses)
        .all()
        .filter(({ delflag }) => delflag === '0'),
    },
  })),
  answer(packageTrackingOps.updateRecords, ({ packFlowIds, packFlag }, call) => {
    requireRight(call);
    // The status is looked up once before the loop, so if that throws, no record has been changed.
    const { sid, name } = call.set.table(packageStatuses).get(packFlag);
    for (const id of packFlowIds.split(',')) {
      // The change names just the status and its name, not the time or the operator of the record.
      call.set.table(packageRecords).change(id, { packFlag: sid, packFlagName: name });
    }
    return {};
  }),
  answer(packageTrackingOps.setStatus, ({ skipMsgIds, ...change }, call) => {
    requireRight(call);
    const { set, session } = call;
    // From here on the bill's own id is used, also when the request named a picking bill.
    const { id: billId } = parcelOf(set, change);
    const status = set.table(packageStatuses).get(change.packFlag);
    const records = set.table(packageRecords);
    const last = records.all().findLast((record) => record.billId === billId);
    // Only the last status is compared, so going from A to B and back to A passes, while A after A
    // is a repeat.
    if (last?.packFlag === status.sid) refuseRepeat(set, status.name, skipMsgIds);
    // Adding a record keeps the earlier ones as history and makes this one the present status.
    // Details that were not sent become empty texts, and a missing setType becomes NO_SETTING.
    const { id: packFlowIds } = records.add({
      billId,
      packFlag: status.sid,
      packFlagName: status.name,
      setType: String(change.setType ?? PackChangeType.NO_SETTING),
      fileIds: change.fileIds ?? '',
      remark: change.remark ?? '',
      opName: nameOf(set, staff, session.login.staffId),
      optime: timeText(Date.now()),
    });
    return { data: { billId, packFlowIds } };
  }),
  answer(logisticsOps.addressOfPlace, (_, { set }) => ({
    data: {
      result: {
        formatted_address: set.say(['浙江省杭州市上城区九环路1号', '1 Jiuhuan Road, Shangcheng, Hangzhou']),
      },
    },
  })),
];
