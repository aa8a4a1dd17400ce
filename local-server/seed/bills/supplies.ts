/*
 * Books where the sample shops' goods and money come from: opening stock, capital and partner
 * balances first, then purchases and purchase orders. The bills take their lines from linesAtCost,
 * which gets each quantity from a callback, so the caller decides whether the trade's dice are
 * rolled. These rolls come from one running sequence, so adding, dropping or reordering one shifts
 * what later bills draw.
 */
import { categoryAmount, incomeExpenseKind } from '../../book/kinds/incomeExpense';
import { openingBalanceKind } from '../../book/kinds/openingBalance';
import { openingStockKind } from '../../book/kinds/openingStock';
import { purchaseKind } from '../../book/kinds/purchase';
import { purchaseOrderKind } from '../../book/kinds/purchaseOrder';
import { pricedLine } from '../../book/lines';
import { negated } from '../../core/numbers';
import { sumRows } from '../../core/sums';
import { STYLE_COUNT, type Style, styles } from '../goods';
import { shops } from '../organisation';
import { partners } from '../partners';
import { type SampleTrade, skusOf } from './SampleTrade';

export const OWNER = '101';
export const MAIN_SHOP = '1';

/** Each shop pays its purchases from it. */
const CAPITAL = '300000';
const CAPITAL_CATEGORY = '7';

/**
 * Calls `num` once for each SKU, in SKU order, and only then drops the lines with no pieces. A
 * roll of 0 therefore still uses up a roll, and the result can be empty.
 */
export const linesAtCost = (style: Style, num: () => number) =>
  skusOf(style)
    .map((sku) => pricedLine(sku, { num: String(num()), price: style.purprice, cost: style.purprice }))
    .filter((line) => line.num !== '0');

export function postOpeningFigures(trade: SampleTrade) {
  const { set, dice } = trade;
  // The further styles of the large account set are stocked in one shop only, which keeps its start fast.
  const further = set.profile.isHuge ? set.table(styles).all().slice(STYLE_COUNT) : [];
  for (const { id: shopId, isWarehouse } of set.table(shops).all()) {
    const most = isWarehouse === '1' ? 60 : 14;
    const stocked = [...trade.stylesOnSale, ...(shopId === MAIN_SHOP ? further : [])];
    const lines = stocked.flatMap((style) => linesAtCost(style, () => dice.int(0, most)));
    trade.post(openingStockKind, { shopId, staffId: OWNER, lines });
    // The payment, the single charge and the total all carry CAPITAL, so the bill's two sides
    // agree.
    trade.postWithoutStock(incomeExpenseKind, {
      shopId,
      staffId: OWNER,
      payments: trade.payments(shopId, 'finpay_remit', CAPITAL),
      charges: [categoryAmount(CAPITAL_CATEGORY, CAPITAL)],
      total: CAPITAL,
    });
  }
  for (const { id: partnerId, startbalance } of set.table(partners).all()) {
    // The balance is compared as text, so only exactly '0' is skipped. The others are posted with
    // the sign turned: '-500' becomes a total of '500'.
    if (startbalance === '0') continue;
    trade.post(openingBalanceKind, {
      shopId: MAIN_SHOP,
      staffId: OWNER,
      partnerId,
      total: negated(startbalance),
    });
  }
}

/**
 * `bought` needs at least one style, and all of them from one provider, because the partner is
 * read from the first.
 */
function postPurchase(trade: SampleTrade, shopId: string, bought: Style[]) {
  const { dice } = trade;
  const lines = bought.flatMap((style) => linesAtCost(style, () => dice.int(2, 8)));
  // A purchase is paid in full or not at all. This roll comes after the quantities and before the
  // wait.
  const paid = dice.chance(0.85) ? sumRows(lines, 'total') : '0';
  trade.wait(dice.int(2, 6));
  trade.post(purchaseKind, {
    shopId,
    staffId: OWNER,
    partnerId: bought[0]!.dwid,
    lines,
    payments: trade.payments(shopId, 'finpay_remit', paid),
  });
}

/** A week's order from one provider, for each shop in turn. It rolls no dice, which would change all later bills. */
export function postWeeklyOrder(trade: SampleTrade, week: number) {
  const allShops = trade.set.table(shops).all();
  // The week picks the style directly and has to stay below the number of styles on sale. Only the
  // shop wraps around: with three shops, week 3 is back at the first.
  const style = trade.stylesOnSale[week]!;
  trade.post(purchaseOrderKind, {
    shopId: allShops[week % allShops.length]!.id,
    staffId: OWNER,
    partnerId: style.dwid,
    lines: linesAtCost(style, () => 10).slice(0, 4),
  });
}

export function postPendingPurchase(trade: SampleTrade) {
  const style = trade.dice.pick(trade.stylesOnSale);
  trade.postWithoutStock(purchaseKind, {
    shopId: MAIN_SHOP,
    staffId: OWNER,
    partnerId: style.dwid,
    lines: linesAtCost(style, () => trade.dice.int(2, 8)),
    isPending: true,
  });
}

/** The styles created today arrive in every shop, and one shop restocks from one provider. */
export function postPurchases(trade: SampleTrade) {
  const { set, dice, day, stylesOnSale } = trade;
  const shopIds = set
    .table(shops)
    .all()
    .map(({ id }) => id);
  for (const style of trade.styles.filter(({ optime }) => optime.startsWith(day))) {
    for (const shopId of shopIds) postPurchase(trade, shopId, [style]);
  }
  // Picking a style rather than a provider means that `ofProvider` holds at least that style.
  const { dwid } = dice.pick(stylesOnSale);
  const ofProvider = stylesOnSale.filter((style) => style.dwid === dwid);
  postPurchase(trade, dice.pick(shopIds), dice.pickSome(ofProvider, dice.int(1, 2)));
}
