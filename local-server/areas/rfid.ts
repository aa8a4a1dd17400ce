/*
 * Links RFID tags to SKUs and reports what has happened to each tag. The current link has no field
 * of its own: binding and unbinding only add rows to `tagChanges`, and the newest row that names a
 * tag decides whether it is linked and to what. The same rows therefore also serve as the history
 * of the tag. Checks and traces join them, by tag code, with the bill lines that carried the tag,
 * so the order of the rows matters throughout.
 */
import { permissionMap } from '@client/contract/permissions';
import {
  type BoundTags,
  type LastBill,
  NO_BILL,
  type RoamRecord,
  rfidOps,
  type SkuNames,
  type SkuTags,
  type TagRecord,
} from '@client/contract/rfid';
import type { Id } from '@client/contract/session';
import { type Bill, type SkuIds, skuKey } from '../book/Bill';
import { billNames, flagOf, newestFirst, skuNames } from '../book/billRows';
import { bookOf } from '../book/bookOf';
import { movedLines } from '../book/movedLines';
import type { AccountSet } from '../core/AccountSet';
import { firstPictureUrl } from '../core/addresses';
import { answer, type Call } from '../core/answer';
import { nameOf } from '../core/names';
import { Refusal } from '../core/Refusal';
import { requireRight } from '../core/rights';
import { pageOf } from '../core/selectRows';
import { styles } from '../seed/goods';
import { staff } from '../seed/organisation';
import { type TagChange, tagChanges } from '../seed/rfidTags';

/**
 * Turns entries that each list many tags into a look-up from one tag to its entries. Each entry is
 * put in front of those before it, so the look-up reverses the order of the input: for A with t1
 * and t2, then B with t2, t2 gives [B, A]. Callers take element 0 as the latest, which holds only
 * if the input runs from oldest to newest.
 */
function byTag<Entry>(entries: readonly Entry[], epcsOf: (entry: Entry) => readonly string[]) {
  const index = new Map<string, Entry[]>();
  for (const entry of entries) {
    for (const epc of epcsOf(entry)) index.set(epc, [entry, ...(index.get(epc) ?? [])]);
  }
  // A tag that no entry names gives an empty list, so callers can destructure the first element
  // and test it for undefined.
  return (epc: string) => index.get(epc) ?? [];
}

/** Both look-ups list the latest entry first. */
const changesByTag = (set: AccountSet) => byTag(set.table(tagChanges).all(), ({ epcs }) => epcs);
/**
 * The index is built anew on every call, over all lines, so callers fetch the look-up once and
 * then ask it per tag.
 */
const linesByTag = (set: AccountSet) => byTag(bookOf(set).cached(movedLines), ({ uniCodes }) => uniCodes);

function namesOf(set: AccountSet, sku: SkuIds): SkuNames {
  const { style, color, size } = skuNames(set, sku);
  return { code: style.code, name: style.name, colorName: color, sizeName: size };
}

/**
 * Groups the tags that are linked now by their SKU. Tags that are unknown, or whose latest change
 * is an unbind, drop out silently. Both the check and the unbinding rely on this.
 */
function boundBySku(set: AccountSet, epcs: readonly string[]) {
  const changesOf = changesByTag(set);
  const bySku = new Map<string, SkuIds & { epcs: string[] }>();
  // The set makes a tag that was read twice count once, which keeps `bindCount` right.
  for (const epc of new Set(epcs)) {
    const [latest] = changesOf(epc);
    // Only the newest change counts. A tag bound to SKU A and later to SKU B has two bind rows and
    // belongs to B alone.
    if (latest?.action !== 'bind') continue;
    const { styleId, colorId, sizeId } = latest;
    // The group starts with an empty list of its own instead of the list in the change, because
    // that change may name tags that were not read or have moved since.
    const group = bySku.get(skuKey(latest)) ?? { styleId, colorId, sizeId, epcs: [] };
    group.epcs.push(epc);
    bySku.set(skuKey(latest), group);
  }
  return [...bySku.values()];
}

/**
 * Without `forBill` the bill lines are not indexed at all, and the rows lack the key `lastBills`.
 * With it the key is present, though it may be an empty object.
 */
function check(set: AccountSet, read: readonly string[], forBill: boolean): BoundTags[] {
  const linesOf = forBill ? linesByTag(set) : undefined;
  const lastBillOf = (epc: string): [string, LastBill][] => {
    // Element 0 is the newest line with this tag. A tag that is on no bill yields no pair and so
    // gets no entry in `lastBills`.
    const line = linesOf?.(epc)[0];
    return line ? [[epc, { billTypeId: line.bill.kind.type, isReturn: flagOf(Number(line.num) < 0) }]] : [];
  };
  return boundBySku(set, read).map(({ epcs, ...sku }) => ({
    ...sku,
    ...namesOf(set, sku),
    bindCount: epcs.length,
    bindRfidList: epcs,
    ...(forBill && { lastBills: Object.fromEntries(epcs.flatMap(lastBillOf)) }),
  }));
}

function record({ set, session }: Call, change: Omit<TagChange, 'id' | 'staffId' | 'optime'>) {
  set.table(tagChanges).add({ ...change, staffId: session.login.staffId, optime: '' });
}

/** A tag that is bound already moves to its new SKU. */
function bind(call: Call, styleId: Id, details: readonly SkuTags[]) {
  // All checks come before the first `record`, so a refusal leaves no part of a batch behind.
  requireRight(call, permissionMap.settings.bindRfid);
  const style = call.set.table(styles).get(String(styleId));
  // The ids of a style are one comma-separated string. Splitting it compares whole ids, so that
  // "1" is not found in "10,12".
  const has = (ids: string, id: Id) => ids.split(',').includes(String(id));
  const epcs = details.flatMap(({ rfidList }) => rfidList);
  if (!details.length || details.some(({ rfidList }) => !rfidList.length))
    throw new Refusal(['没有要绑定的标签', 'There are no tags to link.']);
  // Catches a repeat within one SKU as well as across two: the lists [t1, t2] and [t2] give 3
  // codes but a set of 2.
  if (new Set(epcs).size < epcs.length)
    throw new Refusal(['一个标签只能绑定一个规格', 'A tag can be linked to only one colour and size.']);
  if (!details.every(({ colorId, sizeId }) => has(style.colorids, colorId) && has(style.sizeids, sizeId)))
    throw new Refusal(['该商品没有此颜色或尺码', 'The goods have no such colour or size.']);
  // One change per SKU. A tag that moves needs no unbind row first, as the new row outranks the
  // older one.
  for (const { colorId, sizeId, rfidList } of details) {
    const sku = { styleId: style.id, colorId: String(colorId), sizeId: String(sizeId) };
    record(call, { ...sku, action: 'bind', epcs: rfidList });
  }
  return {};
}

/**
 * Fits a change of link into the row shape of a bill: the style code stands in for the bill
 * number, and colour and size for the digest.
 */
function changeRecord(set: AccountSet, change: TagChange): RoamRecord {
  const { code, colorName, sizeName } = namesOf(set, change);
  return {
    showBillType: set.say(change.action === 'bind' ? ['绑定', 'Linked'] : ['解绑', 'Unlinked']),
    billType: NO_BILL,
    billNo: code,
    digest: `${colorName}/${sizeName}`,
    optime: change.optime,
    opname: nameOf(set, staff, change.staffId),
  };
}

function billRecord(set: AccountSet, { bill, num }: { bill: Bill; num: string }): RoamRecord {
  const { partner, shop, operator } = billNames(set, bill);
  // A negative quantity marks a return. For other lines the empty string is filtered out of the
  // digest, so no stray comma is left in front.
  const direction = Number(num) < 0 ? set.say(['退货', 'Return']) : '';
  return {
    showBillType: set.say(bill.kind.name),
    billType: Number(bill.kind.type),
    billNo: bill.billno,
    digest: [direction, shop, partner].filter(Boolean).join(', '),
    optime: bill.createdAt,
    opname: operator,
  };
}

function trace({ set, origin }: Call, epcs: readonly string[]): TagRecord[] {
  const changesOf = changesByTag(set);
  const linesOf = linesByTag(set);
  return [...new Set(epcs)].flatMap((rfid) => {
    const [latest] = changesOf(rfid);
    // A tag without any link change is left out of the answer, even if a bill line names it.
    if (!latest) return [];
    const roamRecords = [
      ...linesOf(rfid).map((line) => billRecord(set, line)),
      ...changesOf(rfid).map((change) => changeRecord(set, change)),
    ].sort((a, b) => String(b.optime).localeCompare(String(a.optime)));
    // An unlinked tag keeps its history but gets no goods fields, since its last row only tells
    // what it used to be linked to.
    if (latest.action === 'unbind') return { id: rfid, rfid, bindFlag: -1, roamRecords };
    const thumbUrl = firstPictureUrl(origin, set.table(styles).get(latest.styleId).fileid);
    const goods = { ...namesOf(set, latest), thumbUrl, originUrls: thumbUrl ? [thumbUrl] : [] };
    return { id: rfid, rfid, bindFlag: 1, ...goods, roamRecords };
  });
}

export const rfidAnswers = [
  answer(rfidOps.bind, ({ jsonParam }, call) => bind(call, jsonParam.styleId, [jsonParam])),
  answer(rfidOps.bindBatch, ({ jsonParam }, call) => bind(call, jsonParam.styleId, jsonParam.details)),
  answer(rfidOps.check, ({ jsonParam, forBill }, { set }) => ({
    data: { rows: check(set, jsonParam, forBill === '1') },
  })),
  answer(rfidOps.list, (params, { set }) => {
    // One row per act of binding, not per current link. A tag that was bound twice counts in both
    // rows, and a later unbind takes nothing away.
    const rows = set
      .table(tagChanges)
      .all()
      .filter(({ action }) => action === 'bind')
      .map((change) => ({
        id: change.id,
        ...namesOf(set, change),
        num: String(change.epcs.length),
        opname: nameOf(set, staff, change.staffId),
        optime: change.optime,
      }));
    return pageOf(rows, params, {
      search: { searchToken: ['code', 'name'] },
      sums: ['num'],
      order: newestFirst,
    });
  }),
  answer(rfidOps.roaming, ({ jsonParam }, call) => ({ data: { rows: trace(call, jsonParam) } })),
  answer(rfidOps.unbind, ({ jsonParam }, call) => {
    requireRight(call, permissionMap.settings.bindRfid);
    // Tags that are not linked are skipped, and the request is refused only when none is left. The
    // new rows take their SKU from the present link, not from the client.
    const bound = boundBySku(call.set, jsonParam);
    if (!bound.length) throw new Refusal(['这些标签未绑定商品', 'These tags are not linked to goods.']);
    for (const tags of bound) record(call, { ...tags, action: 'unbind' });
    return {};
  }),
];
