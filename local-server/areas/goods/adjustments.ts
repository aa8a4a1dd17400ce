/*
 * Changes the discount or prices of styles and keeps a record of what was changed. A request
 * either names styles, for a discount or a set of prices, or describes a price rule, which
 * applyPriceRule carries out. The three ways return details with the values before and after, and
 * one record is stored from them.
 */
import {
  type AdjustmentRecord,
  AdjustType,
  goodsOps,
  PriceId,
  type StyleAdjustment,
} from '@client/contract/goods';
import { permissionMap } from '@client/contract/permissions';
import { type AccountSet, defineTable } from '../../core/AccountSet';
import { answer } from '../../core/answer';
import { nameOf } from '../../core/names';
import { Refusal } from '../../core/Refusal';
import { requireRight } from '../../core/rights';
import { listOf } from '../../core/selectRows';
import { priceTypes } from '../../seed/dictionaries';
import { type Style, skuPrices, styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { priceChange, stylePrice } from '../selectMats/stylePrice';
import { stylesOf } from './cloudBill';
import { applyPriceRule, skuPriceField } from './repricing';

const adjustments = defineTable<AdjustmentRecord>('goodsAdjustments', () => []);

function adjustDiscount(set: AccountSet, chosen: Style[], discount: string): AdjustmentRecord['details'] {
  // Written as a negation so that text which is not a number is refused too, since NaN fails both
  // comparisons. 0.8 and 1 pass, 0 and 1.2 do not.
  if (!(Number(discount) > 0 && Number(discount) <= 1)) {
    throw new Refusal(['折扣须大于0且不超过1', 'The discount must be above 0 and at most 1.']);
  }
  return chosen.map(({ id, code, discount: before }) => {
    // `before` was taken from the chosen style above, ahead of this change.
    set.table(styles).change(id, { discount });
    return { styleid: id, code, before, after: discount };
  });
}

type Prices = Extract<StyleAdjustment, { prices: unknown }>['prices'];

function adjustPrices(set: AccountSet, chosen: Style[], prices: Prices): AdjustmentRecord['details'] {
  // The purchase price is not among the price types of the dictionary, so it is added by hand.
  const known = [
    PriceId.purchase,
    ...set
      .table(priceTypes)
      .all()
      .map(({ sid }) => sid),
  ];
  // Takes digits with optional decimals: 12 and 12.5 pass, while -3, .5 and an empty text do not.
  const isValid = ({ priceType, price }: Prices[number]) =>
    known.includes(String(priceType)) && /^\d+(\.\d+)?$/.test(price);
  // The whole list is checked before the first write, so one bad price leaves all prices as they
  // were.
  if (!prices.length || !prices.every(isValid)) throw new Refusal(['价格不正确', 'A price is not valid.']);
  const ids = new Set(chosen.map(({ id }) => id));
  for (const row of set.table(skuPrices).all()) {
    if (!ids.has(row.styleId)) continue;
    // A price is written only to fields that the SKU's row already has; no new fields are added to
    // it.
    const changes = prices
      .map(({ priceType, price }) => [skuPriceField(String(priceType)), price] as const)
      .filter(([field]) => field in row);
    if (changes.length) set.table(skuPrices).change(row.id, Object.fromEntries(changes));
  }
  // One detail per style and price: two styles with three prices give six.
  return chosen.flatMap(({ id, code }) =>
    prices.map(({ priceType, price }) => {
      // Read again for each price, so that the change made for the previous one is taken into
      // account.
      const style = set.table(styles).get(id);
      set.table(styles).change(id, priceChange(style, String(priceType), price));
      const before = stylePrice(set, style, priceType);
      return { styleid: id, code, priceType: String(priceType), before, after: price };
    }),
  );
}

export const adjustmentAnswers = [
  answer(goodsOps.adjust, ({ jsonparam: change }, call) => {
    const { set, session } = call;
    requireRight(call, permissionMap.goodsManage.edit);
    const record = (adjustType: string, details: AdjustmentRecord['details']) => {
      const opname = nameOf(set, staff, session.login.staffId);
      // An adjustment that touched no style leaves no record.
      if (details.length) set.table(adjustments).add({ adjustType, optime: '', opname, details });
    };
    // The presence of `styleids` tells the two shapes of a request apart. The adjustment runs as
    // an argument of `record`, so a refusal is thrown before anything is recorded.
    if (!('styleids' in change)) record(AdjustType.price, applyPriceRule(set, change));
    else if (change.adjustType === AdjustType.discount) {
      record(change.adjustType, adjustDiscount(set, stylesOf(set, change.styleids), change.discount));
    } else record(change.adjustType, adjustPrices(set, stylesOf(set, change.styleids), change.prices));
    return {};
  }),

  answer(goodsOps.adjustments, (params, { set }) => listOf(set.table(adjustments).all().reverse(), params)),
];
