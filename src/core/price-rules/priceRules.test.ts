/*
 * Checks the price arithmetic on plain numbers, and then the provider rules against a local test
 * service. The first two tests call the pure functions directly. The others resolve the rule
 * service from the container after starting a session, and count the requests that reached the
 * test service to tell a cached answer from a fetched one.
 */
import { container } from '@client/base/container/storeContainer';
import { priceRuleOps } from '@client/contract/priceRules';
import type { PriceType } from '@client/contract/session';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../local-server/testing';
import { PROVIDER_PRICE_RULE_PARAM, ProviderPriceRuleSvc } from './ProviderPriceRuleSvc';
import { derivePrice, linkagePrices } from './priceRules';

const type = (sid: string, priceValueField: string, rate: string, additional = ''): PriceType => ({
  sid,
  name: sid,
  priceValueField,
  rate,
  additional,
});

// Two decimals throughout. 63.5 × 2.4 is 152.4, which the digit 8 turns into 158 and a numeric 0
// into 150, so 0 counts as a digit. 3 − 5 is negative and gives 0 before the digit 9 is looked at.
test.each([
  [1.005, { rate: '1' }, 1.01],
  [40, { rate: '1.5', additional: '2' }, 62],
  [63.5, { rate: '2.4', mantissa: '8' }, 158],
  [63.5, { rate: '2.4', mantissa: 0 }, 150],
  [3, { rate: '1', additional: '-5', mantissa: '9' }, 0],
])('%p under the rule %j is %p', (base, rule, price) => {
  expect(derivePrice(base, rule, 2)).toBe(price);
});

test('prices follow through a chain, skip types without a rule and stop at a circle', () => {
  // Type 1 starts from price 0 and type 3 from type 1, so 10 becomes 20 and then 10. Type 2 has
  // neither rate nor addition, and type 4 starts from 51, which nothing here changes.
  const types = [type('3', '1', '0.5'), type('1', '0', '2'), type('2', '0', '0', '0'), type('4', '51', '1')];
  const linked = (source: string, items: PriceType[]) =>
    linkagePrices(source, 10, items, 2).map(({ propKey, props }) => `${propKey}=${props.paramValue}`);
  expect(linked('0', types)).toEqual(['stdprice1=20', 'stdprice3=10']);
  // Types 1 and 2 start from each other. The source is taken out of the candidates before the
  // search, so type 1 is not derived again from 20.
  expect(linked('1', [type('1', '2', '3'), type('2', '1', '2')])).toEqual(['stdprice2=20']);
});

describe('the rules of a provider', () => {
  const types = [type('1', '0', '2'), type('2', '51', '3', '1')];
  let service: TestService;
  beforeAll(async () => {
    service = await TestService.start();
  });
  afterAll(() => service.stop());

  async function start(isOn = '1') {
    await startLoadedTestSession(service, { params: { [PROVIDER_PRICE_RULE_PARAM]: isOn } });
    return container.resolve(ProviderPriceRuleSvc);
  }
  const requests = () => service.callsOf(priceRuleOps.ofProvider).length;

  test.each([
    ['0', '12'],
    ['1', 0],
    ['1', null],
  ])('are not requested with the parameter %p for the provider %p', async (isOn, dwid) => {
    // `toBe` demands the very same array, which shows that nothing was merged.
    expect(await (await start(isOn)).getEffectivePriceTypeItems(dwid, types)).toBe(types);
    expect(requests()).toBe(0);
  });

  test('replace the whole rule of their price type, except a missing basis', async () => {
    const svc = await start();
    // Both rules name type 2 and the later one wins, so the rate is 1.5. Its blank addition
    // becomes '0', its absent mantissa '', and the basis 51 stays.
    const dataList = [
      { priceTypeSid: 2, rate: 9 },
      { priceTypeSid: 2, rate: 1.5, additional: '  ' },
    ];
    service.change(priceRuleOps.ofProvider, { dataList });
    const [first, second] = await svc.getEffectivePriceTypeItems(12, types);
    expect(first).toBe(types[0]);
    expect(second).toEqual({ ...type('2', '51', '1.5', '0'), mantissa: '' });
  });

  test('are cached, even when empty, but a failure is not', async () => {
    const svc = await start();
    service.change(priceRuleOps.ofProvider, { dataList: undefined });
    expect(await svc.loadRules(12)).toBeNull();
    service.fail(priceRuleOps.ofProvider, { code: -1, msg: 'Busy' });
    expect(await svc.loadRules(12)).toBeNull();
    expect(svc.lastDegrade).toMatchObject({ dwid: '12', reason: 'Busy' });

    // The third request succeeds and is cached. Clearing provider 13 leaves it alone, and the text
    // '12' finds what the number 12 stored, so the count stays at 3.
    await svc.loadRules(12);
    svc.clearCache(13);
    expect(await svc.getEffectivePriceTypeItems('12', types)).toBe(types);
    expect(requests()).toBe(3);
    svc.clearCache(12);
    await svc.loadRules(12);
    expect(requests()).toBe(4);
  });

  test('are loaded again after a while, and kept if that fails', async () => {
    const svc = await start();
    const now = jest.spyOn(Date, 'now').mockReturnValue(0);
    const rules = (rate: string) => ({ dataList: [{ priceTypeSid: '2', rate }] });
    service.change(priceRuleOps.ofProvider, rules('2'));
    expect(await svc.loadRules(12)).toEqual(rules('2').dataList);
    // Exactly 60,000 ms is already too old, as the age must be below the limit. The failed reload
    // leaves the load time as it was, so the next call asks again and gets rate 3.
    now.mockReturnValue(60_000);
    service.fail(priceRuleOps.ofProvider, { code: -1, msg: 'Busy' });
    expect(await svc.loadRules(12)).toEqual(rules('2').dataList);
    service.change(priceRuleOps.ofProvider, rules('3'));
    expect(await svc.loadRules(12)).toEqual(rules('3').dataList);
    now.mockRestore();
  });
});
