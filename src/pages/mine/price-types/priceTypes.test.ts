/*
 * Runs both price rule stores and the input check against a local test service. The service, the
 * session and one `PriceTypeStore` are created once and shared, and nothing here resets them
 * between tests, so saved changes carry over and the order of the tests matters. The helpers take
 * a price type through the same steps as its edit page. The provider tests at the end resolve
 * their own store before each test.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { paramOps } from '@client/contract/params';
import { priceRuleOps } from '@client/contract/priceRules';
import { ProviderPriceRuleSvc } from '@/core/price-rules/ProviderPriceRuleSvc';
import { derivePrice } from '@/core/price-rules/priceRules';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { UserStore } from '@/core/session/UserStore';
import { styles } from '../../../../local-server/seed/goods';
import { TestService } from '../../../../local-server/testing';
import { type PriceTypeItem, PriceTypeStore } from './PriceTypeStore';
import { ProviderPriceRuleStore } from './ProviderPriceRuleStore';
import { checkInput, SettingKind } from './ruleInput';

const LOGIN = '13800000015';

let service: TestService;
let store: PriceTypeStore;
beforeAll(async () => {
  // The service has to run before the session can start against it, and the store is resolved
  // last, once the session's data has loaded.
  service = await TestService.start();
  await startLoadedTestSession(service, { mobile: LOGIN });
  store = container.resolve(PriceTypeStore);
});
afterAll(() => service.stop());

/**
 * Loads the lists anew, so that the result does not rest on the rows `editPriceType` has put in
 * place locally. Undefined if neither list has the `sid`.
 */
async function stored(sid: string) {
  await store.getPriceTypeListData();
  return [...store.priceList, ...store.priceExtraList].find((row) => row.sid === sid);
}

/**
 * The order matters. `startEdit` takes the selected item as the original, so fields changed before
 * it would not count as changes, and `save` would pick the wrong request. Without a `sid` this
 * creates a new price type.
 */
async function edit(sid: string | undefined, fields: Partial<PriceTypeItem>) {
  const row = sid ? await stored(sid) : undefined;
  store.select(row);
  store.startEdit({ isEdit: Boolean(row), isDefault: Boolean(row?.isDefault) });
  store.change(fields);
  await store.save();
}

// An undefined message means that the text is accepted. "1,000" may be typed as an amount, but the
// next test shows that saving refuses it.
test.each([
  ['-', SettingKind.additional, undefined],
  ['-2.5', SettingKind.additional, undefined],
  ['', SettingKind.rate, undefined],
  ['1,000', SettingKind.additional, undefined],
  ['-', SettingKind.rate, 'Please enter a number'],
  ['1a', SettingKind.rate, 'Please enter a number'],
  ['-1', SettingKind.rate, 'The rate cannot be below 0'],
] as const)('typing "%s" into input %d is refused with: %s', (text, kind, message) => {
  // Spying again on a method returns the existing spy along with its earlier calls, so they are
  // cleared for each case. With no toast, the first call is undefined, which matches the accepted
  // cases.
  const show = jest.spyOn(toast, 'show').mockClear();
  expect(checkInput(text, kind)).toBe(!message);
  expect(show.mock.calls[0]?.[0]).toBe(message);
});

// The last case needs price type 2 to be the default: loading then sets `needSetDefault` on it,
// which `save` does not allow together with a `delflag` of "0".
test.each<[Partial<PriceTypeItem>, string]>([
  [{ name: ' ', rate: '2' }, 'Please enter a name'],
  [{ additional: '-' }, 'Please enter a number'],
  [{ additional: '1,000' }, 'Please enter a number'],
  [{ delflag: '0' }, 'The default price cannot be disabled'],
])('%j is refused before anything is sent', async (fields, message) => {
  await expect(edit('2', fields)).rejects.toThrow(message);
  // Both lists are checked because saving a rule can send two requests, the default first and then
  // the rule.
  expect([...service.callsOf(paramOps.save), ...service.callsOf(paramOps.savePriceTypes)]).toEqual([]);
});

// A rename leaves the rule unchanged and goes through `editPriceType`, which also sends the in-use
// flag. `save` derives it from `delflag`, so it must come out as 0 for price type 4 and 1 for 3.
test('a rename neither revives nor stops a price type', async () => {
  await edit('4', { delflag: '0' });
  await edit('4', { name: 'Club' });
  await edit('3', { name: 'Partner' });
  expect(await stored('4')).toMatchObject({ name: 'Club', delflag: '0' });
  expect(await stored('3')).toMatchObject({ name: 'Partner', delflag: '1' });
});

// The first edit leaves the rule alone and is saved as a dictionary entry. The second changes the
// rate and takes the path through `savePriceSetting`.
test('both kinds of save make a new default known to the session', async () => {
  await edit('1', { needSetDefault: true });
  expect(store.getDefaultPriceType()).toBe('1');
  await edit('2', { needSetDefault: true, rate: '1.3' });
  expect(store.getDefaultPriceType()).toBe('2');
});

// A new price type has no `sid` when it is saved, so `saveDefault` returns without sending
// anything. Its rate and amount are stored as zero, and `select` shows such a pair as two empty
// inputs.
test('a new extra price type gets the next number and cannot become the default at once', async () => {
  await edit(undefined, { name: 'Export', needSetDefault: true });
  expect(await stored('11')).toMatchObject({ name: 'Export', delflag: '1', rate: '0', isDefault: false });
  store.select(await stored('11'));
  expect(store.currentPriceTypeItem).toMatchObject({ rate: '', additional: '' });
});

// With an amount but no rate, `rateOf` supplies 1, since a rate of 0 would drop the basis from the
// price.
test('a rule without a rate only adds to the price', async () => {
  await edit('2', { rate: '', additional: '10' });
  expect(await stored('2')).toMatchObject({ rate: '1', additional: '10' });
});

test('updating prices applies the rule as the form does, to the goods of the period only', async () => {
  const rule = { rate: '1.5', additional: '2', mantissa: '9' };
  await edit('2', rule);
  const table = service.state.accountSet(String(container.resolve(UserStore).epid)).table(styles);
  const all = table.all();
  const inside = all.find(({ marketdate }) => marketdate)!;
  // Any other launch date will do, because the period below starts and ends on the date of
  // `inside`.
  const outside = all.find(({ marketdate }) => marketdate && marketdate !== inside.marketdate)!;
  await store.batchUpdateMatsPrice((await stored('2'))!, inside.marketdate!, inside.marketdate!);

  const priceOf = (pk: string) => table.get(pk).stdprice2;
  expect(priceOf(inside.id)).toBe(String(derivePrice(inside.purprice, rule, 2)));
  // Makes sure the price really moved. Otherwise the check above could pass on a price that
  // already had the expected value.
  expect(priceOf(inside.id)).not.toBe(inside.stdprice2);
  expect(priceOf(outside.id)).toBe(outside.stdprice2);
});

describe("a provider's rules", () => {
  const DWID = '9002';
  let rules: ProviderPriceRuleStore;
  // Looks the row up on each call, because every edit replaces its object and a row kept from
  // before would show old values.
  const row = (sid: string) => rules.rows.find(({ priceTypeSid }) => priceTypeSid === sid)!;
  beforeEach(() => {
    rules = container.resolve(ProviderPriceRuleStore);
  });

  test('refuse a basis that leads in a circle', async () => {
    await rules.load(DWID);
    // The calls run from left to right and build the chain 3 → 2 → 1, which the next choice would
    // close.
    expect([rules.onBasisChange(row('2'), '1'), rules.onBasisChange(row('3'), '2')]).toEqual([true, true]);
    expect(rules.onBasisChange(row('1'), '3')).toBe(false);
    expect(row('1').priceValueField).toBe('0');
  });

  test('apply right after the save, with the placeholder of an empty input', async () => {
    const ruleSvc = container.resolve(ProviderPriceRuleSvc);
    // Asking before the save lets the service keep the empty result, so the same question
    // afterwards shows whether the save cleared it.
    expect(await ruleSvc.loadRules(DWID)).toEqual([]);
    await rules.load(DWID);
    rules.onAdditionalChange(row('1'), '-5');
    await rules.save();
    // Only the amount was entered. The rate of 2.4 is the price type's own, sent in place of the
    // empty input.
    expect(await ruleSvc.loadRules(DWID)).toMatchObject([
      { priceTypeSid: '1', rate: '2.4', additional: '-5' },
    ]);

    // Price type 3 has no usable default rate, so 1 is sent. The rule for price type 1 is sent
    // again, as each save replaces all of them.
    rules.onAdditionalChange(row('3'), '10');
    await rules.save();
    expect(await ruleSvc.loadRules(DWID)).toContainEqual(
      expect.objectContaining({ priceTypeSid: '3', rate: '1', additional: '10' }),
    );
  });

  // Saving the empty rows left by a failed load would wipe the provider's rules. The test needs a
  // store that has never loaded, as an earlier success would let `save` go on.
  test('are not saved after a failed load', async () => {
    service.fail(priceRuleOps.config, { code: -1, msg: 'Busy' });
    await expect(rules.load(DWID)).rejects.toThrow('Busy');
    await expect(rules.save()).rejects.toThrow('Loading failed');
  });
});
