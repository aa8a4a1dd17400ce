/*
 * Runs the store of the rule form against a local test service and checks what it sends, how a
 * saved rule opens again, how rows react to edits and pickers, and which faults it reports. Most
 * tests start from `newRule`, which names a rule and chooses its kind, then edit the table and
 * compare it as text through `tableOf`. No picker screen opens: `navigate` is mocked, and `pick`
 * calls the callbacks that the store passed to it. The service is reset after each test.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { CalcMethod, CalcRule, CalcType, commissionOps, type RulePart } from '@client/contract/commission';
import type { RuleKind } from '@client/vek-commission/rules/ruleKind';
import { rowLabel } from '@client/vek-commission/rules/ruleTable';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { sameValue } from '@/components/form-edit/formItem';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { startTestSession } from '@/core/session/testSession';
import { TestService } from '../../../../local-server/testing';
import { StaffCommissionRuleConfigFormStore as Store } from './StaffCommissionRuleConfigFormStore';

const navigate = jest.spyOn(masterNavigator, 'navigate').mockImplementation(() => {});
/**
 * Merely watched, so the real toast still runs. Its calls are cleared after each test, which the
 * check for no toast relies on.
 */
const showToast = jest.spyOn(toast, 'show');

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
  // A tablet opens the pickers in a side panel.
  deviceInfoUtil.isTablet = false;
  startTestSession(service, '13800000015');
});
afterEach(() => {
  service.reset();
  showToast.mockClear();
});
afterAll(() => service.stop());

async function open(id?: string | number) {
  const store = container.resolve(Store);
  await store.setup(id);
  return store;
}

/**
 * Setting the value alone would leave the old table in place; `onSelected` is what rebuilds it.
 * Sales and percentage apply unless `kind` overrides them.
 */
function choose(store: Store, kind: RuleKind) {
  store.updateItemPropsForKey(
    'rule',
    sameValue({ method: CalcMethod.sales, rule: CalcRule.percentage, ...kind }),
  );
  store.rowsMap.get('rule')!.onSelected!();
}

async function newRule(kind: RuleKind) {
  const store = await open();
  store.updateItemPropsForKey('name', sameValue('Test'));
  choose(store, kind);
  return store;
}

/** Presses the add button and returns these items from the picker that it opens. */
function pick(store: Store, items: Record<string, string>) {
  store.addRuleConfigDetail();
  // The category picker reports through `callback`, the entity pickers through `completeHanlder`;
  // the optional calls below skip the missing one. `{ Coats: '109' }` reaches the former as code
  // 109 with value Coats, and the latter as id and sid '109' with title Coats.
  const { callback, completeHanlder } = navigate.mock.lastCall![1] as Record<
    string,
    ((result: object) => void) | undefined
  >;
  const entries = Object.entries(items);
  callback?.({ selectedItems: entries.map(([value, code]) => ({ code: Number(code), value })) });
  completeHanlder?.(entries.map(([title, id]) => ({ id, title, originData: { sid: id } })));
}

const tableOf = (store: Store) =>
  store.ruleConfigDetails.map((row) => `${rowLabel(row, store.currentTableType)}: ${row.percent}`);
const lastSaved = () => service.callsOf(commissionOps.saveRule).at(-1)!.params as { mains: RulePart[] };

// Each case gives the table type, the kind, the way to fill the table and the rows expected after
// reopening. Fixed text rows need no filling. The picked name x does not come back, because a
// reopened rule shows the names from the service.
test.each<[string, RuleKind, (store: Store) => void, (string | RegExp)[]]>([
  [
    'numRange',
    { method: CalcMethod.pieces },
    (store) => store.addRuleConfigDetail(),
    ['0 - 1,000: 2.5', '1,000 - 2,000: 0'],
  ],
  ['text', { type: CalcType.specialOffer }, () => {}, ['Special price: 2.5', 'Regular price: 0']],
  ['class', { type: CalcType.category }, (store) => pick(store, { x: '401' }), ['Trench coats: 2.5']],
  ['brand', { type: CalcType.brand }, (store) => pick(store, { x: '2' }), ['Cloudline: 2.5']],
  [
    'provider',
    { type: CalcType.provider },
    (store) => pick(store, { x: '2002' }),
    [expect.stringMatching(/^\w{2}.+: 2.5$/)],
  ],
  [
    'date',
    { type: CalcType.period },
    (store) => store.addPeriod({ start: '2025-03-01', end: '2025-03-31' }),
    ['25-03-01 to 25-03-31: 2.5'],
  ],
])('a "%s" table is saved, opened and saved again unchanged', async (tableType, kind, fill, table) => {
  const store = await newRule(kind);
  fill(store);
  store.setPercent(0, '2.5');
  const { data } = await store.save();
  const [first] = lastSaved().mains;
  expect(first).not.toHaveProperty('id');
  // Only a category table sends this field, and 0 there means that subcategories count.
  expect(first?.notContainChild).toBe(tableType === 'class' ? 0 : undefined);

  const opened = await open(data!.id);
  expect(opened.currentTableType).toBe(tableType);
  expect(tableOf(opened)).toEqual(table);
  await opened.save();
  // The second save may differ from the first by the ids that the service gave out and by category
  // codes as text; all else must match.
  const details = first!.details!.map((row) => ({
    ...row,
    id: expect.any(String),
    mainid: data!.id,
    // The code of a category is a number in the picker, and text in a response.
    typeValue: row.typeValue && String(row.typeValue),
  }));
  expect(lastSaved()).toMatchObject({ id: data!.id, flag: '0', operateBy: '101' });
  expect(lastSaved().mains).toEqual([{ ...first, id: data!.id, ruleid: data!.id, details }]);
});

// These kinds are given as text. Method and type go out as numbers while the rule stays '7', and
// as that is not the percentage rule, a figure of 150 is accepted.
test.each<[RuleKind, object]>([
  [
    { method: '1', rule: '7', type: '5' },
    { calculationMethod: 1, calculationRule: '7', calculationType: 5 },
  ],
  [
    { method: '2', rule: '7' },
    { calculationMethod: 2, calculationRule: '7' },
  ],
])('the kind %j has no limit of 100, and its method and type are sent as numbers', async (kind, sent) => {
  const store = await newRule(kind);
  store.setPercent(0, '150');
  expect(store.fault).toBeUndefined();
  await store.save();
  // The rows are taken out so that the rest can be compared as a whole: an extra field such as
  // `notContainChild` would fail the test.
  const { details: _, ...part } = lastSaved().mains[0]!;
  expect(part).toEqual(sent);
});

test('a stopped rule without subcategories opens with both switches off', async () => {
  const store = await newRule({ type: CalcType.category });
  pick(store, { Coats: '109' });
  store.updateItemPropsForKey('flag', sameValue(false));
  store.setNotContainChild(false);
  const { data } = await store.save();
  // Both values are the reverse of their switches: off is sent as 1.
  expect(lastSaved()).toMatchObject({ flag: '1', mains: [{ notContainChild: 1 }] });

  const opened = await open(data!.id);
  expect([opened.rowsMap.get('flag')?.value, opened.notContainChild]).toEqual([false, false]);
  expect(opened.rowsMap.get('rule')?.subTitle).toBe('By sales->Percentage->Categories');
});

// From A and B with 7, picking C and B replaces categories and providers in the picked order, and
// B keeps its 7. Brands are appended, so A stays and B is not doubled. An empty pick clears
// categories but leaves providers and brands alone.
test.each([
  ['categories', CalcType.category, ['C: 0', 'B: 7'], []],
  ['providers', CalcType.provider, ['C: 0', 'B: 7'], ['C: 0', 'B: 7']],
  ['brands', CalcType.brand, ['A: 0', 'B: 7', 'C: 0'], ['A: 0', 'B: 7', 'C: 0']],
])('picking %s again keeps the figures of the rows that stay', async (_, type, afterPick, afterEmptyPick) => {
  const store = await newRule({ type });
  pick(store, { A: '1', B: '2' });
  store.setPercent(1, '7');
  // The entry with id 0 stands for no brand and must not become a row.
  pick(store, { C: '3', B: '2', ...(type === CalcType.brand && { None: '0' }) });
  expect(tableOf(store)).toEqual(afterPick);
  pick(store, {});
  expect(tableOf(store)).toEqual(afterEmptyPick);
});

test('a bound that is still being typed is settled before a tier is added or the rule is saved', async () => {
  const store = await newRule({ type: CalcType.tiers });
  store.setRangeHigh(0, '2500');
  store.addRuleConfigDetail();
  expect(showToast).not.toHaveBeenCalled();
  // Two keystrokes in one tier: the bound to go back to is still 3500, not the 4 typed in between.
  store.setRangeHigh(1, '4');
  store.setRangeHigh(1, '4,000');
  store.addRuleConfigDetail();
  expect(showToast).toHaveBeenCalledWith(expect.stringMatching(/“4,000” is not a number, so 3500 /));
  store.setRangeHigh(1, '5000');
  expect(store.settleRangeHigh()).toBe(false);
  // 10 lies below the tier's lower bound of 3500. `save` settles it itself, and the tier goes out
  // as 3500 to 3500.
  store.setRangeHigh(2, '10');
  await store.save();
  expect(showToast).toHaveBeenCalledWith(expect.stringMatching(/upper limit/));
  expect(lastSaved().mains[0]?.details?.map((row) => [row.rangeLow, row.rangeHigh])).toEqual([
    [0, 2500],
    [2500, 3500],
    [3500, 3500],
  ]);
});

test('only the last tier can be removed, and choosing the same kind starts the table anew', async () => {
  const store = await open('1');
  // Rule 1 opens with three tiers, so index 1 is not the last and this call changes nothing; the
  // next one removes index 2.
  store.removeRuleConfigDetail(1);
  store.removeRuleConfigDetail(2);
  expect(tableOf(store)).toEqual(['0 - 20,000: 1', '20,000 - 100,000: 1.5']);
  choose(store, store.rule);
  expect(tableOf(store)).toEqual(['0 - 1,000: 0']);
});

test.each<[RegExp, (store: Store) => void]>([
  [/rule name/, (store) => store.updateItemPropsForKey('name', sameValue('  '))],
  [/rule type/, (store) => store.updateItemPropsForKey('rule', sameValue(''))],
  [/at least one line/, (store) => store.removeRuleConfigDetail(0)],
  [/0 or more/, (store) => store.setPercent(0, '-1')],
  [/0 or more/, (store) => store.setPercent(0, '')],
  [/above 100/, (store) => store.setPercent(0, '101')],
])('a faulty rule gets the message %s', async (message, spoil) => {
  // The rule is valid before `spoil`, so the message stems from that one change.
  const store = await newRule({ type: CalcType.tiers });
  expect(store.fault).toBeUndefined();
  spoil(store);
  expect(store.fault).toMatch(message);
});
