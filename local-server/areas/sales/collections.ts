/*
 * Takes money that a customer pays after a bill was saved, and answers the requests that list,
 * load and disable these collections. `saveCollection` checks the request, turns it into payments,
 * verifications and a favour, and posts them together as one bill of `collectionKind`. The answers
 * at the end read such bills back from the book and shape them into rows. Both directions name the
 * amounts by `collectedFields`, so a way of paying has the same field when it is sent and when it
 * is shown. A collection for one particular bill keeps that bill's id in `sourceId`; otherwise
 * `sourceId` is empty.
 */
import { type BillBody, type PayWay, payAccountFields } from '@client/contract/bills';
import {
  type BillCollection,
  type CollectedBill,
  type CollectionFields,
  type CollectionListRow,
  type CollectionRecord,
  collectedFields,
  collectionOps,
} from '@client/contract/collections';
import { permissionMap } from '@client/contract/permissions';
import type { Id } from '@client/contract/session';
import type { Bill, BillKind } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openBalances } from '../../book/balances';
import { billNames, flagOf, newestFirst } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isListedFor } from '../../book/dataRights';
import { amountPaid } from '../../book/effects';
import { disableBill } from '../../book/forms/billActions';
import { isGiven, readFigure } from '../../book/forms/readLines';
import { readVerifications } from '../../book/forms/readSettlement';
import { saveResult } from '../../book/forms/saveBill';
import { collectionKind } from '../../book/kinds/collection';
import { collectionsOf } from '../../book/money';
import { payment, payTypeIdOf } from '../../book/payments';
import { refuseChanged } from '../../book/refuseOutdated';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { minus, negated, sumOf } from '../../core/numbers';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';

type CollectionBody = BillBody & CollectionFields;
type CollectedWay = keyof typeof collectedFields;

const collectedWays = Object.keys(collectedFields) as CollectedWay[];
const amountFields = Object.values(collectedFields);

/** Whether a bill's save operation was sent a collection on that bill instead of the bill itself. */
export const isCollection = (body: CollectionBody) =>
  [...amountFields, 'payFavor', 'finpayVerifybillids'].some((field) => isGiven(body[field]));

/**
 * Not every way of paying has an account field. The widened type lets any way be looked up and
 * makes the result possibly undefined.
 */
const accountFieldOf = (way: PayWay) => (payAccountFields as Partial<Record<PayWay, string>>)[way];

/** Saves a later payment of the bill `pk`, or with "add" a customer's payment for several earlier bills. */
export function saveCollection(
  call: Call,
  body: CollectionBody,
  { settles, partnerId }: { settles: BillKind; partnerId: Id | undefined },
) {
  const { set, session } = call;
  const book = bookOf(set);
  requireRight(call, permissionMap.basicMessage.customer.collect);
  // Comes before the balance check: a form that is sent twice would otherwise meet the balance
  // that its first attempt has changed, and be refused as outdated instead of as a repeat.
  book.refuseRepeat(body.hashkey);

  // Only "edit" collects for one bill, which must be valid and of the kind `settles`. For any
  // other action `settled` stays undefined, and the customer comes from `partnerId`.
  const settled = body.action === 'edit' ? book.getValid(body.pk, settles) : undefined;
  // Checked only if the form sent the balance that it showed. Both sides go through `readFigure`
  // because `!==` compares text, not numbers.
  const isSettledMeanwhile =
    settled &&
    isGiven(body.seenBalance) &&
    readFigure(body.seenBalance) !== readFigure(book.cached(openBalances)(settled));
  if (isSettledMeanwhile) refuseChanged(set, settled);
  const customerId = settled ? settled.partnerId : set.table(partners).get(String(partnerId)).id;
  const ownShop = set.table(staff).get(session.login.staffId).depid;
  // The record of a settled bill names the bill's own shop, but the money stays in the shop that takes it.
  const shopId = set.table(shops).get(String((!settled && body.shopid) || ownShop)).id;
  // A way with the amount 0 adds no payment, so an empty `payments` means that no money was taken
  // at all.
  const payments = collectedWays.flatMap((way) => {
    const amount = readFigure(body[collectedFields[way]]);
    const accountId = body[accountFieldOf(way) ?? ''] as Id | undefined;
    return amount === '0' ? [] : payment(set, shopId, way, amount, accountId);
  });
  const favor = readFigure(body.payFavor);
  // `readVerifications` gets the ids under the name `finpay_verifybillids`, while this request
  // sends them as `finpayVerifybillids`, hence the copy under the other name.
  const verified = { ...body, finpay_verifybillids: body.finpayVerifybillids };
  const verifications = readVerifications(set, verified, customerId, undefined, { namesChange: true });
  // One of the three is enough: a favour without any money can settle a bill, and so can
  // verifications alone.
  if (favor === '0' && !payments.length && !verifications.length) {
    throw new Refusal(['收款金额不能为空', 'A collection needs an amount or bills to settle.']);
  }
  // The settled bill already takes part through `sourceId`. Verifying it as well would count it on
  // both sides of the same collection.
  if (settled && verifications.some(({ billId }) => billId === settled.id)) {
    throw new Refusal(['不能核销正在收款的单据', 'A bill cannot be paid with its own balance.']);
  }

  const isByAgency = payments.some(({ way }) => way === 'finpay_agency');
  const { payRemark = '', payFileId, logis_dwid, logis_billno } = body;
  // The favour is stored as a negative total. With 95 paid and a favour of 5 the total is -5, and
  // `settledAmount` later gets 95 - (-5) = 100. Whoever shows the favour has to negate the total
  // again, as `collectionRow` does. The agency's `logis_dwid` and `logis_billno` are kept only if
  // one of the payments went through `finpay_agency`.
  const collection = book.post(
    collectionKind,
    {
      shopId,
      partnerId: customerId,
      staffId: settled?.staffId ?? session.login.staffId,
      sourceId: settled?.id ?? '',
      payments,
      verifications,
      total: negated(favor),
      remark: payRemark,
      ...(body.payDate && { prodate: body.payDate.slice(0, 10) }),
      extra: { payFileId, ...(isByAgency && { logis_dwid, logis_billno }) },
    },
    { operatorId: session.login.staffId, hashkey: body.hashkey },
  );
  return saveResult(collection);
}

/**
 * Several payments of the same way are added up into one field, and the ways come from
 * `collectedWays`, not from the payments, so a row has the same fields however the customer paid.
 */
const collectedAmounts = ({ payments }: Bill) =>
  Object.fromEntries(
    collectedWays.map((way) => [collectedFields[way], sumRows(payments, 'amount', { way })]),
  ) as Record<(typeof amountFields)[number], string>;

function openAfter(book: Book, collection: Bill): string {
  // The balance belongs to the bill that was collected for. If there is none, the collection's own
  // balance is given. It is looked up on each request and not stored with the collection.
  return book.cached(openBalances)(book.find(collection.sourceId) ?? collection);
}

/** What the collection pays by itself, without the surplus of other bills. */
const settledAmount = (collection: Bill) => minus(amountPaid(collection), collection.total);

/** The settled bills: those that it verified, and the one that it was collected for. */
function settledBills(set: AccountSet, collection: Bill): CollectedBill[] {
  const book = bookOf(set);
  const { sourceId, verifications } = collection;
  const verified = verifications.map(({ billId, amount }) => ({ billId, amount }));
  // What the source bill receives is the collection's own amount plus the sum of the
  // verifications, shown with the opposite sign. If 100 is settled and the verifications sum to
  // 20, the source bill gets -120 and all rows together give -120 + 20 = -100. A change to one of
  // the signs breaks this sum, which `collectionRecord` shows as `finpayVerifysum`.
  const own = sumOf([settledAmount(collection), sumRows(verifications, 'amount')]);
  return [...(sourceId ? [{ billId: sourceId, amount: negated(own) }] : []), ...verified].map(
    ({ billId, amount }) => {
      const bill = book.get(billId);
      return {
        id: bill.id,
        billNo: bill.billno,
        sellerName: billNames(set, bill).staff,
        prodate: bill.prodate,
        totalsum: bill.total,
        verifyMoney: amount,
      };
    },
  );
}

function collectionRow(set: AccountSet, collection: Bill): BillCollection {
  return {
    ...collectedAmounts(collection),
    verifyBillId: collection.id,
    billno: collection.billno,
    prodate: collection.prodate,
    opname: billNames(set, collection).operator,
    actualpay: amountPaid(collection),
    payFavor: negated(collection.total),
  };
}

function collectionRecord(set: AccountSet, collection: Bill): CollectionRecord {
  // The record has the id as `pk` and the paid amount as `finpayPaysum`, so the row's own names
  // for them are taken out before the rest is spread.
  const { verifyBillId, actualpay, ...row } = collectionRow(set, collection);
  return {
    ...row,
    pk: verifyBillId,
    dwid: collection.partnerId,
    show_dwid: billNames(set, collection).partner,
    finpayPaysum: actualpay,
    finpayVerifysum: sumRows(settledBills(set, collection), 'verifyMoney'),
    balance: openAfter(bookOf(set), collection),
    payRemark: collection.remark,
    payFileId: String(collection.extra['payFileId'] ?? ''),
    invalidflag: collection.state,
  };
}

/**
 * Puts all the given fields under the one right for the amounts of collections. A new amount field
 * must be added to the lists that the answers pass here, or it is shown to everybody.
 */
const hiddenAmounts = (call: Call, fields: readonly string[]) =>
  hiddenFields(call, Object.fromEntries(fields.map((field) => [field, collectionKind.amounts])));

function listedCollection(set: AccountSet, collection: Bill): CollectionListRow {
  const names = billNames(set, collection);
  return {
    ...collectedAmounts(collection),
    id: collection.id,
    billno: collection.billno,
    dwid: collection.partnerId,
    dwname: names.partner,
    prodate: collection.prodate,
    optime: collection.createdAt,
    updateoptime: collection.updatedAt,
    shopid: collection.shopId,
    maininvname: names.shop,
    deliver: collection.staffId,
    seller: names.staff,
    finpayPaysum: amountPaid(collection),
    paywayid: collection.payments.map(payTypeIdOf).join(),
    flag: flagOf(collection.verifications.length),
    invalidflag: collection.state,
  };
}

export const collectionAnswers = [
  answer(collectionOps.list, (params, call) => {
    // The data rights are applied before the rows are built, so the sums of the list leave out the
    // collections that the user may not see.
    const rows = bookOf(call.set)
      .bills(collectionKind)
      .filter(isListedFor(call, collectionKind))
      .map((collection) => listedCollection(call.set, collection));
    // `paywayid` holds the ids of all payments of a collection, joined by commas. The filter
    // splits it and compares whole ids: looking for "1" finds "1,3" but not "12".
    return listOf(rows, params, {
      search: { dwxxNameLike: ['dwname'] },
      filters: { paywayid: ({ paywayid }, id) => paywayid.split(',').includes(id) },
      // The outer parameters name all states; those inside `jsonparam` take precedence.
      ignores: ['returnDresCountFlag', 'type'],
      sums: ['finpayPaysum', ...amountFields],
      hidden: hiddenAmounts(call, ['finpayPaysum', ...amountFields]) as (keyof CollectionListRow)[],
      order: newestFirst,
    });
  }),
  answer(collectionOps.ofBill, ({ bizOrderId, pagesize }, call) => {
    const rows = collectionsOf(bookOf(call.set), String(bizOrderId)).map((collection) =>
      collectionRow(call.set, collection),
    );
    const hidden = hiddenAmounts(call, [
      ...amountFields,
      'actualpay',
      'payFavor',
    ]) as (keyof BillCollection)[];
    return listOf(rows, { pagesize }, { hidden });
  }),
  answer(collectionOps.load, ({ pk }, call) => {
    const record = collectionRecord(call.set, bookOf(call.set).get(pk, collectionKind));
    // The balance depends on the separate right `show_customer_balance`, so a user may see the
    // amounts without it, or the other way round.
    return withoutHidden(record, [
      ...hiddenAmounts(call, [...amountFields, 'finpayPaysum', 'payFavor', 'finpayVerifysum']),
      ...hiddenFields(call, { balance: 'show_customer_balance' }),
    ]);
  }),
  answer(collectionOps.settledBills, ({ bizOrderId, pagesize }, call) => {
    // Here `bizOrderId` is the id of the collection itself, since only a bill of `collectionKind`
    // is accepted.
    const rows = settledBills(call.set, bookOf(call.set).get(bizOrderId, collectionKind));
    const hidden = hiddenFields(call, {
      totalsum: collectionKind.amounts,
      verifyMoney: collectionKind.amounts,
    });
    return listOf(rows, { pagesize }, { hidden });
  }),
  answer(collectionOps.disable, disableBill(collectionKind, permissionMap.billCenter.collection.disable)),
];
