/*
 * Shows a company what its providers have sold it and turns a complete delivery into a purchase
 * bill. Nothing is copied between companies: each request reads the sales and orders in the
 * providers' books afresh and asks takenFrom which of them have own purchases. sourcesOf collects
 * these bills, and the lists, the pages and the stock-in all start from it, so they share one rule
 * on which bills a company may see. A bill with open pieces can be viewed but not stocked in. The
 * version in a row's pk ties a stock-in to the state of the bill that the user has seen.
 */
import { BillState, CHANGED_MEANWHILE } from '@client/contract/bills';
import {
  ListType,
  type PartnerOrderDetail,
  type PartnerOrderRow,
  type PartnerOrderStyle,
  partnerOps,
} from '@client/contract/partners';
import { permissionMap } from '@client/contract/permissions';
import { type Bill, skuKey } from '../../book/Bill';
import { newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { saveBill } from '../../book/forms/saveBill';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { hasOpenLines, type TrackedLine, totalProgress, trackedLines } from '../../book/progress';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { hiddenFields, requireRight, seesProviders } from '../../core/rights';
import { selectRows } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { withoutHidden } from '../../core/withoutHidden';
import { styles } from '../../seed/goods';
import { shops } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { partnerIdOf, providersOf } from './linkedCompanies';
import { pictureUrls } from './partnerGoods';
import { providerCharges, purchaseCharges } from './purchaseCharges';
import { receivedLines } from './receivedLines';
import { ownSkuOf } from './relatedGoods';
import { takenFrom, warnOfTakenDelivery } from './takenDeliveries';

/** An order or a delivery in the book of its provider. */
interface Source {
  /**
   * The company whose book holds the bill. Ids of goods, shops and partners in the bill are that
   * company's, and have to be looked up there.
   */
  provider: AccountSet;
  bill: Bill;
}

/** Bills of different companies may have the same id. */
const keyOf = ({ provider, bill }: Source) => `${provider.profile.epid}-${bill.id}`;

/** With the version, so that nobody takes in what they have not seen. */
const pkOf = (source: Source) => `${keyOf(source)}-${source.bill.version}`;

/**
 * How a purchase remembers the delivery it came from. It leaves out the version, so that a
 * delivery still counts as taken after its provider has edited it.
 */
const deliverySource = ({ provider, bill }: Source) => ({
  srcEpid: provider.profile.epid,
  srcBillno: bill.billno,
});

/** Deliveries that their provider has voided, or given to another customer, after they were taken in. They are shown empty. */
function withdrawnSources({ set }: Call, provider: AccountSet): Source[] {
  const remark = set.say(['供应商已撤销', 'Withdrawn by the supplier']);
  // The number under which the provider keeps this company as a customer, which is what its bills
  // refer to.
  const customerId = partnerIdOf(provider, set.profile.epid);
  // Disabled sales have to be included here, unlike in sourcesOf. The test on the partner alone
  // would also let through the sales to all other customers, and takenFrom then keeps just those
  // that this company has taken in.
  return bookOf(provider)
    .bills(saleKind)
    .filter(({ state, partnerId }) => state === BillState.disabled || partnerId !== customerId)
    .filter((bill) => takenFrom(set, deliverySource({ provider, bill })))
    .map((bill) => ({ provider, bill: { ...bill, lines: [], charges: [], total: '0', remark } }));
}

/**
 * The orders and sales of this company at its providers that have goods to deliver, or else the complete deliveries. A sale
 * that was delivered in part is no delivery yet, since a purchase takes in all its goods.
 */
function sourcesOf(call: Call, isOpen: boolean): Source[] {
  return providersOf(call).flatMap((provider) => {
    const book = bookOf(provider);
    const linesOf = book.cached(trackedLines);
    const customerId = partnerIdOf(provider, call.set.profile.epid);
    // The check on customerId matters when the provider has no customer for this company:
    // otherwise undefined would equal the missing partner of a sale without a customer.
    const sources = book
      .validBills(...(isOpen ? [saleOrderKind, saleKind] : [saleKind]))
      .filter(({ partnerId }) => customerId && partnerId === customerId)
      // A bill without goods or charges is only a payment.
      .filter(({ lines, charges }) => lines.length + charges.length > 0)
      .filter((bill) => hasOpenLines(linesOf(bill)) === isOpen)
      .map((bill) => ({ provider, bill }));
    // Withdrawn sales have been taken in by definition, so among the lists they can appear only in
    // that of finished stock-ins.
    return isOpen ? sources : [...sources, ...withdrawnSources(call, provider)];
  });
}

/** The bill as it is now, also for a page that was opened from an older list. */
function sourceOf(call: Call, pk: string, isOpen: boolean): Source {
  // Drops the version: 7002-15-3 becomes 7002-15. This needs company numbers and bill ids without
  // a hyphen.
  const key = pk.split('-', 2).join('-');
  // Searching in sourcesOf rather than opening the bill directly means that an id of somebody
  // else's bill, or of one in the other state, isn't found.
  const source = sourcesOf(call, isOpen).find((one) => keyOf(one) === key);
  if (source) return source;
  throw new Refusal(
    ['单据不存在或已变更，请刷新列表', 'This bill has changed or was voided. Refresh the list.'],
    -1,
    { msgId: CHANGED_MEANWHILE },
  );
}

/** All lines of an order. A delivery has only the pieces that it brings. */
function shownLines({ provider, bill }: Source): TrackedLine[] {
  const book = bookOf(provider);
  const lines = book.cached(trackedLines)(bill);
  // Of 5 pieces with 3 delivered and 2 ended, this gives a line of 3. While a piece is still open,
  // it gives the full 5.
  return hasOpenLines(lines) ? lines : receivedLines(book, bill);
}

function rowOf(call: Call, source: Source): PartnerOrderRow {
  const { provider, bill } = source;
  const taken = takenFrom(call.set, deliverySource(source));
  const lines = bookOf(provider).cached(trackedLines)(bill);
  const isOpen = hasOpenLines(lines);
  // Must agree with shownLines: the bill's own number while pieces are open, and afterwards only
  // the pieces that came.
  const num = isOpen ? bill.totalNum : sumRows(shownLines(source), 'num');
  // Pieces wait for stock-in only if the delivery is complete and not taken. The number taken in
  // comes from the own purchases, so it can differ from the provider's, for example 5 against 0
  // for a withdrawn delivery. The money is the bill's total, even when ended pieces make the
  // number smaller.
  return {
    pk: pkOf(source),
    billNo: bill.billno,
    providerName: seesProviders(call)
      ? nameOf(call.set, partners, partnerIdOf(call.set, provider.profile.epid))
      : '',
    prodate: bill.prodate,
    pureNum: num,
    preInNum: isOpen || taken ? '0' : num,
    puredNum: taken?.num ?? '0',
    unDeliverNum: totalProgress(lines).open,
    pureMoney: bill.total,
  };
}

const lineOf = ({ provider }: Source, line: TrackedLine) => {
  // Colour and size are named as the provider names them, since the line holds the provider's ids.
  const { color, size } = skuNames(provider, line);
  return { colorName: color, sizeName: size, num: line.num, unDeliverNum: line.open, total: line.total };
};

function stylesOf({ set, origin }: Call, source: Source): PartnerOrderStyle[] {
  const { provider } = source;
  // Used for the provider's style and for the own one. When no style is found, as for goods that
  // aren't linked, the fields stay empty.
  const shown = (from: AccountSet, id?: string) => {
    const style = from.table(styles).find(id);
    return {
      styleId: style?.id ?? '',
      styleName: style?.name ?? '',
      styleCode: style?.code ?? '',
      fileId: style ? pictureUrls(origin, style) : [],
    };
  };
  // Only the grouping by style is needed here, so nothing is summed.
  const groups = sumGroups(shownLines(source), { by: ({ styleId }) => styleId, sum: [] });
  return [...groups].map(([styleId, { rows }]) => {
    // Links are kept for each colour and size. With one of two sizes linked, the own style is
    // shown already, but isLinked stays false, as the stock-in would still be refused.
    const own = rows.map((line) => ownSkuOf(set, provider.profile.epid, line));
    return {
      ...shown(provider, styleId),
      ownStyle: shown(set, own.find(Boolean)?.styleId),
      isLinked: own.every(Boolean),
      details: rows.map((line) => lineOf(source, line)),
    };
  });
}

function detailOf(call: Call, source: Source): { data: PartnerOrderDetail } {
  const { provider, bill } = source;
  // Charges are hidden along with the prices, because they are amounts too.
  const hidden = hiddenFields(call, { pureMoney: 'purprice', total: 'purprice', charges: 'purprice' });
  // Built with all amounts first. Those that the user may not see are taken out of the lines here
  // and out of the rest at the end.
  const detail = {
    ...rowOf(call, source),
    providerId: partnerIdOf(call.set, provider.profile.epid),
    shopName: nameOf(provider, shops, bill.shopId),
    remark: bill.remark,
    charges: providerCharges(call.set, provider, bill, shownLines(source)),
    styles: stylesOf(call, source).map((style) => ({
      ...style,
      details: style.details.map((line) => withoutHidden(line, hidden)),
    })),
  };
  return { data: withoutHidden(detail, hidden) };
}

/** The purchase lines of a delivery, at the provider's prices. Refuses goods without an own colour and size. */
function purchaseLines({ set }: Call, { provider, bill }: Source) {
  // Takes the received pieces, so ended ones don't reach the stock. They remain part of the bill's
  // total.
  const related = receivedLines(bookOf(provider), bill).map((line) => ({
    line,
    own: ownSkuOf(set, provider.profile.epid, line),
  }));
  // Keyed by colour and size, so that goods on several lines are named once in the refusal.
  const missing = new Map(
    related
      .filter(({ own }) => !own)
      .map(({ line }) => {
        const { style, color, size } = skuNames(provider, line);
        return [skuKey(line), `${style.code} ${style.name} (${color} ${size})`];
      }),
  );
  if (missing.size) {
    const names = [...missing.values()].join(set.say(['、', ', ']));
    throw new Refusal([`请先绑定商品：${names}`, `Link these goods first: ${names}`]);
  }
  // All lines have an own colour and size from here on, which the assertions below rely on. Prices
  // and totals are passed on as the provider has them and not worked out again.
  return related.map(({ line: { num, price, discount, realprice, total }, own }) => ({
    mat_propdres_styleid: own!.styleId,
    mat_propdres_colorid: own!.colorId,
    mat_propdres_sizeid: own!.sizeId,
    num,
    price,
    discount,
    realprice,
    total,
  }));
}

export const partnerOrderAnswers = [
  answer(partnerOps.orders, ({ listType, prodate1, prodate2, ...params }, call) => {
    requireRight(call, permissionMap.purchase.detail);
    // Turned into a number so that the strict comparisons below also work for a request that sends
    // it as text.
    const type = Number(listType);
    const isOpen = type === ListType.WAITING_DELIVERY;
    // Open bills are all listed. Complete ones are split by whether an own purchase has taken
    // them, so each is either waiting or stocked in, never both.
    const rows = sourcesOf(call, isOpen)
      .filter(
        (one) =>
          isOpen || Boolean(takenFrom(call.set, deliverySource(one))) === (type === ListType.HAS_STOCK_IN),
      )
      .sort((a, b) => newestFirst(a.bill, b.bill))
      .map((source) => rowOf(call, source));
    // Keeps the day and drops a time that may follow it.
    const days = { prodate1: prodate1?.slice(0, 10), prodate2: prodate2?.slice(0, 10) };
    const {
      rows: shown,
      count,
      sums,
    } = selectRows(
      rows,
      { ...params, ...days },
      {
        search: { providerName: ['providerName'] },
        sums: ['pureNum', 'preInNum', 'puredNum', 'unDeliverNum'],
        hidden: hiddenFields(call, { pureMoney: 'purprice' }),
      },
    );
    // The sums cover the selected rows and fall back to 0 where there is none.
    const { pureNum: total = '0', preInNum = '0', puredNum = '0', unDeliverNum = '0' } = sums;
    return { data: { rows: shown }, count, total, sum: { preInNum, puredNum, unDeliverNum } };
  }),

  answer(partnerOps.order, ({ id }, call) => {
    // The page of an order looks among open bills only. Once the last piece is delivered or ended,
    // an id from an older list is refused with the request to refresh.
    requireRight(call, permissionMap.purchase.detail);
    return detailOf(call, sourceOf(call, id, true));
  }),
  answer(partnerOps.delivery, ({ id }, call) => {
    requireRight(call, permissionMap.purchase.detail);
    return detailOf(call, sourceOf(call, id, false));
  }),

  answer(partnerOps.stockIn, ({ id, skipMsgIds }, call) => {
    requireRight(call, permissionMap.purchase.add);
    const { set } = call;
    // Finds the bill in its present state even if the id has an older version, so that the next
    // check can tell a changed delivery from one that is gone.
    const source = sourceOf(call, id, false);
    // Without this, a user who saw 5 pieces could take in 8 after the provider's edit.
    if (pkOf(source) !== id) {
      throw new Refusal(
        [
          '供应商已修改该发货单，请核对后再入库',
          'The supplier has changed this delivery. Check it before you stock it in.',
        ],
        -1,
        { msgId: CHANGED_MEANWHILE },
      );
    }
    // Checked again at this point because the list may be old. This refusal can't be skipped, as a
    // second stock-in would double both goods and debt.
    const stored = takenFrom(set, deliverySource(source));
    if (stored) {
      throw new Refusal(
        [
          `该发货已入库，采购单号${stored.billno}`,
          `This delivery has been stocked in already, with purchase bill ${stored.billno}.`,
        ],
        -1,
        { msgId: CHANGED_MEANWHILE },
      );
    }
    // Covers what takenFrom doesn't count, such as an order that was made from this delivery and
    // not yet received. The user may confirm this one and go on.
    warnOfTakenDelivery(set, { ...deliverySource(source), skipMsgIds });
    const { provider, bill } = source;
    // The lines are worked out before saveBill runs, so goods without a link stop the stock-in
    // with nothing saved. The source that is stored along with the bill is what marks the delivery
    // as taken from now on.
    return saveBill(
      call,
      {
        action: 'add',
        details: [...purchaseLines(call, source), ...purchaseCharges(set, provider, bill)],
        remark: bill.remark,
        ...deliverySource(source),
      },
      {
        kind: purchaseKind,
        rights: permissionMap.purchase,
        partnerId: partnerIdOf(set, provider.profile.epid),
        staffId: undefined,
        // The debt is the provider's total, whatever the own rounding parameters make of the lines.
        complete: (lines) => ({ lines, total: bill.total }),
      },
    );
  }),
];
