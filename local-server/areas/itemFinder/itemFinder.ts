/*
 * Ties light tags to picking lists and finds the parcels that carry them. Each bind or unbind
 * appends a row to `tagBindings`, and `boundParcels` rebuilds the present parcels from those rows,
 * so nearly all the answers start there. A parcel gathers the numbers of its picking lists,
 * orders, deliveries and waybills, and scans or typed keywords are tested against these through
 * `matchFields`. Searches that settle on parcels leave a row in `finderScans`, which the audit
 * later compares with the time of the binding.
 */
import {
  BindingStatus,
  type FinderAnswer,
  type FinderCandidate,
  type FoundParcel,
  itemFinderOps,
  type MatchType,
  TAG_IN_USE,
} from '@client/contract/itemFinder';
import type { Bill } from '../../book/Bill';
import { bookOf } from '../../book/bookOf';
import { pickingBillKind } from '../../book/kinds/pickingBill';
import { sendingBills } from '../../book/picking/sendPicked';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { containsText, pageOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { dayText, timeText } from '../../core/times';
import { staff } from '../../seed/organisation';
import { waybillOf } from '../logistics/waybills';
import { ownerOf } from '../picking/pickingRows';
import { finderScans, type TagBinding, tagBindings } from './finderTables';
import { TAG_CODES } from './lightTagServer';

/** A parcel: what it can be found by, and its tag. */
interface Parcel {
  billIds: string[];
  tagCode: string;
  pickingBillNos: string[];
  clientNames: string[];
  orderNos: string[];
  expressNos: string[];
  shippingBillNos: string[];
  remark: string;
  binding: TagBinding;
}

/**
 * Each way to find a parcel, with the texts that it compares. The Record type makes the compiler
 * ask for an entry here when a `MatchType` is added, and `matchTypes` then includes it in scans
 * and keyword searches alike.
 */
const matchFields: Record<MatchType, (parcel: Parcel) => string[]> = {
  TAG_CODE: ({ tagCode }) => [tagCode],
  PICKING_BILL_NO: ({ pickingBillNos }) => pickingBillNos,
  EXPRESS_NO: ({ expressNos }) => expressNos,
  ORDER_NO: ({ orderNos }) => orderNos,
  SHIPPING_BILL_NO: ({ shippingBillNos }) => shippingBillNos,
};
const matchTypes = Object.keys(matchFields) as MatchType[];

/**
 * Drops undefined and empty texts as well as repeats, so a missing waybill or order leaves no gap
 * in a joined text.
 */
const distinct = (texts: (string | undefined)[]) => [...new Set(texts.filter((text) => text) as string[])];

/**
 * Rebuilds the parcels from the log of bindings on each call. Nothing is kept between calls, so a
 * row added by `record` counts from the next call on.
 */
function boundParcels(set: AccountSet): Parcel[] {
  const book = bookOf(set);
  const sentWith = sendingBills(book);
  // Later rows replace earlier ones with the same tag, so the last row decides. With T0001 bound,
  // unbound and bound again, the third row remains; the filter on `isBound` must come after this
  // step, or an old binding would outlive its unbinding.
  const last = new Map(
    set
      .table(tagBindings)
      .all()
      .map((binding) => [binding.tagCode, binding]),
  );
  return [...last.values()]
    .filter(({ isBound }) => isBound)
    .map((binding) => {
      // `bills` and `deliveries` keep the order of `billIds`. A picking list that has not been
      // sent has no delivery, which is why the delivery and waybill numbers are read with a check.
      const bills = binding.billIds.map((id) => book.get(id));
      const deliveries = bills.map(sentWith);
      return {
        binding,
        billIds: binding.billIds,
        tagCode: binding.tagCode,
        pickingBillNos: bills.map(({ billno }) => billno),
        clientNames: distinct(bills.map((bill) => ownerOf(set, book, bill).bizOwnerName)),
        orderNos: distinct(bills.map(({ sourceId }) => book.find(sourceId)?.billno)),
        expressNos: distinct(deliveries.map((bill) => bill && waybillOf(set, bill.id)?.number)),
        shippingBillNos: distinct(deliveries.map((bill) => bill?.billno)),
        remark: distinct(bills.map(({ remark }) => remark)).join(),
      };
    });
}

/**
 * Several picking lists become one text joined by ",", for the ids as for the numbers. `bind`
 * splits `pickingBillId` at the same sign.
 */
const foundParcel = ({ tagCode, billIds, pickingBillNos, clientNames }: Parcel): FoundParcel => ({
  tagCode,
  pickingBillId: billIds.join(),
  pickingBillNo: pickingBillNos.join(),
  clientName: clientNames.join(),
});

/** Reads the code on a picking list or on the label of a parcel, or a number with or without its "#". */
function pickingBillOf(set: AccountSet, code: string): Bill | undefined {
  const book = bookOf(set);
  const sentWith = sendingBills(book);
  // Takes the digits after "JHD:" at the start, or after a `bId` or `pId` parameter of an address.
  // Without a match both parts are undefined and the code is read as a plain number.
  const [, mark, id] = /(^JHD:|[?&][bp]Id=)(\d+)/.exec(code) ?? [];
  const number = code.replace(/^#/, '');
  return book.validBills(pickingBillKind).find((bill) => {
    const delivery = sentWith(bill);
    // `bId` names the delivery, the other two marks name the picking list itself. "?bId=57" thus
    // finds the picking list whose delivery has the id 57, and "JHD:57" the picking list 57.
    if (id) return id === (mark?.includes('bId') ? delivery : bill)?.id;
    return [bill.billno, delivery?.billno, delivery && waybillOf(set, delivery.id)?.number].includes(number);
  });
}

/** Whether a scanned code stands for a parcel: its tag, one of its numbers or what is printed on its papers. */
function isMeantBy(set: AccountSet, code: string): (parcel: Parcel) => boolean {
  // Looked up once, before the test is returned, so that testing many parcels does not search the
  // picking lists again for each.
  const billId = pickingBillOf(set, code)?.id;
  return (parcel) =>
    matchTypes.some((type) => matchFields[type](parcel).includes(code)) ||
    (billId !== undefined && parcel.billIds.includes(billId));
}

/**
 * Keeps the tags and bills as they were at the time of the scan, so a later unbinding does not
 * change the log. An empty `found` is recorded too.
 */
function recordScan({ set, session }: Call, scanCode: string, found: Parcel[]) {
  set.table(finderScans).add({
    scanCode,
    tagCodes: found.map(({ tagCode }) => tagCode),
    billIds: found.flatMap(({ billIds }) => billIds),
    staffId: session.login.staffId,
    time: timeText(Date.now()),
  });
}

/** One entry per waybill that has several parcels, and one for each other parcel. */
function candidatesOf(parcels: Parcel[], keyword: string): FinderCandidate[] {
  // Groups by the first waybill number, or by the tag for a parcel without one. Three parcels of
  // which two share a waybill give two entries.
  const groups = sumGroups(parcels, { by: ({ expressNos, tagCode }) => expressNos[0] ?? tagCode, sum: [] });
  return [...groups.values()].map(({ rows: group }) => {
    const [{ expressNos, tagCode, pickingBillNos, clientNames }] = group;
    const expressNo = expressNos[0] ?? '';
    // The key tells `isCandidate` what to select when the client sends it back. The picking list
    // and client shown are those of the first parcel of the group, while the count and the match
    // types cover the whole group.
    return {
      candidateKey: group.length > 1 ? `EXPRESS:${expressNo}` : `TAG:${tagCode}`,
      expressNo,
      pickingBillCount: group.flatMap(({ billIds }) => billIds).length,
      pickingBillNo: pickingBillNos.join(),
      clientName: clientNames.join(),
      matchTypes: matchTypes.filter((type) =>
        group.some((parcel) => matchFields[type](parcel).some((text) => containsText(text, keyword))),
      ),
    };
  });
}

/**
 * Must read the same "TAG:" and "EXPRESS:" keys that `candidatesOf` writes. An EXPRESS key selects
 * all parcels of that waybill.
 */
const isCandidate = (key: string) => (parcel: Parcel) =>
  key === `TAG:${parcel.tagCode}` || parcel.expressNos.some((number) => key === `EXPRESS:${number}`);

/**
 * Adds a row and changes none, because `boundParcels` goes by the last row of a tag and the
 * binding log shows them all.
 */
function record(call: Call, tagCode: string, billIds: string[], isBound: boolean) {
  const { staffId } = call.session.login;
  call.set.table(tagBindings).add({ tagCode, billIds, isBound, staffId, time: timeText(Date.now()) });
}

function findByKeyword(
  { keyword, candidateKey }: { keyword: string; candidateKey?: string },
  call: Call,
): FinderAnswer {
  // The "#" is dropped for the comparison only; the scan log gets the keyword as it was typed.
  const sought = keyword.replace(/^#/, '');
  const isMatch = (parcel: Parcel) =>
    matchTypes.some((type) => matchFields[type](parcel).some((text) => containsText(text, sought)));
  // A chosen candidate replaces the keyword as the filter, so the second request needs no match on
  // the text.
  const found = boundParcels(call.set).filter(candidateKey ? isCandidate(candidateKey) : isMatch);
  if (!found.length) return { status: 'NONE' };
  // Several parcels are a question to the user unless a candidate was chosen. A chosen waybill
  // with two parcels goes on and returns both. Neither this answer nor NONE is recorded as a scan.
  if (found.length > 1 && !candidateKey) {
    return { status: 'MULTIPLE', candidates: candidatesOf(found, sought) };
  }
  recordScan(call, keyword, found);
  return { status: 'FOUND', items: found.map(foundParcel) };
}

const logSelection = {
  filters: {
    // Whole days are compared, so both ends are included: an entry late on the last day still
    // passes `timeEnd`.
    timeStart: ({ optime }: { optime: string }, day: string) => dayText(new Date(optime)) >= day,
    timeEnd: ({ optime }: { optime: string }, day: string) => dayText(new Date(optime)) <= day,
  },
};

const numbersOf = (set: AccountSet, billIds: string[]) => billIds.map((id) => bookOf(set).get(id).billno);

export const itemFinderAnswers = [
  answer(itemFinderOps.bind, ({ tagCode, pickingBillId }, call) => {
    requireRight(call);
    // One tag can hold several picking lists, sent as ids joined by ",". Each of them must pass
    // `getValid` before anything is recorded.
    const billIds = String(pickingBillId)
      .split(',')
      .map((id) => bookOf(call.set).getValid(id, pickingBillKind).id);
    if (!TAG_CODES.includes(tagCode)) throw new Refusal(['没有该标签', 'There is no such tag.']);
    // A tag must be unbound before it can take other picking lists. The comparison below goes by
    // the ids in their order.
    const holder = boundParcels(call.set).find((parcel) => parcel.tagCode === tagCode);
    // The same binding, sent again.
    if (holder?.billIds.join() === billIds.join()) return {};
    if (holder) {
      const number = holder.pickingBillNos.join();
      throw new Refusal([`标签已绑定拣货单${number}`, `The tag is on picking list ${number}`], TAG_IN_USE);
    }
    record(call, tagCode, billIds, true);
    return {};
  }),
  answer(itemFinderOps.unbind, ({ tagCode }, call) => {
    requireRight(call);
    const holder = boundParcels(call.set).find((parcel) => parcel.tagCode === tagCode);
    // The row repeats the bills of the binding that it ends, so that the log can name them.
    // Unbinding an idle tag adds nothing.
    if (holder) record(call, tagCode, holder.billIds, false);
    return {};
  }),
  answer(itemFinderOps.resolve, ({ code }, { set }) => {
    // Tags come first; any other code is read as that of a picking list, which need not be bound,
    // so that answer has no `tagCode`.
    const parcel = boundParcels(set).find(({ tagCode }) => tagCode === code);
    if (parcel) return { data: foundParcel(parcel) };
    const bill = pickingBillOf(set, code);
    if (!bill) throw new Refusal(['没有找到该码对应的拣货单', 'No picking list has this code.']);
    return { data: { pickingBillId: bill.id, pickingBillNo: bill.billno } };
  }),
  answer(itemFinderOps.find, ({ code }, call) => {
    const found = boundParcels(call.set).filter(isMeantBy(call.set, code));
    // Recorded even when nothing was found, unlike a search by keyword.
    recordScan(call, code, found);
    return { data: found.map(foundParcel) };
  }),
  answer(itemFinderOps.findManual, (query, call) => ({ data: findByKeyword(query, call) })),
  answer(itemFinderOps.searchByOrder, ({ keyword }, { set }) => {
    const parcels = boundParcels(set).filter(({ orderNos }) =>
      orderNos.some((number) => containsText(number, keyword)),
    );
    // The same picking lists can be on several tags. They become one row with all its `tagCodes`;
    // the other fields are equal within a group and come from its first parcel.
    const byBills = sumGroups(parcels, { by: ({ billIds }) => billIds.join(), sum: [] });
    return {
      data: [...byBills.values()].map(({ rows }) => {
        const [first] = rows;
        const tagCodes = rows.map(({ tagCode }) => tagCode);
        return { ...foundParcel(first), orderNos: first.orderNos.join(), remark: first.remark, tagCodes };
      }),
    };
  }),
  answer(itemFinderOps.orderSearchCall, ({ keyword, tagCodes }, call) => {
    const items = boundParcels(call.set).filter(({ tagCode }) => tagCodes.includes(tagCode));
    recordScan(call, keyword, items);
    // Tags that were unbound since the search are missing from `items`: 3 tags asked for and 2
    // still bound give an `unboundCount` of 1.
    return { data: { items: items.map(foundParcel), unboundCount: tagCodes.length - items.length } };
  }),
  answer(itemFinderOps.tags, (params, { set }) => {
    // Starts from all the tags rather than the parcels, so idle ones are listed too, with an empty
    // number.
    const parcels = new Map(boundParcels(set).map((parcel) => [parcel.tagCode, parcel]));
    const rows = TAG_CODES.map((tagCode) => ({
      tagCode,
      bindingStatus: parcels.has(tagCode) ? BindingStatus.bound : BindingStatus.idle,
      pickingBillNo: parcels.get(tagCode)?.pickingBillNos.join() ?? '',
    }));
    return { data: pageOf(rows, params, { search: { keyword: ['tagCode', 'pickingBillNo'] } }).data.rows };
  }),
  answer(itemFinderOps.bindingLogs, (params, { set }) => {
    const rows = set
      .table(tagBindings)
      .all()
      .reverse()
      .map(({ id, tagCode, billIds, isBound, staffId, time }) => ({
        id,
        tagCode,
        pickingBillNo: numbersOf(set, billIds).join(),
        bindingStatus: isBound ? BindingStatus.bound : BindingStatus.idle,
        staffId,
        staffName: nameOf(set, staff, staffId),
        optime: time,
      }));
    const selection = { ...logSelection, search: { keyword: ['tagCode', 'pickingBillNo'] as const } };
    return { data: pageOf(rows, params, selection).data.rows };
  }),
  answer(itemFinderOps.audits, ({ scanCode, ...params }, { set }) => {
    const scans = set.table(finderScans).all();
    const parcels = boundParcels(set).filter(scanCode ? isMeantBy(set, scanCode) : () => true);
    const rows = parcels.map((parcel) => {
      const { binding, tagCode, pickingBillNos, clientNames, orderNos } = parcel;
      // A scan counts only from the time of the present binding on. Without the comparison of
      // times, a tag that is used again would appear as found because of a scan for its former
      // parcel.
      const isFound = scans.some((scan) => scan.time >= binding.time && scan.tagCodes.includes(tagCode));
      // `text` joins the tag and the lists of numbers and names, so that one keyword can search
      // all of them.
      return {
        id: binding.id,
        tagCode,
        pickingBillNos,
        clientNames,
        orderNos,
        isFound: isFound ? (1 as const) : (0 as const),
        staffId: binding.staffId,
        staffName: nameOf(set, staff, binding.staffId),
        optime: binding.time,
        text: [tagCode, ...pickingBillNos, ...clientNames, ...orderNos].join(' '),
      };
    });
    const { data } = pageOf(rows, params, { ...logSelection, search: { keyword: ['text'] } });
    return { data: { list: data.rows } };
  }),
  answer(itemFinderOps.scanLogs, (params, { set }) => {
    const rows = set
      .table(finderScans)
      .all()
      .reverse()
      .map(({ id, scanCode, tagCodes, billIds, staffId, time }) => ({
        id,
        scanCode,
        tagCodes,
        pickingBillNos: numbersOf(set, billIds),
        staffId,
        staffName: nameOf(set, staff, staffId),
        optime: time,
      }));
    const selection = { ...logSelection, search: { keyword: ['scanCode'] as const } };
    return { data: pageOf(rows, params, selection).data.rows };
  }),
];
