/*
 * Answers how much was earned per group of sales, and at what prices one style is offered and was
 * sold. For the groups, `groupings` supplies the key of a line, `sumGroups` adds up the lines,
 * `titleOf` and `figuresOf` make a row of each group, and `listOf` searches, sorts, totals and
 * hides. The ratios of the total row are worked out afterwards from its sums, since percentages
 * cannot be added.
 */
import { type ProfitFigures, ProfitGroup, type ProfitRow, profitOps } from '@client/contract/profits';
import { isGoods, isTaken, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount, percent, quotient } from '../../core/numbers';
import { hiddenFields, seesAmounts, seesCosts, seesPriceType } from '../../core/rights';
import { flattened, listOf, pagingOf } from '../../core/selectRows';
import { type Group, sumGroups } from '../../core/sums';
import { brands, priceTypes } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { staff } from '../../seed/organisation';
import { partners } from '../../seed/partners';
import { stylePrice } from '../selectMats/stylePrice';
import { reportedSales } from './reportedSales';
import { styleFields } from './reportRows';

/**
 * `by` gives the key of a line and `nameOf` the title of that key. Without `nameOf` the key itself
 * is the title, as for prices and days.
 */
interface Grouping {
  by(line: TradeLine): string;
  nameOf?(id: string): string;
  /** Groups by what the goods are, so that charges and rounding belong to no group. */
  isOfGoods?: true;
}

/** A line without a price type counts under that of its customer. */
const priceTypeOf = (set: AccountSet, { priceType, partnerId }: TradeLine) =>
  priceType || (set.table(partners).find(partnerId)?.pricetype ?? '').replace(/^0$/, '');

/**
 * Each entry is a function because keys and names are looked up in the account set of the call.
 */
const groupings: Record<ProfitGroup, (set: AccountSet) => Grouping> = {
  [ProfitGroup.style]: () => ({ by: ({ styleId }) => styleId, isOfGoods: true }),
  [ProfitGroup.customer]: (set) => ({
    by: ({ partnerId }) => partnerId,
    nameOf: (id) => nameOf(set, partners, id),
  }),
  [ProfitGroup.staff]: (set) => ({ by: ({ staffId }) => staffId, nameOf: (id) => nameOf(set, staff, id) }),
  [ProfitGroup.provider]: (set) => ({
    // The provider comes from the style as it is now, not from the sale, so giving a style another
    // provider also moves its earlier sales.
    by: ({ styleId }) => set.table(styles).get(styleId).dwid,
    nameOf: (id) => nameOf(set, partners, id),
    isOfGoods: true,
  }),
  [ProfitGroup.brand]: (set) => ({
    by: ({ styleId }) => set.table(styles).get(styleId).brandid,
    nameOf: (id) => nameOf(set, brands, id),
    isOfGoods: true,
  }),
  [ProfitGroup.priceType]: (set) => ({
    by: (line) => priceTypeOf(set, line),
    nameOf: (id) =>
      set
        .table(priceTypes)
        .all()
        .find(({ sid }) => sid === id)?.name ?? '',
    isOfGoods: true,
  }),
  // Prices that `amount` writes alike share a group.
  [ProfitGroup.price]: () => ({ by: ({ price }) => amount(price), isOfGoods: true }),
  [ProfitGroup.day]: () => ({ by: ({ prodate }) => prodate }),
};

type Sums = Pick<Group<TradeLine, 'profit' | 'cost' | 'total' | 'num'>, 'profit' | 'cost' | 'total' | 'num'>;

/** Not rounded, so that groupings of the same lines have the same sums. */
const figuresOf = ({ profit, cost, total, num }: Sums): ProfitFigures => ({
  profitval: profit,
  costProfitRatio: percent(profit, cost),
  saleProfitRatio: percent(profit, total),
  num,
  total,
  costsum: cost,
});

/**
 * A style gets its code and picture besides the name; other groups have only a title.
 */
function titleOf(call: Call, groupType: ProfitGroup, id: string) {
  if (groupType === ProfitGroup.style) {
    const { name, code, fileid, fileidSigned } = styleFields(call, id);
    return { groupname: name, code, fileid, fileidSigned };
  }
  const { nameOf: groupName } = groupings[groupType](call.set);
  // `??` falls back to the id only where the grouping has no `nameOf`. `||` then also catches an
  // empty name, so such a group reads "Not set".
  return { groupname: (groupName?.(id) ?? id) || call.set.say(['未设置', 'Not set']) };
}

export const profitAnswers = [
  answer(profitOps.groups, (params, call) => {
    const { groupType, name, lossFlag, ...filters } = flattened(params) as Record<string, string> & {
      groupType: ProfitGroup;
    };
    const { by, isOfGoods } = groupings[groupType](call.set);
    // `name` is left out of the filters because it searches the titles of finished groups, not
    // lines. `lossFlag` also needs the profit of a whole group.
    const sales = reportedSales(call, { ...filters, jsonparam: undefined });
    // A sale of goods for 400 with a charge of 10 totals 410 by customer but 400 by style.
    const lines = isOfGoods ? sales.filter(isGoods) : sales;
    const hidden = hiddenFields<keyof ProfitFigures>(call, {
      ...{ profitval: 'purprice', costProfitRatio: 'purprice', saleProfitRatio: 'purprice' },
      ...{ costsum: 'purprice', total: 'salesshowmoney' },
    });
    const seesProfit = seesCosts(call);
    const rows = [...sumGroups(lines, { by, sum: ['profit', 'cost', 'total', 'num'] })]
      .map(
        ([groupId, sums]): ProfitRow => ({
          groupId,
          ...titleOf(call, groupType, groupId),
          ...figuresOf(sums),
        }),
      )
      // For other users the selection would reveal what is hidden.
      .filter(({ profitval }) => {
        // A group with a profit of exactly 0 appears under neither flag, only when no flag is
        // given.
        if (!lossFlag || !seesProfit) return true;
        return lossFlag === '1' ? Number(profitval) < 0 : Number(profitval) > 0;
      });
    // Sorting by profit would give away the ranking to users who may not see it, so they get the
    // order by number.
    const figure = seesProfit ? 'profitval' : 'num';
    const { sumrow, ...list } = listOf<ProfitRow>(
      rows,
      { ...pagingOf(params), name },
      {
        search: { name: ['groupname', 'code'] },
        sums: ['profitval', 'costsum', 'total', 'num'],
        hidden,
        order:
          groupType === ProfitGroup.day
            ? (a, b) => b.groupId.localeCompare(a.groupId)
            : (a, b) => Number(b[figure]) - Number(a[figure]),
      },
    );
    // Hidden fields are missing here, so without `profitval` no ratio is added, and without
    // `total` only the one on cost. Styles earning 120 on 180 and -20 on 120 have ratios of 66.7
    // and -16.7, but together 100 on 300 is 33.3, not their average.
    const { profitval, costsum = '0', total } = sumrow;
    const ratios = profitval && {
      costProfitRatio: percent(profitval, costsum),
      ...(total && { saleProfitRatio: percent(profitval, total) }),
    };
    return { ...list, sumrow: { ...sumrow, ...ratios } };
  }),

  answer(profitOps.stylePrices, ({ jsonParam }, call) => {
    const styleId = String(jsonParam.styleId);
    const { set } = call;
    const style = set.table(styles).get(styleId);
    const sold = reportedSales(call, { styleid: styleId }).filter(isTaken);
    const byPrice = sumGroups(sold, { by: ({ price }) => amount(price), sum: ['takenNum'] });
    // A day's price is weighted by number: 3 pieces at 100 and 1 at 80 give 380 / 4 = 95.
    const byDay = sumGroups(sold, { by: ({ prodate }) => prodate, sum: ['takenNum', 'takenSum'] });
    // Without the right to see amounts, `soldAt` and `trend` are absent instead of empty. Price
    // types that give the style no price are left out.
    return {
      data: {
        salePrices: set
          .table(priceTypes)
          .all()
          .filter(({ sid }) => seesPriceType(call, sid))
          .map(({ sid, name }) => ({ name, price: stylePrice(set, style, sid) }))
          .filter(({ price }) => Number(price)),
        ...(seesAmounts(call, 'salesshowmoney') && {
          soldAt: [...byPrice]
            .map(([price, { takenNum }]) => ({ price, num: takenNum }))
            .sort((a, b) => Number(a.price) - Number(b.price)),
          trend: [...byDay]
            .map(([prodate, { takenNum, takenSum }]) => ({
              prodate,
              price: amount(quotient(takenSum, takenNum)),
            }))
            .sort((a, b) => a.prodate.localeCompare(b.prodate)),
        }),
      },
    };
  }),
];
