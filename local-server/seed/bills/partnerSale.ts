import { openingStockKind } from '../../book/kinds/openingStock';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { saleOrderKind } from '../../book/kinds/saleOrder';
import { pricedLine } from '../../book/lines';
import { type Style, styles } from '../goods';
import { RENAMED_STYLE } from '../relatedStyles';
import type { SampleTrade } from './SampleTrade';
import { linesAtCost, MAIN_SHOP, OWNER } from './supplies';

const M = '4';
const L = '5';
const FREIGHT = '901';

/** Code of the style, place of the colour, size and quantity. */
const lines: [code: string, color: number, sizeId: string, num: string][] = [
  ['HZ101', 0, M, '2'],
  ['HZ101', 1, M, '4'],
  ['HZ101', 1, M, '-1'],
  ['HZ102', 0, M, '3'],
  ['HZ102', 1, M, '2'],
  ['HZ103', 0, L, '5'],
  ['HZ104', 1, M, '2'],
  ['HZ105', 1, L, '6'],
  ['HZ106', 0, M, '3'],
];

/**
 * A sale to another sample company, with goods that the customer has, has in part and does not have. It follows the
 * opening figures, so that later changes of the sample bills leave its id, which the guide on scanning names.
 */
export function postPartnerSale(trade: SampleTrade, partnerId: string) {
  const all = trade.set.table(styles).all();
  const byCode = new Map(all.map((style) => [style.code, style]));
  const head = { shopId: MAIN_SHOP, staffId: OWNER };
  const sold = [...new Set(lines.map(([code]) => byCode.get(code)!))];
  trade.postWithoutStock(openingStockKind, {
    ...head,
    lines: sold.flatMap((style) => linesAtCost(style, () => 20)),
  });
  const priced = lines.map(([code, color, sizeId, num]) => {
    const { id: styleId, colorids, stdprice2: price, purprice: cost }: Style = byCode.get(code)!;
    return pricedLine({ styleId, colorId: colorids.split(',')[color]!, sizeId }, { num, price, cost });
  });
  const freight = pricedLine(
    { styleId: FREIGHT, colorId: '', sizeId: '' },
    { num: '1', price: '20', cost: '0' },
  );
  trade.postWithoutStock(saleKind, { ...head, partnerId, lines: priced, charges: [freight] });
}

/** Today's orders and deliveries of that customer: one with goods that it can stock in at once, and one without. */
export function postPartnerTrade(trade: SampleTrade, partnerId: string) {
  const head = { shopId: MAIN_SHOP, staffId: OWNER, partnerId };
  const line = (styleId: string, num: string) => {
    const { colorids, sizeids, stdprice2: price, purprice: cost } = trade.set.table(styles).get(styleId);
    const sku = { styleId, colorId: colorids.split(',')[0]!, sizeId: sizeids.split(',')[0]! };
    return pricedLine(sku, { num, price, cost });
  };
  trade.postWithoutStock(saleKind, { ...head, lines: [line(RENAMED_STYLE, '4')] });
  trade.postWithoutStock(saleKind, { ...head, lines: [line('9001', '3'), line('9002', '2')] });
  trade.postWithoutStock(saleOrderKind, { ...head, lines: [line('9003', '10'), line(RENAMED_STYLE, '6')] });
}

/** What the company bought of its provider's goods, and has sold today. */
export function postPartnerGoods(trade: SampleTrade) {
  const head = { shopId: MAIN_SHOP, staffId: OWNER };
  const style = trade.set.table(styles).get(RENAMED_STYLE);
  const bought = linesAtCost(style, () => 10);
  trade.postWithoutStock(purchaseKind, { ...head, partnerId: trade.set.profile.providerEpid, lines: bought });
  const { stdprice1: price, purprice: cost } = style;
  const sold = bought.slice(0, 2).map((line) => pricedLine(line, { num: '3', price, cost }));
  trade.postWithoutStock(saleKind, { ...head, partnerId: trade.regularCustomer.id, lines: sold });
}
