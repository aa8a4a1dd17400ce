import { BillState } from '@client/contract/bills';
import { type OrderNeedFilter, orderNeedOps, type PurchaseOrderBody } from '@client/contract/purchaseOrders';
import { type BillLine, skuKey } from '../../book/Bill';
import type { Book } from '../../book/Book';
import { openBalances } from '../../book/balances';
import { billNames, flagOf, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { readFigure } from '../../book/forms/readLines';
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
import { minus, negated, sumOf } from '../../core/numbers';
import { listOf, matchingRows, pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups } from '../../core/sums';
import { styles } from '../../seed/goods';
import { shops, staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { savePurchaseOrder } from './purchaseOrders';

/** A sold line with pieces that nobody has ordered from the provider of its style yet. */
interface Need extends Partial<Record<keyof OrderNeedFilter, string>> {
  num: string;
  prodate: string;
  offerid: string;
  line: OpenLine;
}

/** The sold line that ordered pieces are for. If its sales bill was voided, they are for the order again. */
function soldLineId(book: Book, { billId, lineId }: NonNullable<BillLine['source']>): string {
  const bill = book.get(billId);
  const line = bill.lines.find(({ id }) => id === lineId);
  return (bill.state === BillState.disabled && line?.source?.lineId) || lineId;
}

/**
 * The pieces that were ordered from providers for each sold line, and that the customer hasn't got yet. When an order is
 * billed, but delivered later, they are for the line of its sales bill.
 */
function orderedFor(book: Book): ReadonlyMap<string, string> {
  const progressOf = trackedLines(book);
  const ordered = new Map<string, string>();
  const add = (lineId: string, num: string) => ordered.set(lineId, sumOf([ordered.get(lineId), num]));
  for (const bill of book.validBills(purchaseOrderKind, saleKind, saleDeliveryKind)) {
    for (const { id, source, num, terminated } of progressOf(bill)) {
      if (!source || Number(num) <= 0) continue;
      if (bill.kind === purchaseOrderKind) {
        add(soldLineId(book, source), minus(num, terminated));
        continue;
      }
      const left = ordered.get(source.lineId) ?? '0';
      const used = Number(num) < Number(left) ? num : left;
      add(source.lineId, negated(used));
      if (bill.deliversLater) add(id, used);
    }
  }
  return ordered;
}

function needsOf(set: AccountSet, filter: object, withSales = false): Need[] {
  const book = bookOf(set);
  const ordered = book.cached(orderedFor);
  const openOn = book.cached(openBalances);
  const needs = linesToDeliver(book)
    .filter(({ type }) => withSales || type === saleOrderKind.type)
    .map((line): Need => {
      const { bill } = line;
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
  const listed = sumGroups(needs, { by: ({ line }) => skuKey(line), sum: ['num'] });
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
  return (line: BillLine) => {
    const sku = skuKey(line);
    const invnum = skuStock(book, stockShopId, line);
    const owedToOthers = minus(owed.get(sku)?.open ?? '0', listed.get(sku)?.num ?? '0');
    const supply = sumOf([invnum, coming.get(sku)?.open]);
    return { invnum, availableNum: minus(supply, owedToOthers) };
  };
}

/** Refuses an order for sold lines that have been delivered, changed or ordered since the user loaded them. */
function refuseChangedNeeds(set: AccountSet, details: PurchaseOrderBody['details']) {
  const book = bookOf(set);
  const needs = new Map(needsOf(set, {}, true).map(({ line, num }) => [line.id, num]));
  for (const { billid, originNum } of details) {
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
    const { depid: invid } = set.table(staff).get(session.login.staffId);
    const { transferFind, ...filter } = jsonparam;
    const needs = needsOf(set, filter, Boolean(transferFind));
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
      refuseChangedNeeds(call.set, jsonparam.details);
      const billIds = new Map(linesToDeliver(bookOf(call.set)).map(({ id, billId }) => [id, billId]));
      return {
        lines: lines.map((line) => {
          const lineId = String(line.extra['billid'] ?? '');
          const billId = billIds.get(lineId);
          return billId ? { ...line, source: { billId, lineId } } : line;
        }),
      };
    }),
  ),
];
