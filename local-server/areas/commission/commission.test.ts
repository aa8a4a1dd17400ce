/*
 * Tests the commission operations against a running test service. The set-up posts January sales
 * by one seller, small enough to check by hand: 1000 for a shirt and 500.5 for a coat. Each
 * calculation case saves an enabled rule and reads the ranking back. All tests share one service,
 * so the rule that one of them enables stays in force for the next, and a test that needs a
 * certain rule enables it first.
 */
import {
  CalcMethod,
  CalcRule,
  CalcType,
  commissionOps,
  RankingKind,
  type RankingParams,
  type RulePart,
} from '@client/contract/commission';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { pricedLine } from '../../book/lines';
import { payment } from '../../book/payments';
import { sumOf } from '../../core/numbers';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

/** Before the sample bills. */
const JANUARY = { prodate1: '2020-01-01', prodate2: '2020-01-31' };
/**
 * An open period, so the sample bills count as well.
 */
const ALWAYS = { prodate1: '', prodate2: '' };
/**
 * Sells everything in the January bills, which is why the January ranking has a single row.
 */
const SELLER = '103';

let service: TestService;
let send: ReturnType<typeof testRequester>;

beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service, ENGLISH_LOGIN);
  const set = service.state.accountSet('7007');
  const book = bookOf(set);
  // The id is taken off the sample style, so that each copy gets one of its own from `add`.
  const { id: _, ...sample } = set.table(styles).get('10001');
  const newStyle = (fields: Partial<typeof sample>) => set.table(styles).add({ ...sample, ...fields }).id;
  // Category 401 is under 109, which is under 100.
  const shirt = newStyle({ classid: '401', brandid: '1', dwid: '1', special: '1', designer: '1' });
  // Differs from the shirt in category, brand, provider, special offer and designer, so a rule on
  // any of these can tell the two apart.
  const coat = newStyle({ classid: '201', brandid: '2', dwid: '2', special: '0', designer: '' });

  const line = (styleId: string, num: string, price: string) =>
    pricedLine({ styleId, colorId: '1', sizeId: '1' }, { num, price, cost: '0' });
  const goods = [line(shirt, '10', '60'), line(coat, '6', '50')];
  // The purchase comes before the sales because its prices become their cost. The profit is 10 ×
  // (100 − 60) + 5 × (100.1 − 50) = 650.5.
  book.post(purchaseKind, { shopId: '1', lines: goods }, { operatorId: SELLER });
  const sell = (prodate: string, bill: object) =>
    book.post(
      saleKind,
      { shopId: '1', staffId: SELLER, partnerId: '2001', prodate, ...bill },
      { operatorId: SELLER },
    );
  // Only 700 of the 1000 is paid, which gives the expected `collectionMoney`.
  sell('2020-01-10', {
    lines: [line(shirt, '10', '100')],
    payments: [payment(set, '1', 'finpay_cash', '700')],
  });
  // 5 × 100.1 = 500.5 is sold but not delivered, so `actualDeliverSum` stays at the shirt's 1000.
  sell('2020-01-20', { lines: [line(coat, '5', '100.1')], deliversLater: true });
  // A disabled bill must not count; its 9000 would show up in the expected sales sum.
  book.disable(sell('2020-01-20', { lines: [line(coat, '1', '9000')] }).id);
});
afterAll(() => service.stop());

const ranking = async (params: Omit<RankingParams, 'isNew'>) =>
  (await send(commissionOps.ranking, { ...params, isNew: 1 })).data!;

/**
 * Saves a rule that pays a percentage of sales, unless `part` says otherwise. Flag 0 means that it
 * is enabled.
 */
function enable(part: RulePart) {
  const mains = [{ calculationMethod: CalcMethod.sales, calculationRule: CalcRule.percentage, ...part }];
  return send(commissionOps.saveRule, { name: 'Test', flag: 0, mains });
}

/**
 * Pays 1 up to `bound` and 2 above it. The last tier ends at `bound` + 1, so a larger sum shows
 * what happens beyond all tiers.
 */
const tiers = (bound: number) => [
  { rangeLow: 0, rangeHigh: bound, percent: 1 },
  { rangeLow: bound, rangeHigh: bound + 1, percent: 2 },
];
/**
 * Object.entries puts integer keys in ascending order, however they are written: the special
 * offers case sends 0 before 1.
 */
const items = (calculationType: CalcType, percents: Record<string, number>): RulePart => ({
  calculationType,
  details: Object.entries(percents).map(([typeValue, percent]) => ({ typeValue, percent })),
});

// The sales of 1500.5 earn 1 % on the bound, 15.005 rounded to 15.01, and 2 % above the last tier,
// 30.01. The 15 pieces pass 14 and earn 2 each. The profit of 650.5 stays below 700 and earns 1 %,
// 6.51. Without child categories, the shirt in 401 matches no row, which leaves 2 % of the coat's
// 500.5.
test.each<[string, RulePart, string]>([
  ['a sum on the upper bound of a tier', { details: tiers(1500.5) }, '15.01'],
  ['a sum above the last tier', { details: tiers(1000) }, '30.01'],
  [
    'tiers of pieces, paid per piece',
    { calculationMethod: CalcMethod.pieces, calculationRule: CalcRule.perPiece, details: tiers(14) },
    '30',
  ],
  ['tiers of profit', { calculationMethod: CalcMethod.profit, details: tiers(700) }, '6.51'],
  ['the nearest category with a rate', items(CalcType.category, { 100: 1, 109: 5, 401: 0 }), '50'],
  [
    'categories without their children',
    { ...items(CalcType.category, { 109: 5, 201: 2 }), notContainChild: 1 },
    '10.01',
  ],
  ['brands', items(CalcType.brand, { 2: 10 }), '50.05'],
  ['providers', items(CalcType.provider, { 1: 3 }), '30'],
  ['special offers', items(CalcType.specialOffer, { 1: 3, 0: 2 }), '40.01'],
  ['periods, with their last day', items(CalcType.period, { '2020-01-01_2020-01-10': 4 }), '40'],
])('calculates the commission for %s', async (_, part, performance) => {
  await enable(part);
  // The sales figures are the same under each rule; only `performance` depends on it.
  expect((await ranking(JANUARY)).rows).toEqual([
    {
      ...{ rank: 1, deliver: SELLER, deliverName: 'Mia Walker', performance },
      ...{ actualSalesNum: '15', actualSalesSum: '1500.5', collectionMoney: '700', actualDeliverSum: '1000' },
    },
  ]);
});

test.each([RankingKind.staff, RankingKind.designer])(
  'every detail of ranking %d adds up to its row',
  async (ruleType) => {
    // Replaces the rule that the last calculation case left enabled.
    await send(commissionOps.enableRule, { id: '1' });
    const { rows, sum } = await ranking({ ...ALWAYS, ruleType });
    expect(rows.length).toBeGreaterThan(2);
    expect(sumOf(rows.map(({ performance }) => String(performance)))).toBe(sum?.performance);
    for (const { deliver, designerId, performance, actualSalesSum } of rows) {
      const { data } = await send(commissionOps.detail, {
        ...ALWAYS,
        ruleType,
        id: (deliver ?? designerId)!,
      });
      const earned = data!.shopDetails!.flatMap(({ details }) => details);
      expect(sumOf(earned.map((row) => String(row.performance)))).toBe(performance);
      // This holds while the rule pays on sales money and has a row for each sale. Under a rule
      // per piece, `base` would count pieces.
      expect(sumOf(earned.map(({ base }) => String(base)))).toBe(actualSalesSum);
    }
  },
);

test('filters by shop and position, and keeps the ranks under another sort', async () => {
  expect((await ranking({ ...JANUARY, shopid: '2' })).rows).toEqual([]);
  // The seller holds position 3, so position 2 finds nobody.
  expect((await ranking({ ...JANUARY, roleId: '2' })).rows).toEqual([]);
  expect((await ranking({ ...JANUARY, shopid: '1', roleId: '3' })).count).toBe(1);
  // In ascending order the first row is the one ranked last, so its rank equals the count. Ranks
  // given after this sort would start at 1 here.
  const { rows, count } = await ranking({ ...ALWAYS, orderBy: 'performance', orderByDesc: 0, pageSize: 1 });
  expect(rows).toMatchObject([{ rank: count }]);
});

test('at most one rule is enabled, and without one nothing is earned', async () => {
  await send(commissionOps.enableRule, { id: '1' });
  await send(commissionOps.enableRule, { id: '2' });
  const { data } = await send(commissionOps.rules, { pageSize: 0 });
  expect(data?.rows.filter(({ flag }) => flag === 0)).toMatchObject([{ id: '2' }]);

  // Without an enabled rule the sales figures remain, and only the commission falls to 0.
  await send(commissionOps.stopRule, { id: '2' });
  expect((await send(commissionOps.currentRule, {})).data).toBeUndefined();
  expect((await ranking(JANUARY)).rows).toMatchObject([{ actualSalesSum: '1500.5', performance: '0' }]);
});

test('a salesperson cannot change rules', async () => {
  await expect(testRequester(service, '13800000005')(commissionOps.enableRule, { id: '2' })).rejects.toThrow(
    /权限/,
  );
});

test('the manager of one shop sees the commission of that shop only', async () => {
  const manager = testRequester(service, SECOND_SHOP_LOGIN);
  // The manager's request names no shop, yet it has to give the same as the first login gets when
  // it asks for shop 2.
  const { data: all } = await manager(commissionOps.ranking, { ...ALWAYS, isNew: 1 });
  expect(all).toEqual(await ranking({ ...ALWAYS, shopid: '2' }));
});
