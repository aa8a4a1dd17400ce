import { type ProviderGoodsRow, type PurchaseFigures, providerOps } from '@client/contract/providers';
import Decimal from 'decimal.js';
import type { Bill, BillLine } from '../../book/Bill';
import { skuKey } from '../../book/Bill';
import { newestFirst, skuNames } from '../../book/billRows';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import type { AccountSet } from '../../core/AccountSet';
import { answer, type Call } from '../../core/answer';
import { nameOf } from '../../core/names';
import { amount, negated, sumOf } from '../../core/numbers';
import { seesCosts } from '../../core/rights';
import { pageOf, pagingOf } from '../../core/selectRows';
import { sumGroups, sumRows } from '../../core/sums';
import { goodsClasses } from '../../seed/dictionaries';
import { styles } from '../../seed/goods';
import { partners } from '../../seed/partners';
import { dictionaries } from '../../seed/userData';

type Line = BillLine & { bill: Bill };

interface Scope {
  shopId?: string;
  startDate?: string;
  endDate?: string;
}

const isIn =
  ({ shopId, startDate, endDate }: Scope) =>
  ({ bill }: Line) =>
    (!Number(shopId) || bill.shopId === shopId) &&
    bill.prodate >= (startDate || '') &&
    bill.prodate <= (endDate || '9999');

function linesBought(set: AccountSet, providerId: string, scope: Scope): Line[] {
  const { id } = set.table(partners).get(providerId);
  return bookOf(set)
    .lines(purchaseKind)
    .filter(({ bill }) => bill.partnerId === id)
    .filter(isIn(scope));
}

/** Amounts are left out for a user who may not see purchase prices. */
function figuresOf(call: Call, lines: readonly Line[]): PurchaseFigures {
  const bought = lines.filter(({ num }) => Number(num) > 0);
  const returned = lines.filter(({ num }) => Number(num) < 0);
  const [purchaseNum, purchaseMoney] = [sumRows(bought, 'num'), sumRows(bought, 'total')];
  return {
    purchaseNum,
    purchaseCount: String(new Set(bought.map(({ bill }) => bill.id)).size),
    backNum: negated(sumRows(returned, 'num')),
    ...(seesCosts(call) && {
      purchaseMoney,
      backMoney: negated(sumRows(returned, 'total')),
      avgPrice: bought.length ? amount(new Decimal(purchaseMoney).dividedBy(purchaseNum)) : '0',
    }),
  };
}

/** Pieces by a name of their style, in descending order. */
const piecesBy = (lines: readonly Line[], nameOfStyle: (styleId: string) => string) =>
  [...sumGroups(lines, { by: ({ styleId }) => nameOfStyle(styleId), sum: ['num'] })]
    .map(([name, { num }]) => ({ name, num }))
    .sort((a, b) => Number(b.num) - Number(a.num));

function goodsRows(call: Call, providerId: string, scope: Scope): ProviderGoodsRow[] {
  const { set } = call;
  const byStyle = { by: ({ styleId }: Line) => styleId, sum: ['num' as const] };
  const sold = sumGroups(bookOf(set).lines(saleKind), { ...byStyle, where: isIn(scope) });
  return [...sumGroups(linesBought(set, providerId, scope), byStyle)].map(([styleId, { num, rows }]) => {
    const { code, name, fileid } = set.table(styles).get(styleId);
    return {
      ...{ styleId, code, name, fileid, ...figuresOf(call, rows) },
      actualNum: num,
      saleNum: sold.get(styleId)?.num ?? '0',
      main_optime: rows
        .map(({ bill }) => bill.prodate)
        .sort()
        .at(-1)!,
    };
  });
}

export const providerFigureAnswers = [
  // The book has no purchase orders yet, so nothing is left to receive.
  answer(providerOps.ordersToReceive, () => ({ dataList: [], sumrow: { diffnum: '0' } })),

  answer(providerOps.classes, ({ dwId, shopId, prodate1: startDate, prodate2: endDate }, { set }) => ({
    dataList: piecesBy(linesBought(set, dwId, { shopId, startDate, endDate }), (id) =>
      nameOf(set, goodsClasses, set.table(styles).get(id).classid),
    ).map(({ name, num }) => ({ main_type: name, num })),
  })),
  answer(
    providerOps.goodsSpread,
    ({ providerId, shopId, prodate1: startDate, prodate2: endDate }, { set }) => {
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
      order: (a, b) => b.main_optime.localeCompare(a.main_optime) || a.code.localeCompare(b.code),
    }),
  ),

  answer(providerOps.stylePurchases, ({ dwId, styleId, ...scope }, call) => {
    const lines = linesBought(call.set, dwId, scope).filter((line) => line.styleId === styleId);
    const sumsOf = (rows: readonly Line[]) => ({
      num: sumOf(rows.map(({ num }) => num)),
      ...(seesCosts(call) && { total: sumRows(rows, 'total') }),
    });
    const groupsBy = (by: (line: Line) => string) => [...sumGroups(lines, { by, sum: [] }).values()];
    const bills = groupsBy(({ bill }) => bill.id).map(({ rows }) => {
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
