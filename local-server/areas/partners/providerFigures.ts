/*
 * Works out what the company bought from one provider in a shop and period: pieces by class and
 * season, totals, a row per style, and the bills, colours and sizes of one style. Each request
 * starts from the same purchase lines in the caller's own book, narrowed to the provider and the
 * scope, and adds them up afresh. Money is left out of an answer unless the user may see costs, so
 * its fields can be missing.
 */
import { type ProviderGoodsRow, type PurchaseFigures, providerOps } from '@client/contract/providers';
import { skuKey } from '../../book/Bill';
import { newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { isInScope } from '../../book/ledger';
import { isGoods, purchaseCount, purchaseLines, salesLines, type TradeLine } from '../../book/tradeLines';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount, quotient } from '../../core/numbers';
import { seesCosts } from '../../core/rights';
import { pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { goodsClasses } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { dictionaries } from '../../seed/userData';

interface Scope {
  shopId?: string;
  startDate?: string;
  endDate?: string;
}

/**
 * Renames the fields to those that `isInScope` takes, and makes the filter once for all lines.
 */
const isIn = ({ shopId, startDate, endDate }: Scope) =>
  isInScope({ shopid: shopId, prodate1: startDate, prodate2: endDate });

/**
 * The common start of all answers below. The provider, the kind of line and the scope are settled
 * here, so callers only group and sum.
 */
function linesBought(set: AccountSet, providerId: string, scope: Scope): TradeLine[] {
  const { id } = set.table(partners).get(providerId);
  return purchaseLines(bookOf(set))
    .filter((line) => isGoods(line) && line.partnerId === id)
    .filter(isIn(scope));
}

/** Amounts are left out for a user who may not see purchase prices. */
function figuresOf(call: Call, lines: readonly TradeLine[]): PurchaseFigures {
  // Pieces and money taken in, before returns, which have figures of their own. With 10 pieces
  // taken for 500 and 2 returned for 100, the average price is 500 / 10 = 50.
  const purchaseNum = sumRows(lines, 'takenNum');
  const purchaseMoney = sumRows(lines, 'takenSum');
  return {
    purchaseNum,
    purchaseCount: purchaseCount(lines),
    backNum: sumRows(lines, 'backNum'),
    ...(seesCosts(call) && {
      purchaseMoney,
      backMoney: sumRows(lines, 'backSum'),
      avgPrice: amount(quotient(purchaseMoney, purchaseNum)),
    }),
  };
}

/** Pieces by a name of their style, in descending order. */
const piecesBy = (lines: readonly TradeLine[], nameOfStyle: (styleId: string) => string) =>
  [...sumGroups(lines, { by: ({ styleId }) => nameOfStyle(styleId), sum: ['num'] })]
    .map(([name, { num }]) => ({ name, num }))
    .sort((a, b) => Number(b.num) - Number(a.num));

function goodsRows(call: Call, providerId: string, scope: Scope): ProviderGoodsRow[] {
  const { set } = call;
  const byStyle = { by: ({ styleId }: TradeLine) => styleId, sum: ['num' as const] };
  // Sales of the whole book in the same scope, whoever supplied the pieces. A style that was
  // bought from two providers shows the same saleNum under both. The scope is given here because
  // these lines, unlike the bought ones, have not been filtered yet.
  const sold = sumGroups(salesLines(bookOf(set)), { ...byStyle, where: isIn(scope) });
  // Starts from the purchases, so a style that was sold but not bought in the scope has no row.
  // Each group holds at least one line, which is why the latest purchase date below can be taken
  // as present.
  return [...sumGroups(linesBought(set, providerId, scope), byStyle)].map(([styleId, { num, rows }]) => {
    const { code, name, fileid } = set.table(styles).get(styleId);
    return {
      ...{ styleId, code, name, fileid, ...figuresOf(call, rows) },
      actualNum: num,
      saleNum: sold.get(styleId)?.num ?? '0',
      main_optime: rows
        .map(({ prodate }) => prodate)
        .sort()
        .at(-1)!,
    };
  });
}

export const providerFigureAnswers = [
  answer(providerOps.classes, ({ dwId, shopId, prodate1: startDate, prodate2: endDate }, { set }) => ({
    dataList: piecesBy(linesBought(set, dwId, { shopId, startDate, endDate }), (id) =>
      nameOf(set, goodsClasses, set.table(styles).get(id).classid),
    ).map(({ name, num }) => ({ main_type: name, num })),
  })),
  answer(
    providerOps.goodsSpread,
    ({ providerId, shopId, prodate1: startDate, prodate2: endDate }, { set }) => {
      // Grouping goes by the name and not the id. Styles whose season is not in the dictionary are
      // added up together under an empty name.
      const seasons = dictionaries(set).sql_matseason;
      return {
        dataList: piecesBy(
          linesBought(set, providerId, { shopId, startDate, endDate }),
          (id) => seasons.find(({ sid }) => sid === set.table(styles).get(id).season)?.name ?? '',
        ),
      };
    },
  ),
  answer(providerOps.purchaseFigures, ({ jsonParam: { dwId, ...scope } }, call) => ({
    data: figuresOf(call, linesBought(call.set, dwId, scope)),
  })),
  answer(providerOps.purchaseDetails, (params, call) =>
    pageOf(goodsRows(call, params.dwId, params), pagingOf(params), {
      // The latest purchase comes first, and styles bought last on the same day follow by their
      // code.
      order: (a, b) => b.main_optime.localeCompare(a.main_optime) || a.code.localeCompare(b.code),
    }),
  ),

  answer(providerOps.stylePurchases, ({ dwId, styleId, ...scope }, call) => {
    const lines = linesBought(call.set, dwId, scope).filter((line) => line.styleId === styleId);
    // Summed from a group's lines, so that bills and skus show the same two figures. `total` is
    // absent, not 0, for a user who may not see costs.
    const sumsOf = (rows: readonly TradeLine[]) => ({
      num: sumRows(rows, 'num'),
      ...(seesCosts(call) && { total: sumRows(rows, 'total') }),
    });
    // Only groups the lines and sums nothing itself; the figures come from `sumsOf`.
    const groupsBy = (by: (line: TradeLine) => string) => [...sumGroups(lines, { by, sum: [] }).values()];
    const bills = groupsBy(({ bill }) => bill.id).map(({ rows }) => {
      // Any line of the group would do, since all of them belong to the same bill.
      const { id, billno, prodate } = rows[0].bill;
      return { id, billno, prodate, ...sumsOf(rows) };
    });
    const skus = groupsBy(skuKey).map(({ rows }) => {
      const { color, size } = skuNames(call.set, rows[0]);
      return { colorId: rows[0].colorId, color, size, ...sumsOf(rows) };
    });
    return { data: { sum: figuresOf(call, lines), bills: bills.sort(newestFirst), skus } };
  }),
];
