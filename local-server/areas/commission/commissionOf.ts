/*
 * Calculates what one person's sales earn under the enabled rule. The sales are split by shop, and
 * within a shop each sale falls under at most one row of the rule. Each row's sales are summed as
 * money, profit or pieces, and its rate is applied to that sum. The results are rounded row by row
 * and then added up, so the total always equals the sum of its details.
 */
import {
  CalcMethod,
  CalcRule,
  CalcType,
  type CommissionFigures,
  type EarnedRow,
  type RuleRow,
  type ShopCommission,
  SPECIAL_OFFER,
} from '@client/contract/commission';
import type { AccountSet } from '../../core/AccountSet';
import { amount, sumOf, times } from '../../core/numbers';
import { sumGroups, sumRows } from '../../core/sums';
import type { StoredRule } from '../../seed/commissionRules';
import { goodsClasses } from '../../seed/dictionaries';
import { shops } from '../../seed/organisation';
import { enabledRule, rowsOfRule, ruleRecord } from './rules';
import type { Sale } from './salesOf';

/**
 * The fields that are added up over a person's shops here and summed again in the ranking.
 */
export const FIGURES = [
  'actualSalesNum',
  'actualSalesSum',
  'collectionMoney',
  'actualDeliverSum',
  'performance',
] as const;

/** A category, then its parents up to the root. */
function ancestry(set: AccountSet, classId: string | undefined): string[] {
  // The walk ends at a parent that is not found, so the parents must not form a circle.
  const category = set.table(goodsClasses).find(classId);
  return category ? [category.id, ...ancestry(set, category.parentid)] : [];
}

/**
 * Finds the row of the rule that a sale falls under. With tiers it is the same for all sales: the highest tier that
 * their sum has passed the lower bound of.
 */
function rowFinder(
  set: AccountSet,
  { part }: StoredRule,
  rows: RuleRow[],
  sales: Sale[],
): (sale: Sale) => RuleRow | undefined {
  // An undefined value, as from a sale without a style, matches no row, since `String` never
  // returns undefined.
  const rowOf = (value?: string) => rows.find(({ typeValue }) => String(typeValue) === value);
  switch (Number(part.calculationType)) {
    case CalcType.period:
      return ({ prodate }) =>
        rows.find(({ typeValue }) => {
          // '2020-01-01_2020-01-10' includes both its first and last day. Dates are compared as
          // text, and where periods overlap the earlier row wins.
          const [first = '', last = ''] = String(typeValue).split('_');
          return first <= prodate && prodate <= last;
        });
    case CalcType.category:
      return ({ style }) => {
        // Only the sale's own category counts here, so a rate for 109 does not reach a sale in
        // 401.
        if (Number(part.notContainChild)) return rowOf(style?.classid);
        // Choosing a category also adds its subcategories, at 0. Those rows must not hide the parent's rate.
        const nearestFirst = ancestry(set, style?.classid).flatMap((id) => rowOf(id) ?? []);
        // With 401 at 0 and its parent 109 at 5, a sale in 401 gets the row of 109. If all the
        // rates are 0, the nearest row is used, so the sale still appears in the details.
        return nearestFirst.find(({ percent }) => Number(percent)) ?? nearestFirst[0];
      };
    case CalcType.brand:
      return ({ style }) => rowOf(style?.brandid);
    case CalcType.provider:
      return ({ style }) => rowOf(style?.dwid);
    case CalcType.specialOffer:
      // The special offer row takes styles whose `special` is '1', and a row with another value
      // takes the rest. A sale without a style falls under neither.
      return ({ style }) =>
        style &&
        rows.find(({ typeValue }) => (String(typeValue) === SPECIAL_OFFER) === (style.special === '1'));
    default: {
      // The tier is chosen once, from all the sales passed in, and its rate applies to the whole
      // sum, not just to the part above the bound.
      const method = Number(part.calculationMethod);
      const reached = Number(sumRows(sales, method === CalcMethod.pieces ? 'num' : moneyField(method)));
      // A sum that equals a bound stays in the tier below: 1500.5 does not pass a `rangeLow` of
      // 1500.5. findLast relies on the rows being in ascending order. A sum that passes no bound
      // gets the first row.
      const tier = rows.findLast(({ rangeLow }) => reached > Number(rangeLow)) ?? rows[0];
      return () => tier;
    }
  }
}

const moneyField = (method: number) => (method === CalcMethod.profit ? 'profit' : 'total');

function earnedRows(set: AccountSet, rule: StoredRule, sales: Sale[]): EarnedRow[] {
  const rows = rowsOfRule(set, rule);
  const rowOf = rowFinder(set, rule, rows, sales);
  const isPerPiece = Number(rule.part.calculationRule) === CalcRule.perPiece;
  const field = isPerPiece ? 'num' : moneyField(Number(rule.part.calculationMethod));
  // A sale without a row is grouped under 'undefined', which is not looked up below, so it earns
  // nothing.
  const groups = sumGroups(sales, { by: (sale) => String(rowOf(sale)?.id), sum: [field] });
  return rows.flatMap((row) => {
    const base = groups.get(String(row.id))?.[field];
    // For pay per piece, `percent` is an amount: 15 pieces at 2 earn 30. Otherwise it is divided
    // by 100, so 500.5 at 2 earns 10.01.
    const rate = times(String(row.percent), isPerPiece ? '1' : '0.01');
    // A row without sales is left out. One whose sales cancel out stays, because the string '0' is
    // truthy.
    return base ? { ...row, base, performance: amount(times(base, rate)) } : [];
  });
}

/** One person's commission by the enabled rule. Each shop is calculated alone, so the shops add up to the whole. */
export function commissionOf(set: AccountSet, sales: Sale[]) {
  const rule = enabledRule(set);
  // Tiers are therefore reached in each shop separately: 1000 in each of two shops does not pass a
  // bound of 1500.
  const byShop = sumGroups(sales, {
    by: ({ shopId }) => shopId,
    sum: ['num', 'total', 'paid', 'delivered'],
  });
  const shopDetails = [...byShop].map(([shopId, shop]): ShopCommission => {
    const details = rule ? earnedRows(set, rule, shop.rows) : [];
    return {
      shopId,
      shopName: set.table(shops).get(shopId).name,
      actualSalesNum: shop.num,
      actualSalesSum: shop.total,
      collectionMoney: shop.paid,
      actualDeliverSum: shop.delivered,
      performance: sumOf(details.map(({ performance }) => String(performance))),
      rule: rule && ruleRecord(set, rule),
      details,
    };
  });
  const sums = FIGURES.map((field) => [field, sumOf(shopDetails.map((shop) => String(shop[field])))]);
  return { figures: Object.fromEntries(sums) as Record<keyof CommissionFigures, string>, shopDetails };
}
