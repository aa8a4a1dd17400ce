/*
 * Posts return notices to providers and from customers, brings each to its intended state, and
 * then adds two customer return orders. announcedLines draws goods from the main shop's current
 * stock, post saves the notice, and bringTo then disables it, books the returned pieces or leaves
 * it open. The result of a completed return goes through trade.countStock before the next notice
 * draws its goods.
 */
import { CHAIN_SHOP, ReturnNoticeState } from '@client/contract/returnNotices';
import dayjs from 'dayjs';
import type { Bill, BillKind, LineInput } from '../../book/Bill';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { customerReturnOrderKind } from '../../book/kinds/customerReturnOrder';
import { providerReturnNoticeKind } from '../../book/kinds/providerReturnNotice';
import { RETURNS_LOCATION } from '../../book/LocationStock';
import { pricedLine } from '../../book/lines';
import { returnGoods } from '../../book/returnNotices';
import { dayText } from '../../core/times';
import { type Style, styles } from '../goods';
import { WAREHOUSE } from '../params';
import type { Partner } from '../partners';
import { type SampleTrade, skusOf } from './SampleTrade';
import { mainShop } from './stockBills';

const { open, completed, voided } = ReturnNoticeState;

/** Three pieces of each of the first SKUs of a style that the main shop has in stock. */
function announcedLines(
  trade: SampleTrade,
  price: 'purprice' | 'stdprice1',
): { style: Style; lines: LineInput[] } {
  // More than three in stock means that the three announced pieces do not use up the SKU.
  const stockedSkus = (style: Style) =>
    skusOf(style).filter((sku) => trade.inStock(mainShop.shopId, sku) > 3);
  // Styles without such a SKU are left out of the draw, so the notice has at least one line.
  const style = trade.dice.pick(trade.stylesOnSale.filter((one) => stockedSkus(one).length));
  const lines = stockedSkus(style)
    .slice(0, 3)
    .map((sku) => pricedLine(sku, { num: '3', price: style[price], cost: style.purprice }));
  return { style, lines };
}

/**
 * An open notice leaves at the second check unchanged, and a voided one leaves there after it has
 * been disabled. `returned` is the number of pieces for each line of a completed notice.
 */
function bringTo(state: ReturnNoticeState, trade: SampleTrade, notice: Bill, returned: string) {
  trade.wait(5);
  const author = trade.authorOf(notice);
  if (state === voided) trade.book.disable(notice.id, author);
  if (state !== completed) return;
  // Keyed by line id, with the same number for every line. Provider notices get all '3' announced
  // pieces back, customer notices '2' of 3, so that one of them shows a shortfall.
  const nums = new Map(notice.lines.map(({ id }) => [id, returned]));
  trade.countStock(returnGoods(trade.book, notice, nums, author));
}

/** Two orders to receive: one with a style that is no longer sold, and one that has been under way for long. */
function postReturnOrders(trade: SampleTrade) {
  const { customers, set, stylesOnSale } = trade;
  const [style, other] = stylesOnSale;
  // The first style whose delflag is not '0', or the second style on sale if there is none.
  const discontinued =
    set
      .table(styles)
      .all()
      .find(({ delflag }) => delflag !== '0') ?? other;
  // A missing style adds no lines. Two styles with two or more SKUs each give four lines.
  const linesOf = (...returned: (Style | undefined)[]) =>
    returned.flatMap((one) =>
      one
        ? skusOf(one)
            .slice(0, 2)
            .map((sku) => pricedLine(sku, { num: '2', price: '90', cost: one.purprice }))
        : [],
    );
  // Without a partner nothing is posted. The key prodate is left out, not set to undefined, when
  // no day is given.
  const post = (partner: Partner | undefined, lines: LineInput[], prodate?: string) =>
    partner &&
    trade.postWithoutStock(customerReturnOrderKind, {
      ...mainShop,
      stockShopId: WAREHOUSE,
      partnerId: partner.id,
      lines,
      ...(prodate && { prodate }),
      extra: { receiverAddress: partner.addr, wmsLocatId: RETURNS_LOCATION },
    });
  post(customers[2], linesOf(style, discontinued));
  // Dated 40 days before the current trade day, which makes it the order that has been under way
  // for long.
  post(customers[3], linesOf(other), dayText(dayjs(trade.day).subtract(40, 'day').toDate()));
}

/** A notice of each kind in each state, and one from a chain shop. */
export function postReturnNotices(trade: SampleTrade) {
  const post = (kind: BillKind, partnerId: string, lines: LineInput[], extra = {}) =>
    trade.postWithoutStock(kind, { ...mainShop, partnerId, lines, extra });
  for (const state of [open, completed, voided]) {
    const { style, lines } = announcedLines(trade, 'purprice');
    bringTo(state, trade, post(providerReturnNoticeKind, style.dwid, lines), '3');
  }
  // The first three entries have no second element, so `extra` is undefined there and the default
  // of post, an empty object, applies.
  for (const [state, extra] of [[open], [completed], [voided], [open, { source: CHAIN_SHOP }]] as const) {
    const { lines } = announcedLines(trade, 'stdprice1');
    const { id } = trade.dice.pick(trade.customers);
    bringTo(state, trade, post(customerReturnNoticeKind, id, lines, extra), '2');
  }
  postReturnOrders(trade);
}
