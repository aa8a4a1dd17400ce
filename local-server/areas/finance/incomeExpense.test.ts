/*
 * Checks that the account totals, classes, category sums and details agree with one another and
 * with the balances while an expense is saved, edited and disabled. Both tests share one service,
 * so figures are compared with those from before the change, and the first test disables its bill
 * at the end.
 */
import { accountOps } from '@client/contract/accounts';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
let send: ReturnType<typeof testRequester>;
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service);
});
afterAll(() => service.stop());

const [RENT, CLEANING] = ['3', '6'];
const EXPENSE = 2;
/**
 * A page size of 0 asks for all rows, so the sums below are not cut off at a page.
 */
const all = { pagesize: 0 };
const sum = (rows: { money?: string }[]) => rows.reduce((total, { money }) => total + Number(money), 0);

async function figures() {
  const { sumrow = {} } = await send(incomeExpenseOps.accountTotals, all);
  const { dataList: classes = [] } = await send(incomeExpenseOps.classes, { ...all, inouttype: EXPENSE });
  const { dataList: categories = [] } = await send(incomeExpenseOps.categorySums, all);
  // A category without lines has no row, which counts as 0 here.
  const amountOf = (id: string) => Number(categories.find((category) => category.id === id)?.money ?? 0);
  return {
    expense: Number(sumrow.outTotalMoney),
    classes: sum(classes),
    rent: amountOf(RENT!),
    cleaning: amountOf(CLEANING!),
  };
}

test('an expense counts in the totals, the classes and its categories, and an edit replaces its lines', async () => {
  const before = await figures();
  expect(before.classes).toBeCloseTo(before.expense);
  // Gives the change since the start, rounded to cents, because `toEqual` is exact and subtracting
  // decimals can leave tiny remainders.
  const grown = async () => {
    const now = await figures();
    return Object.fromEntries(
      Object.entries(now).map(([name, value]) => [
        name,
        Math.round((value - before[name as keyof typeof now]) * 100) / 100,
      ]),
    );
  };
  const head = { inouttype: EXPENSE, accountid: '4' };
  const details = [
    { catid: RENT, money: '1000' },
    { catid: CLEANING, money: '80.50' },
  ];
  const { pk = '' } = await send(incomeExpenseOps.save, { jsonparam: { ...head, details } });
  // The two lines make 1000 + 80.5 = 1080.5, which must appear alike in the totals and the
  // classes.
  expect(await grown()).toEqual({ expense: 1080.5, classes: 1080.5, rent: 1000, cleaning: 80.5 });
  const cheaper = [{ catid: RENT, money: '900' }, details[1]!];
  // The edited lines carry no `pk` and are sent twice. They must replace the stored ones each
  // time: 900 + 80.5 stays 980.5 and does not double.
  for (const _ of ['saved', 'saved again']) {
    await send(incomeExpenseOps.save, { jsonparam: { ...head, pk, details: cheaper } });
  }
  expect(await grown()).toEqual({ expense: 980.5, classes: 980.5, rent: 900, cleaning: 80.5 });
  await send(incomeExpenseOps.disable, { pk });
  expect(await grown()).toEqual({ expense: 0, classes: 0, rent: 0, cleaning: 0 });
});

test('per account, the income less the expenses is its balance, and the details add up to their class', async () => {
  const { dataList: totals = [] } = await send(incomeExpenseOps.accountTotals, all);
  const { dataList: balances = [] } = await send(accountOps.balances, all);
  for (const { id, inTotalMoney, outTotalMoney } of totals) {
    const balance = balances.find((account) => account.id === id)?.balance;
    // Holds for each account that has movements; one without any has no row in the totals.
    expect(Number(inTotalMoney) - Number(outTotalMoney)).toBeCloseTo(Number(balance));
  }
  const { dataList: classes = [] } = await send(incomeExpenseOps.classes, all);
  for (const { billtype, inouttype, money } of classes) {
    // The direction is sent along with the type, because one type can form two classes.
    const { dataList = [] } = await send(incomeExpenseOps.sumDetails, { ...all, billtype, inouttype });
    expect(sum(dataList)).toBeCloseTo(Number(money));
  }
});
