import { CHAIN_SHOP, ReturnNoticeState } from '@client/contract/returnNotices';
import type { Bill, BillKind, LineInput } from '../../book/Bill';
import { customerReturnNoticeKind } from '../../book/kinds/customerReturnNotice';
import { providerReturnNoticeKind } from '../../book/kinds/providerReturnNotice';
import { pricedLine } from '../../book/lines';
import { returnGoods } from '../../book/returnNotices';
import type { Style } from '../goods';
import { type SampleTrade, skusOf } from './SampleTrade';
import { mainShop } from './stockBills';

const { open, completed, voided } = ReturnNoticeState;

/** Three pieces of each of the first SKUs of a style that the main shop has in stock. */
function announcedLines(
  trade: SampleTrade,
  price: 'purprice' | 'stdprice1',
): { style: Style; lines: LineInput[] } {
  const stockedSkus = (style: Style) =>
    skusOf(style).filter((sku) => trade.inStock(mainShop.shopId, sku) > 3);
  const style = trade.dice.pick(trade.stylesOnSale.filter((one) => stockedSkus(one).length));
  const lines = stockedSkus(style)
    .slice(0, 3)
    .map((sku) => pricedLine(sku, { num: '3', price: style[price], cost: style.purprice }));
  return { style, lines };
}

function bringTo(state: ReturnNoticeState, trade: SampleTrade, notice: Bill, returned: string) {
  trade.wait(5);
  const author = trade.authorOf(notice);
  if (state === voided) trade.book.disable(notice.id, author);
  if (state !== completed) return;
  const nums = new Map(notice.lines.map(({ id }) => [id, returned]));
  trade.countStock(returnGoods(trade.book, notice, nums, author));
}

/** A notice of each kind in each state, and one from a chain shop. */
export function postReturnNotices(trade: SampleTrade) {
  const post = (kind: BillKind, partnerId: string, lines: LineInput[], extra = {}) =>
    trade.postWithoutStock(kind, { ...mainShop, partnerId, lines, extra });
  for (const state of [open, completed, voided]) {
    const { style, lines } = announcedLines(trade, 'purprice');
    bringTo(state, trade, post(providerReturnNoticeKind, style.dwid, lines), '3');
  }
  for (const [state, extra] of [[open], [completed], [voided], [open, { source: CHAIN_SHOP }]] as const) {
    const { lines } = announcedLines(trade, 'stdprice1');
    const { id } = trade.dice.pick(trade.customers);
    bringTo(state, trade, post(customerReturnNoticeKind, id, lines, extra), '2');
  }
}
