import {
  type BillBody,
  BillState,
  CHANGED_MEANWHILE,
  payAccountFields,
  payWays,
  ServerBillType,
} from '@client/contract/bills';
import type { Id } from '@client/contract/session';
import type { AccountSet } from '../../core/AccountSet';
import type { Call } from '../../core/answer';
import { Refusal } from '../../core/Refusal';
import { type Right, requireRight, roleParamOf } from '../../core/rights';
import { staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import type { Bill, BillInput, BillKind, LineInput } from '../Bill';
import { settledByOthers } from '../balances';
import { bookOf } from '../bookOf';
import { refuseMissingPoints } from '../points';
import { refuseChanged } from '../refuseOutdated';
import { getStockPlace } from '../stockPlaces';
import { isGiven, readFigure, readLines } from './readLines';
import { describeMissedPayment, readPayments, readVerifications } from './readSettlement';
import { readTotal } from './readTotal';

/** How the save of one kind of bill differs from the others. */
export interface BillForm {
  kind: BillKind;
  /** Without a right, everybody but auditors may save. */
  rights: { add?: Right; edit?: Right; pending?: Right };
  partnerId: Id | undefined;
  staffId: Id | undefined;
  /** The bill's shop, where the form lets the user choose it. Default: `shopid` of the body. */
  shopId?: Id;
  /** The form item that names the shop whose stock changes. */
  stockShopField?: 'invid' | 'deliverInvid';
  /** What the form shows there for a stored bill. Default: what was chosen, or else the user's own shop. */
  shownStockShop?: (stored: Bill) => unknown;
  /** Refuses an edit that can never be saved, before the user is offered to save over a colleague's change. */
  refuseEdit?: (stored: Bill) => void;
  /** Further fields of the bill. It may replace the lines, and may refuse the save. */
  complete?: (lines: LineInput[], stored: Bill | undefined) => BillInput;
}

/** Fields of a body that are stored in another form, or that only describe the request. */
const interpreted = new Set<string>([
  ...payWays,
  ...Object.values(payAccountFields),
  ...'action pk hashkey version seenSettled agencyReceiptNo sourceVersion invalidflag details finpay_verifycode skipMsgIds code msg globalId time'.split(
    ' ',
  ),
]);

const formItemsOf = (body: BillBody) =>
  Object.fromEntries(
    Object.entries(body)
      .filter(([key, value]) => !interpreted.has(key) && isGiven(value) && typeof value !== 'object')
      .map(([key, value]) => [key, String(value)]),
  );

/** The partner's bill that the goods were taken from. Only the first save of a bill names it. */
const sourceFields = ['selvoFlag', 'srcEpid', 'srcSn', 'srcBillno', 'srcBilltype', 'srcComp'];

/** Where the goods of a saved bill were put. A form sends this only where it shows it. */
const locationFields = ['wmsLocatOnMode', 'wmsLocatId'];

/** The stored form items that the body of an edit leaves out. */
const keptItems = (body: BillBody, { extra }: Bill, fields: readonly string[]) =>
  Object.fromEntries(
    fields
      .filter((key) => body[key] === undefined && extra[key] !== undefined)
      .map((key) => [key, extra[key]]),
  );

const idOf = (id: Id | undefined) => (Number(id) ? String(id) : '');

/** A form sends the user's own shop also when it edits a bill of another one. That must not move the bill. */
function shopOf({ set, session }: Call, body: BillBody, { shopId }: BillForm, stored?: Bill): string {
  if (idOf(shopId)) return getStockPlace(set, idOf(shopId)).id;
  const ownShop = set.table(staff).get(session.login.staffId).depid;
  const sent = idOf(body.shopid) || ownShop;
  return stored && !stored.isPending && sent === ownShop ? stored.shopId : getStockPlace(set, sent).id;
}

/** The shop that the form names for the goods. An edit that shows the same one as before does not move them. */
function stockShopIn(
  { set, session }: Call,
  body: BillBody,
  { stockShopField = 'invid', shownStockShop = ({ extra }) => extra[stockShopField] }: BillForm,
  stored?: Bill,
) {
  const sent = idOf(body[stockShopField] as Id | undefined);
  const shown = (stored && shownStockShop(stored)) ?? set.table(staff).get(session.login.staffId).depid;
  const isKept = stored && !stored.isPending && sent === shown;
  return sent && !isKept ? getStockPlace(set, sent).id : undefined;
}

/** For `complete` of a kind whose lines may follow an earlier bill: an edited line stays linked to it. */
export const withStoredSources = (lines: LineInput[], stored?: Bill): LineInput[] =>
  lines.map((line) => ({ ...line, source: stored?.lines.find(({ id }) => id === line.id)?.source }));

export const saveResult = ({ id, billno, version }: Bill) => ({ pk: id, billno, version: String(version) });

/** Whether the bill was still a held one in the version that the user has loaded. */
const wasPending = (set: AccountSet, version: Id | undefined, { id }: Bill) =>
  bookOf(set).journal.findLast(({ bill }) => bill.id === id && String(bill.version) === String(version))?.bill
    .isPending;

/**
 * Refuses an edit after somebody else has changed the bill, or paid or offset another part of it. The user may save all
 * the same, except that a bill can't be held again. A payment leaves the version as it is, so that it does not stop
 * whoever delivers or checks the goods.
 */
function refuseOutdatedEdit({ set }: Call, body: BillBody, stored: Bill) {
  const { version, seenSettled, invalidflag } = body;
  const current = { version: String(stored.version), settledByOthers: settledByOthers(bookOf(set), stored) };
  const isOutdated = isGiven(version) && String(version) !== current.version;
  const isSettled = isGiven(seenSettled) && readFigure(seenSettled) !== current.settledByOthers;
  // A disabled bill is refused with that reason.
  if (stored.state === BillState.disabled) return;
  if (!isOutdated && !isSettled) {
    const missed = describeMissedPayment(set, body, stored);
    if (!missed) return;
    throw new Refusal(missed, -1, { msgId: CHANGED_MEANWHILE, ...current });
  }
  if (stored.isPending || !wasPending(set, version, stored)) refuseChanged(set, stored, current);
  const { billno, kind } = stored;
  const [zh, en] = kind.type === ServerBillType.sale ? ['已销售', 'sold'] : ['已正式保存', 'saved'];
  const mayOverride = String(invalidflag) !== BillState.pending;
  refuseChanged(set, stored, mayOverride ? current : undefined, [
    `挂单${billno}${zh}`,
    `Held bill ${billno} has been ${en}`,
  ]);
}

/** Adds, edits or parks a goods bill from the body that its form sends. */
export function saveBill(call: Call, body: BillBody, form: BillForm) {
  const { set, session } = call;
  const book = bookOf(set);
  const stored = body.action === 'edit' ? book.get(body.pk, form.kind) : undefined;
  const isPending = String(body.invalidflag) === BillState.pending;
  const { add, edit = add, pending } = form.rights;
  requireRight(call, isPending ? pending : stored && !stored.isPending ? edit : add);
  if (
    stored &&
    !stored.isPending &&
    stored.marks.printCount &&
    roleParamOf(call, 'modifyafterprint') === '0'
  ) {
    throw new Refusal(['单据已打印，不允许修改', 'You may not change a bill that has been printed.']);
  }
  book.refuseRepeat(body.hashkey);
  if (stored) form.refuseEdit?.(stored);
  if (stored) refuseOutdatedEdit(call, body, stored);

  const partnerId = idOf(form.partnerId) && set.table(partners).get(idOf(form.partnerId)).id;
  const content = readLines(set, body.details, form.kind.amounts === 'purprice');
  const shopId = shopOf(call, body, form, stored);
  const payments = readPayments(call, body, form.kind, stored);
  const verifications = readVerifications(set, body, partnerId, stored);
  // Only forms send the version, and a body that lacks its lines by mistake must not empty the bill.
  const isPaidLater = stored && isGiven(body.version) && Number(settledByOthers(book, stored)) !== 0;
  if (!isPaidLater && ![body.details, payments, verifications].some(({ length }) => length)) {
    throw new Refusal(['单据明细不能为空', 'A bill needs goods or a payment.']);
  }
  const operatorId = session.login.staffId;
  const stockShopId = stockShopIn(call, body, form, stored);
  const staysInPlace = stored && !stored.isPending && !stockShopId;
  const input = {
    ...content,
    ...(body.prodate && { prodate: body.prodate.slice(0, 10) }),
    isPending,
    shopId,
    stockShopId,
    partnerId,
    staffId: set.table(staff).get(idOf(form.staffId) || stored?.staffId || operatorId).id,
    total: readTotal(set, body.totalsum, content, stored, body.roundoffNew === '1'),
    payments,
    verifications,
    remark: body.remark ?? '',
    extra: {
      ...formItemsOf(body),
      ...(stored && keptItems(body, stored, sourceFields)),
      ...(staysInPlace && keptItems(body, stored, locationFields)),
    },
    ...form.complete?.(content.lines, stored),
  };
  refuseMissingPoints(set, input, stored);
  const submission = { operatorId, hashkey: body.hashkey };
  return saveResult(
    stored ? book.edit(stored.id, input, submission) : book.post(form.kind, input, submission),
  );
}
