/*
 * Runs the form, the flow and the overview of income and expenses against a local test service,
 * through their stores and without drawing anything. The helpers open a form, add a line and read
 * the expense total, so a test can compare what the form saved with what the overview then
 * reports. The service is shared by the whole file, which is why booking tests measure growth and
 * not absolute totals.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { readTypedNumber } from '@client/base/math/typedNumber';
import { incomeExpenseOps } from '@client/contract/incomeExpense';
import { permissionMap } from '@client/contract/permissions';
import { runInAction } from 'mobx';
import { sameValue } from '@/billing/items/billFormItem';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { ENGLISH_LOGIN as mobile } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { IncomeExpenseFlowStore } from './flow/IncomeExpenseFlowStore';
import { IncomeExpenseFormStore } from './form/IncomeExpenseFormStore';
import { IncomeExpenseApi } from './IncomeExpenseApi';
import { IncomeExpenseType } from './IncomeExpenseType';
import { RevenueExpenditureStore } from './overview/RevenueExpenditureStore';

/** The client sends a request on each server line before it gives up. */
const ATTEMPTS = 3;

/**
 * Bills booked by one test are still there for the next, as the service starts once. Only the
 * session is renewed before each test.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
beforeEach(async () => {
  await startLoadedTestSession(service, { mobile });
});
// Drops the global stores first, while the service that they talk to still runs.
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * The id and the type are set before loadData, so that loading already knows which bill is wanted.
 * Without an id the form is a new expense. Each call gives a store of its own, which lets a test
 * play two users.
 */
async function openForm(id?: string) {
  const store = container.resolve(IncomeExpenseFormStore);
  store.setId(id);
  store.type = IncomeExpenseType.expense;
  await store.loadData();
  return store;
}

/**
 * Fills the line that was just added, found as the last section. The category must exist under
 * exactly this name, or reading its title throws.
 */
function addLine(store: IncomeExpenseFormStore, category: string, amount: string) {
  store.addSection();
  const { key } = store.sections.at(-1)!;
  const entry = store.finCategorys.find(({ name }) => name === category)!;
  store.updateSectionItemPropsForKey(key, 'catid', { value: entry.title, paramValue: entry.key });
  store.setAmount(key, amount);
}

/**
 * The shop has to be set before load, which sends it with the request. The total arrives as text
 * and is turned into a number for the sums.
 */
async function openOverview() {
  const store = container.resolve(RevenueExpenditureStore);
  store.loadShopData();
  await store.load();
  return { store, expense: Number(store.sumrowData.outTotalMoney) };
}

// Each row has the typed text, the text the form keeps and the total. 19.9995 is rounded to 20,
// the minus of -20.5 is dropped, and 1,000 stays as typed but counts as 0, so that saving it is
// refused.
test.each([
  ['19.9995', '20', 20],
  ['1,000', '1,000', 0],
  ['-20.5', '20.5', 20.5],
])('%s that is typed key by key over another amount counts as %s', async (typed, shown, total) => {
  const store = await openForm();
  store.setAccount(store.finAccounts[0]!);
  addLine(store, 'Rent', '13');
  const { key, items } = store.sections[0]!;
  const amount = items.find((item) => item.key === 'money')!;
  // Plays the input field. It keeps the typed characters while the store holds the same number,
  // and otherwise takes over the store's text, to which the next character is then added.
  let text = '';
  for (const character of typed) {
    const next = readTypedNumber(text + character);
    if (amount.valueCheckProcessHandler!(next)) store.setAmount(key, next);
    text = next === amount.value ? text + character : String(amount.value);
  }
  expect([amount.paramValue, store.totalSum]).toEqual([shown, total]);
  if (!total) await expect(store.save()).rejects.toThrow('Enter a valid amount');
});

// The note is set while the request is still running, so the answer must not overwrite it when it
// arrives.
test('a note typed before the accounts have loaded stays', async () => {
  const store = container.resolve(IncomeExpenseFormStore);
  const loading = store.loadData();
  store.updateBasicItemPropsForKey('rem', sameValue('March'));
  await loading;
  expect(store.basicRowsMap.get('rem')?.value).toBe('March');
  expect(store.hasChanges).toBe(true);
});

test('an expense is booked once after a lost response, and an edit saved twice replaces its lines', async () => {
  const before = (await openOverview()).expense;
  // The difference is rounded to two decimals, because subtracting floating-point totals can leave
  // tiny remainders.
  const growth = async () => Math.round(((await openOverview()).expense - before) * 100) / 100;
  const store = await openForm();
  await expect(store.save()).rejects.toThrow('at least one line');
  addLine(store, 'Rent', '1000');
  await expect(store.save()).rejects.toThrow("Account can't be empty");
  store.setAccount(store.finAccounts[0]!);
  addLine(store, 'Cleaning', '80.499');
  expect([store.totalSum, store.canSave]).toEqual([1080.5, true]);

  // The answer is lost on every attempt, so the first save fails for the client although the
  // expense may be booked. After the second save the growth must be 1080.5 (1000 + 80.50), not
  // twice that.
  service.loseAnswer(incomeExpenseOps.save, ATTEMPTS);
  await expect(store.save()).rejects.toThrow();
  await store.save();
  expect([store.sections.length, await growth()]).toEqual([0, 1080.5]);

  // Relies on the list giving the bill that was just booked as its first entry.
  const { dataList = [] } = await container
    .resolve(IncomeExpenseApi)
    .fetchIncomeExpenseDataList({ pagesize: 1 });
  // The new total is 900 + 80.5 + 10 = 990.5.
  const edited = await openForm(dataList[0]?.id);
  edited.setAmount(edited.sections[0]!.key, '900');
  addLine(edited, 'Freight', '10');
  expect(edited.basicRowsMap.get('totalsum')?.value).toBe(990.5);
  // The colleague opens the bill before the edit is saved and so starts from the old version, with
  // 1000 in the first line.
  const colleague = await openForm(edited.id);
  colleague.setAmount(colleague.sections[1]!.key, '90');
  await edited.save();
  // Saving again must replace the lines. If it added them, the growth would be 1981.
  await edited.save();
  expect(await growth()).toBe(990.5);
  // The error is caught as a value, since its message and the version it carries are both needed
  // below.
  const refusal = await colleague.save().catch((error) => error);
  expect(refusal.message).toContain('changed meanwhile');
  // The colleague sees 1000 and 90.
  expect(refusal.message).toMatch(/\nAmount: 1080.5 → 990.5\n\n“Save mine” saves:\nAmount: 1000$/);
  // Accepting the newer version lets the colleague's save pass. Only the amount the colleague
  // changed wins: 900 and 10 come from the other edit and 90 from this one, which makes 1000.
  await colleague.overwriteVersion(refusal.extErrorInfo.version);
  await colleague.save();
  // The slice takes the category and the amount and skips the numbered title in front of them.
  expect(colleague.sections.map(({ items }) => items.map(({ value }) => value).slice(1, 3))).toEqual([
    ['Rent', '900'],
    ['Cleaning', '90'],
    ['Freight', '10'],
  ]);
  expect(await growth()).toBe(1000);
  // A disabled bill counts no longer, so the total is back where the test began.
  await edited.disableBill();
  expect(await growth()).toBe(0);
});

// The user keeps only the right to add income while the form holds an expense. The rights change
// after the form has loaded, so it is the save that is refused.
test('a bill is refused without the right to its kind', async () => {
  const store = await openForm();
  const permissionSvc = container.resolve(PermissionSvc);
  runInAction(() => {
    permissionSvc.permissionIds = [permissionMap.finance.incomeExpense.addIncome.id];
  });
  await expect(store.save()).rejects.toThrow('permission to add');
});

// Deleting index 1 removes the line with amount 2. The new line is then titled 03 like the one
// before it, yet Wages lands on the new line alone, because lines are found by key and not by
// title.
test('a line keeps its own key when an earlier one is deleted', async () => {
  const store = await openForm();
  for (const money of ['1', '2', '3']) addLine(store, 'Rent', money);
  store.deleteSectionAtIndex(1);
  addLine(store, 'Wages', '4');
  const shown = store.sections.map(({ items }) => [items[0]?.title, items[1]?.value]);
  expect(shown).toEqual([
    ['01', 'Rent'],
    ['03', 'Rent'],
    ['03', 'Wages'],
  ]);
});

// The early start date widens the period so that both sides have classes. The first click on the
// class tab loads the income side, and the switch loads the expenses.
test('the overview loads the side that is shown, and the other one after a change of the period', async () => {
  const { store } = await openOverview();
  store.setStartDate('2000-01-01');
  await store.clickAtIndex(1);
  expect(store.incomeStaticticsByClass.at(-1)?.billtype).toBe('30');
  await store.clickClassInOutItem();
  expect(store.outExpandList).not.toHaveLength(0);

  // From here on only new requests count. The refresh reloads the shown expenses and the accounts
  // and empties the income side, so moving between the tabs asks for nothing more and one request
  // remains.
  service.calls.length = 0;
  await store.refresh();
  expect([store.incomeStaticticsByClass, store.inExpandList]).toEqual([[], []]);
  await store.clickAtIndex(0);
  await store.clickAtIndex(1);
  const sides = service.callsOf(incomeExpenseOps.classes).map(({ params }) => params['inouttype']);
  expect(sides).toEqual(['2']);
});

// Six days ago until today makes seven days. The period ends today but was chosen by hand, so it
// must not move along with the date.
test('the overview keeps dates that were chosen, on the next day, too', async () => {
  const { store } = await openOverview();
  const lastSevenDays = [dateUtil.transferDaySinceToday(6), dateUtil.currentDate()] as const;
  store.setStartDate(lastSevenDays[0]);
  store.setEndDate(lastSevenDays[1]);
  // The clock is a day ahead only while load runs up to its first await, which is when the store
  // reads the date. The request itself needs real timers again.
  jest.useFakeTimers({ now: Date.now() + 86_400_000 });
  const loading = store.load();
  jest.useRealTimers();
  await loading;
  expect([store.startDate, store.endDate]).toEqual(lastSevenDays);
});

// Choosing a shop loads nothing by itself, so the refresh is needed before the accounts of the
// other shops appear.
test('the overview of all shops has the accounts of each', async () => {
  const { store } = await openOverview();
  const shopsOf = () => new Set(store.accountInOutData.map(({ invname }) => invname)).size;
  expect(shopsOf()).toBe(1);
  store.setShop('0');
  await store.refresh();
  expect(shopsOf()).toBeGreaterThan(1);
});

// The flow has to ask for the same period, shop and side as the overview, and its expense total
// has to equal the one shown there.
test('the flow lists, and exports, what the overview has chosen', async () => {
  const { store } = await openOverview();
  const flow = container.resolve(IncomeExpenseFlowStore);
  const { startDate: prodate1, endDate: prodate2, shopId: accountInvid } = store;
  const chosen = { prodate1, prodate2, accountInvid, inOutType: IncomeExpenseType.expense };
  flow.setParam(chosen);
  const movements = await flow.load(true);
  expect(movements).not.toHaveLength(0);
  const asked = { prodate1, prodate2, invid: accountInvid, inouttype: 2 };
  expect(flow.getPdfParam()).toEqual(asked);
  expect(flow.bottomItems).toEqual([
    {
      title: 'Total expenses',
      titleValue: container.resolve(BizParamsStore).moneyText(store.sumrowData.outTotalMoney),
    },
  ]);

  // With an account given, the request names the account in place of the shop.
  const [{ id: accountid = '' } = {}] = store.accountInOutData;
  const ofAccount = container.resolve(IncomeExpenseFlowStore);
  ofAccount.setParam({ ...chosen, accountid });
  expect(ofAccount.getPdfParam()).toEqual({ prodate1, prodate2, accountid, inouttype: 2 });
});
