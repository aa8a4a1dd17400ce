/*
 * Answers the requests of a form in which goods of several providers are entered together. Saving
 * splits the lines into one purchase bill for each provider, while an unfinished form can be
 * parked, listed, loaded again or voided. Parked forms live in the table `batchTemps`. Saving and
 * parking again both ask `replacedBatch` for the row that they supersede and remove it, so a form
 * leaves at most its latest state behind. Names are looked up when a parked form is loaded or
 * listed.
 */
import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import {
  BATCH_TEMP_NOT_FOUND,
  type BatchTempBody,
  type PurchaseBatchLine,
  purchaseBillOps,
} from '@client/contract/purchaseBills';
import type { Id } from '@client/contract/session';
import { hashkeyOfPart } from '../../book/Book';
import { newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readLines } from '../../book/forms/readLines';
import { saveBill } from '../../book/forms/saveBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { stockPlaceName } from '../../book/stockPlaces';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, requireRight } from '../../core/rights';
import { containsText, listOf } from '../../core/selectRows';
import { timeText } from '../../core/times';
import type { Wording } from '../../core/wording';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';

/**
 * The parts of the form that are read here. Anything else in it goes back unchanged when the batch
 * is loaded.
 */
interface Snapshot {
  main?: { deliver?: string; invid?: string };
  details?: { styleid: string; colorid: string; sizeid: string; dwid: string }[];
}

/**
 * Voiding only changes `invalidflag` and keeps the row, whereas saving or parking again removes
 * it.
 */
interface ParkedBatch extends Omit<BatchTempBody, 'snapshot'> {
  id: string;
  snapshot: Snapshot;
  staffId: string;
  optime: string;
  invalidflag: BillState;
}

/**
 * Unfinished batches that users have saved for later. One that is held again gets another id, so that nobody replaces or
 * saves what they have not seen.
 */
const batchTemps = defineTable<ParkedBatch>('batchTemps', () => []);

const MISSING: Wording = ['挂单不存在', 'The suspended order does not exist.'];
const REPLACED: Wording = [
  '该挂单已被他人修改、保存或作废。您再次挂单或保存，将另外生成一张单据。',
  'Somebody else has changed, saved or voided this held purchase. If you hold or save yours again, it becomes a second one.',
];

/**
 * A voided row counts as missing, although it is still in the table. The `msgId` is the same for
 * both wordings.
 */
function parkedBatch(set: AccountSet, tempId: Id, reason = MISSING) {
  const parked = set.table(batchTemps).find(String(tempId));
  if (parked?.invalidflag === BillState.valid) return parked;
  throw new Refusal(reason, -1, { msgId: BATCH_TEMP_NOT_FOUND });
}

/**
 * The batch that the form with this key has parked, or else the one that was loaded into it. If only the response of the
 * first attempt was lost, the loaded one is gone.
 */
function replacedBatch(set: AccountSet, tempId: Id | undefined, hashkey: string | undefined) {
  const isOwn = (one: ParkedBatch) => one.hashkey === hashkey && one.invalidflag === BillState.valid;
  // Without a key there must be no search: `undefined` would equal the missing key of any batch
  // that was parked without one.
  const own = hashkey ? set.table(batchTemps).all().find(isOwn) : undefined;
  // The own batch goes first. For example, a form loaded from A is parked as B, which removes A,
  // but the response is lost. The second attempt still names A, finds B by its key and replaces
  // it, instead of being refused because A is gone.
  return own ?? (tempId ? parkedBatch(set, tempId, REPLACED) : undefined);
}

/**
 * The looked-up names are spread last, so they win over names that the snapshot may already
 * contain.
 */
function withNames(set: AccountSet, { main, details = [], ...rest }: Snapshot) {
  return {
    ...rest,
    main: {
      ...main,
      show_deliver: nameOf(set, staff, main?.deliver),
      show_invid: nameOf(set, shops, main?.invid),
    },
    details: details.map((line) => {
      const { style, color, size } = skuNames(set, {
        styleId: line.styleid,
        colorId: line.colorid,
        sizeId: line.sizeid,
      });
      return {
        ...line,
        styleCode: style.code,
        styleName: style.name,
        show_colorid: color,
        show_sizeid: size,
        show_dwid: nameOf(set, partners, line.dwid),
      };
    }),
  };
}

/**
 * Takes the account set first, so that the result can be passed to `map`. `providerIds` and
 * `styleTexts` stand in for the snapshot and are what the list's filters search.
 */
const parkedRow =
  (set: AccountSet) =>
  ({ snapshot: { details = [] }, ...parked }: ParkedBatch) => ({
    id: parked.id,
    shopid: String(parked.shopid ?? ''),
    shopName: stockPlaceName(set, String(parked.shopid ?? '')),
    deliver: String(parked.deliver ?? ''),
    deliverName: nameOf(set, staff, String(parked.deliver ?? '')),
    rownum: String(parked.rownum),
    totalnum: String(parked.totalnum),
    totalsum: String(parked.totalsum),
    prodate: parked.prodate ?? '',
    staffId: parked.staffId,
    staffName: nameOf(set, staff, parked.staffId),
    optime: parked.optime,
    remark: parked.remark ?? '',
    invalidflag: parked.invalidflag,
    providerIds: details.map(({ dwid }) => String(dwid)),
    styleTexts: details.map(({ styleid }) => {
      const { code, name } = set.table(styles).get(styleid);
      return `${code} ${name}`;
    }),
  });

const billLine = ({ styleid, colorid, sizeid, mainDwid: _, ...line }: PurchaseBatchLine) => ({
  ...line,
  mat_propdres_styleid: styleid,
  mat_propdres_colorid: colorid,
  mat_propdres_sizeid: sizeid,
});

/** Goods of several providers, entered in one form. */
export const batchAnswers = [
  answer(purchaseBillOps.saveBatch, ({ jsonparam }, call) => {
    // The totals cover the goods of all providers and would be wrong on any single bill, so they
    // are kept out of `head`.
    const { details, tempId, hashkey, totalnum: _num, totalsum: _sum, ...head } = jsonparam;
    const { set } = call;
    // This has to come before the lookup of the parked batch. The first save has removed that
    // batch, so a repeated request would otherwise be told that somebody else changed it.
    bookOf(set).refuseRepeat(hashkey);
    // Refuses a parked batch that another device has saved already.
    const parked = replacedBatch(set, tempId, hashkey);
    // Validates all lines before the first bill is saved.
    readLines(set, details.map(billLine), true);
    // Each provider once, in the order of first appearance: lines for 7, 9 and 7 give 7 and 9, and
    // so two bills.
    const providerIds = [
      ...new Set(details.map(({ mainDwid }) => set.table(partners).get(String(mainDwid)).id)),
    ];
    // The position of the provider goes into the key of its bill, so that the bills of one form do
    // not share a key. It stays the same for a repeated request with the same lines.
    const saved = providerIds.map((providerId, index) =>
      saveBill(
        call,
        {
          ...head,
          hashkey: hashkeyOfPart(hashkey, index),
          details: details.filter(({ mainDwid }) => String(mainDwid) === providerId).map(billLine),
        },
        {
          kind: purchaseKind,
          rights: permissionMap.purchase,
          partnerId: providerId,
          staffId: head.deliver,
        },
      ),
    );
    // Removed only after the last bill is saved, so a refusal on the way does not reach this step.
    if (parked) set.table(batchTemps).remove(parked.id);
    return {
      billids: saved.map(({ pk }) => pk).join(),
      billno: saved.map(({ billno }) => billno).join(),
      version: saved[0]?.version ?? '1',
    };
  }),
  answer(purchaseBillOps.saveBatchTemp, ({ tempId, snapshot, ...head }, call) => {
    requireRight(call, permissionMap.purchase.pending);
    const temps = call.set.table(batchTemps);
    const parked = {
      ...head,
      rownum: Number(head.rownum),
      // A JSON text arrives as an object.
      snapshot: snapshot as unknown as Snapshot,
      staffId: call.session.login.staffId,
      optime: timeText(Date.now()),
      invalidflag: BillState.valid,
    };
    // Looked up before the new row is added, because that row has the same key and could be found
    // in place of the old one. A refusal also leaves the table untouched this way.
    const replaced = replacedBatch(call.set, tempId, head.hashkey);
    if (replaced) temps.remove(replaced.id);
    temps.add(parked);
    return {};
  }),
  answer(purchaseBillOps.batchTempList, (params, call) => {
    const { set } = call;
    // Voided batches are passed on as well, marked by their `invalidflag`.
    const rows = set.table(batchTemps).all().map(parkedRow(set));
    return listOf(rows, params, {
      filters: {
        // One matching style or provider among the lines is enough for a batch to be listed.
        styleCodeName: ({ styleTexts }, text) => styleTexts.some((one) => containsText(one, text)),
        dwid: ({ providerIds }, id) => providerIds.includes(id),
        remark: ({ remark }, text) => containsText(remark, text),
      },
      fields: { creatorid: 'staffId' },
      hidden: hiddenFields(call, { totalsum: purchaseKind.amounts }),
      order: newestFirst,
    });
  }),
  answer(purchaseBillOps.disableBatchTemp, ({ tempId }, call) => {
    requireRight(call, permissionMap.purchase.pending);
    // Also refuses to void a batch a second time, as `parkedBatch` finds valid rows only.
    const { id } = parkedBatch(call.set, tempId);
    call.set.table(batchTemps).change(id, { invalidflag: BillState.disabled });
    return {};
  }),
  answer(purchaseBillOps.loadBatchTemp, ({ tempId }, { set }) => ({
    tempDataJson: JSON.stringify(withNames(set, parkedBatch(set, tempId).snapshot)),
  })),
];
