/*
 * Works out which sold pieces still have to be ordered from providers, and saves purchase orders
 * for them. The lines to deliver are the starting point: `orderedFor` tells how much of each is
 * covered by earlier purchases, and `needsOf` keeps the rest, which the answers group by provider
 * or show line by line. Saving links each purchase line to its sold line. `orderedFor` follows
 * that link back the next time, so the need shrinks by what was ordered.
 */
import { type OrderNeedFilter, orderNeedOps, type PurchaseOrderBody } from '@client/contract/purchaseOrders';
import { type BillLine, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openBalances } from '../../book/balances';
import { billNames, flagOf, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { saleKind } from '../../book/kinds/sale';
import { saleDeliveryKind } from '../../book/kinds/saleDelivery';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { linesToDeliver, linesToReceive, type OpenLine } from '../../book/openLines';
import { trackedLines } from '../../book/progress';
import { refuseChanged } from '../../book/refuseOutdated';
import { skuStock } from '../../book/stock';
import { stockShopOf } from '../../book/stockShopOf';
import type { AccountSet } from '../../core/AccountSet';
import { firstPictureUrl } from '../../core/addresses';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { lesser, minus, sumOf } from '../../core/numbers';
import { listOf, matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { savePurchaseOrder } from './purchaseOrders';

/** A sold line with pieces that nobody has ordered from the provider of its style yet. */
interface Need extends Partial<Record<keyof OrderNeedFilter, string>> {
  /**
   * The open pieces less those already ordered, as a text like all figures here. `needsOf` returns
   * only needs above 0.
   */
  num: string;
  prodate: string;
  offerid: string;
  line: OpenLine;
}

/** Follows the lines that a line was made from, up to the one that the customer ordered or bought first. */
function soldLines(book: Book): (lineId: string) => string {
  // Takes voided bills too. A purchase made for a sales bill that was voided later still has to
  // lead back to the customer's order.
  const sources = new Map(
    book
      .bills(purchaseOrderKind, purchaseKind, saleKind, saleDeliveryKind)
      .flatMap(({ lines }) => lines.map(({ id, source }) => [id, source?.lineId] as const)),
  );
  // A delivery line leads to its sales bill line and on to the order line. Lines of sales orders
  // are not in the map, so the search ends there.
  const soldLineOf = (lineId: string): string => {
    const sourceId = sources.get(lineId);
    return sourceId ? soldLineOf(sourceId) : lineId;
  };
  return soldLineOf;
}

/**
 * The open pieces of each sold line that were ordered from a provider. They are used up by deliveries only after they
 * have arrived: what the customer gets before that comes from the stock.
 */
function orderedFor(book: Book): ReadonlyMap<string, string> {
  const progressOf = trackedLines(book);
  const soldLineOf = soldLines(book);
  const supplies = new Map<string, { ordered: string; arrived: string }>();
  // The sequence of the bills matters: an arrival counts only up to what was ordered before it,
  // and a delivery uses only what had arrived by then.
  for (const bill of book.validBills(purchaseOrderKind, purchaseKind, saleKind, saleDeliveryKind)) {
    // Such a bill moves no goods itself. Its deliveries are counted instead, and counting both
    // would use up the pieces twice.
    if (bill.deliversLater) continue;
    for (const { id, num, terminated } of progressOf(bill)) {
      if (Number(num) <= 0) continue;
      const soldId = soldLineOf(id);
      const { ordered, arrived } = supplies.get(soldId) ?? { ordered: '0', arrived: '0' };
      if (bill.kind === purchaseOrderKind) {
        // Pieces whose order was ended will not come any more: 10 ordered and 10 ended leave 0.
        supplies.set(soldId, { ordered: minus(sumOf([ordered, num]), terminated), arrived });
      } else if (bill.kind === purchaseKind) {
        // Capped at what was ordered, so a purchase that has no order behind it covers nothing.
        supplies.set(soldId, { ordered, arrived: lesser(ordered, sumOf([arrived, num])) });
      } else {
        // With 6 ordered and none arrived, a delivery of 4 uses 0 and the 6 stay. After they have
        // arrived, a delivery of 5 uses 5 and leaves 1 for the customer's last piece.
        const used = lesser(arrived, num);
        supplies.set(soldId, { ordered: minus(ordered, used), arrived: minus(arrived, used) });
      }
    }
  }
  const covered = new Map<string, string>();
  // Sales bills come after their order, and are delivered first.
  for (const { id, open } of [...linesToDeliver(book)].reverse()) {
    const supply = supplies.get(soldLineOf(id));
    if (!supply) continue;
    const pieces = lesser(supply.ordered, open);
    covered.set(id, pieces);
    // An order and its sales bills share one supply. With 10 ordered, a bill with 10 open pieces
    // takes them all, and the 4 still open on the order get none.
    supply.ordered = minus(supply.ordered, pieces);
  }
  return covered;
}

/**
 * `withSales` adds the lines of sales bills to those of orders. The cover is worked out for both
 * in any case, so pieces claimed by a bill are not offered to its order when only orders are
 * shown.
 */
function needsOf(set: AccountSet, filter: object, withSales = false): Need[] {
  const book = bookOf(set);
  const ordered = book.cached(orderedFor);
  const openOn = book.cached(openBalances);
  const needs = linesToDeliver(book)
    .filter(({ type }) => withSales || type === saleOrderKind.type)
    .map((line): Need => {
      const { bill } = line;
      // The properties are named like those of the filter, which `matchingRows` applies to them at
      // the end.
      return {
        line,
        num: minus(line.open, ordered.get(line.id) ?? '0'),
        prodate: line.prodate,
        shopid: line.shopId,
        offerid: set.table(styles).get(line.styleId).dwid,
        sellerid: line.staffId,
        clientid: line.partnerId,
        billno: bill.billno,
        isPayed: flagOf(Number(openOn(bill)) >= 0),
      };
    })
    .filter(({ num }) => Number(num) > 0);
  return matchingRows(needs, filter, { search: { billno: ['billno'] } });
}

const byProvider = (set: AccountSet, needs: Need[]) =>
  [...sumGroups(needs, { by: ({ offerid }) => offerid, sum: ['num'] })].map(([id, { num }]) => ({
    id,
    dwname: nameOf(set, partners, id),
    num,
  }));

/**
 * What is in stock, and what `needs` can take of it: goods that are ordered from providers count as there, and what
 * all other sales are owed is left for them.
 */
function stockFigures(book: Book, needs: Need[], stockShopId: string) {
  // With 20 in stock, 6 coming, 15 owed and 10 of these in `needs`, 5 are left for others and 20 +
  // 6 - 5 = 21 are available.
  const listed = sumGroups(needs, {
    where: ({ line }) => line.bill.stockShopId === stockShopId,
    by: ({ line }) => skuKey(line),
    sum: ['num'],
  });
  const owed = sumGroups(linesToDeliver(book), {
    where: ({ bill }) => bill.stockShopId === stockShopId,
    by: skuKey,
    sum: ['open'],
  });
  const coming = sumGroups(linesToReceive(book), {
    where: ({ bill }) => bill.stockShopId === stockShopId,
    by: skuKey,
    sum: ['open'],
  });
  // The groups are made once, and the returned function only looks up the goods of each line.
  return (line: BillLine) => {
    const sku = skuKey(line);
    const invnum = skuStock(book, stockShopId, line);
    // The covered part of a listed line stays in here and is balanced by the goods to come: of 10
    // open pieces with 6 on order, 4 are listed, and the other 6 cancel out the 6 that are coming.
    const owedToOthers = minus(owed.get(sku)?.open ?? '0', listed.get(sku)?.num ?? '0');
    const supply = sumOf([invnum, coming.get(sku)?.open]);
    return { invnum, availableNum: minus(supply, owedToOthers) };
  };
}

/** Refuses an order for sold lines that have been delivered, changed or ordered since the user loaded them. */
function refuseChangedNeeds(set: AccountSet, details: PurchaseOrderBody['details']) {
  const book = bookOf(set);
  // Reads the needs without a filter and with sales bills, so that a line is found however the
  // user had narrowed the list.
  const needs = new Map(needsOf(set, {}, true).map(({ line, num }) => [line.id, num]));
  for (const { billid, originNum } of details) {
    // A line that needs nothing any more is missing from the map and counts as '0'. Details
    // without `originNum` are not compared.
    if (originNum === undefined || readFigure(originNum) === (needs.get(String(billid)) ?? '0')) continue;
    const sold = book.lines(saleKind, saleOrderKind).find(({ id }) => id === String(billid));
    if (sold) refuseChanged(set, sold.bill);
  }
}

export const orderNeedAnswers = [
  answer(orderNeedOps.providers, (params, { set }) =>
    listOf(byProvider(set, needsOf(set, params)), pagingOf(params), { sums: ['num'] }),
  ),
  answer(orderNeedOps.owedByProvider, (params, { set }) => {
    // `transferFind` is dropped because this answer includes sales bills in any case. The other
    // names are translated below to those of a `Need`.
    const {
      transferFind: _,
      shopId,
      providerId,
      deliverId,
      dwId,
      billNo,
      ...filter
    } = params.jsonParam ?? {};
    const names = {
      shopid: shopId,
      offerid: providerId,
      sellerid: deliverId,
      clientid: dwId,
      billno: billNo,
    };
    const rows = byProvider(set, needsOf(set, { ...filter, ...names }, true)).map(({ id, dwname, num }) => ({
      providerId: id,
      providerName: dwname,
      restNum: num,
    }));
    return pageOf(rows, pagingOf(params), { sums: ['restNum'] });
  }),
  answer(orderNeedOps.load, ({ jsonparam }, { set, origin, session }) => {
    const book = bookOf(set);
    // The order is for the shop of the user who is logged in, not for the one that sold the goods.
    const { depid: invid } = set.table(staff).get(session.login.staffId);
    const { transferFind, ...filter } = jsonparam;
    const needs = needsOf(set, filter, Boolean(transferFind));
    // The stock may be kept by another shop than `invid`, so the figures are read for the one that
    // `stockShopOf` names.
    const figuresOf = stockFigures(book, needs, stockShopOf(set, invid));
    const dwid = String(jsonparam.offerid);
    return {
      dwid,
      show_dwid: nameOf(set, partners, dwid),
      invid,
      show_invid: nameOf(set, shops, invid),
      details: needs.map(({ line, num }) => {
        const { style, color, size } = skuNames(set, line);
        return {
          ...figuresOf(line),
          billid: line.id,
          styleid: style.id,
          show_styleid: `${style.code},${style.name}`,
          colorid: line.colorId,
          show_colorid: color,
          sizeid: line.sizeId,
          show_sizeid: size,
          fileid: style.fileid,
          fileidSigned: firstPictureUrl(origin, style.fileid),
          price: style.purprice,
          num,
          clientInfo: billNames(set, line.bill).partner,
          rem: line.remark,
        };
      }),
    };
  }),
  answer(orderNeedOps.save, ({ jsonparam }, call) =>
    savePurchaseOrder(call, jsonparam, (lines) => {
      // Runs before the lines are linked, so a need that changed since loading stops the order.
      refuseChangedNeeds(call.set, jsonparam.details);
      const billIds = new Map(linesToDeliver(bookOf(call.set)).map(({ id, billId }) => [id, billId]));
      return {
        lines: lines.map((line) => {
          // Despite its name, `billid` holds the id of the sold line, as given out on loading. The
          // id of its bill is looked up among the lines to deliver.
          const lineId = String(line.extra['billid'] ?? '');
          const billId = billIds.get(lineId);
          // A line that was not made from an open sale stays without a source and so covers no
          // customer's need.
          return billId ? { ...line, source: { billId, lineId } } : line;
        }),
      };
    }),
  ),
];
