/*
 * Checks how goods are priced, merged and checked for returns, mostly by running MatSvc against a
 * local service that is started once and shared by the tests. Tests that need MatSvc call start,
 * which passes on the parameters and adds a style and a partner; bills posted through goods then
 * form the history that the lookups read. Besides the results, tests compare marks left on lines
 * or targets and the calls that the service recorded, because a failed request and a skipped one
 * can return the same value.
 */
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { areaControlOps } from '@client/contract/areaControl';
import { selectMatOps } from '@client/contract/selectMats';
import { PartnerKind } from '@client/contract/values';
import { SubApi } from '@/core/api/SubApi';
import { Spu } from '@/core/database/entities/Spu';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { purchaseKind } from '../../../local-server/book/kinds/purchase';
import { reservedStyles } from '../../../local-server/seed/styleRules';
import { TestService } from '../../../local-server/testing';
import { BillType } from '../BillType';
import type { BillLine } from '../lines/billLine';
import { testLine } from '../lines/testLines';
import { CommonSvc } from './CommonSvc';
import { MatSvc } from './MatSvc';
import { BLACK, M, S, TestGoods } from './testGoods';
import { twoUnitText } from './twoUnitText';

const REFUSAL = { code: -1, msg: 'Refused' };

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(async () => {
  clearGlobalData();
  await service.stop();
});

/**
 * The SKUs from line belong to the style added here, so they match bills posted for styleid. A
 * negative num makes a return on a sale.
 */
async function start(params?: Record<string, string>) {
  const goods = await TestGoods.start(service, params);
  const styleid = goods.addStyle();
  const line = (num: number, size: string = S) => testLine({ sku: `${styleid}_${BLACK}_${size}`, num });
  return { goods, styleid, dwid: goods.addPartner(), line, svc: container.resolve(MatSvc) };
}

// Key '0' is a non-empty string, so it is kept and leads to purprice. Key '9' counts as none and
// gives way to the default. The wanted default '8' is not among the user's price types, so the
// first type, 1, is used.
test.each([
  [{ customerPriceKey: '0' }, {}, 'purprice', '0'],
  [{ customerPriceKey: '3' }, {}, 'stdprice3', '3'],
  [{ customerPriceKey: '9' }, {}, 'stdprice2', '2'],
  [{ special: 1 }, { sales_special_stdprice: '4' }, 'stdprice4', '4'],
  [{}, { default_stdprice: '8' }, 'stdprice1', '1'],
])('the price type of %j with %j is %s', async (asked, params, dataIndex, key) => {
  const { svc } = await start(params);
  expect(svc.getPriceTypeKey(asked)).toEqual({ key, dataIndex });
});

test('price types are offered by right, and extra ones unless a parameter switches them off', async () => {
  // Resolved again on each call, so that the second start is seen as well.
  const offered = () => container.resolve(CommonSvc).selectablePriceTypes.map(({ sid }) => String(sid));
  await start({ sales_show_ext_price: '0' });
  // Takes type 2 off the list, while the parameter above takes off type 10; both are back after
  // the next start.
  container.resolve(BizParamsStore).updateSensitiveField('stdprice2', '0');
  expect(offered()).toEqual(['1', '3', '4', '5']);
  await start();
  expect(offered()).toEqual(['1', '2', '3', '4', '5', '10']);
});

test('extra prices are laid over a copy of the record, and broken ones throw', async () => {
  const { svc } = await start();
  // Both entries set stdprice10, and the later one wins, giving 8.
  const style = { ...new Spu(), stdprice1: '5', extPrices: '[{"stdprice10":"7"},{"stdprice10":"8"}]' };
  expect(svc.handleExtPriceByMat(style)).toMatchObject({ stdprice1: '5', stdprice10: '8' });
  expect(style).not.toHaveProperty('stdprice10');
  expect(() => svc.handleExtPriceByMat({ ...style, extPrices: '[{' })).toThrow(SyntaxError);
});

test('a merge changes the list in place and removes a line that sums to zero', async () => {
  const { svc, line } = await start();
  // Adding 1 raises num from 2 to 3 and, since keepRestNum is set, restNum from 1 to 2. The later
  // merge of -3 ignores the sign, so it meets the same line and 3 - 3 = 0 removes it.
  const lines: BillLine[] = [{ ...line(2), restNum: 1 }];
  svc.mergeSameStyle(lines, line(1), false, true);
  expect(lines).toMatchObject([{ num: 3, restNum: 2, total: 30 }]);
  svc.mergeSameStyle(lines, line(-3), true);
  expect(lines).toEqual([]);
});

describe('last prices', () => {
  test('come from the newest bill of the kind, and flag the target', async () => {
    const { goods, svc, styleid, dwid } = await start();
    const provider = goods.addPartner({ dwxzcode: PartnerKind.provider });
    // The style lookup must find this bill, as it is a day newer than the next one. The SKU lookup
    // for size M must still give 170, because this bill does not contain that size.
    goods.post(dwid, styleid, [{ num: 1, price: 180, discount: 0.9 }], { daysAgo: 1 });
    goods.post(dwid, styleid, [{ num: 1, price: 170, sku: `${BLACK}_${M}` }], { daysAgo: 2 });
    goods.post(provider, styleid, [{ num: 1, price: 38 }], { kind: purchaseKind });

    const target = {};
    expect(await svc.loadLastPrice({ dwid, styleid, billType: BillType.Sale }, target)).toEqual({
      price: '180',
      discount: '0.9',
    });
    expect(target).toEqual({ loadLastPriceFlag: true });
    const purchase = await svc.loadLastPrice({ dwid: provider, styleid, billType: BillType.Purchase });
    expect(purchase?.price).toBe('38');
    const sku = { dwId: dwid, styleid, colorid: BLACK, sizeid: M, bizType: BillType.SaleReturnNoti };
    expect(await svc.loadSkuLastPrice(sku)).toEqual({ price: '170', discount: '1' });
    // For SaleReturnNoti the service sets bizType to undefined, so the request goes out without
    // the key.
    expect(service.callsOf(selectMatOps.lastSkuPrice)[0]?.params['jsonParam']).not.toHaveProperty('bizType');
  });

  test("come from the user's shop, also by colour and size", async () => {
    const { goods, svc, styleid, dwid } = await start();
    goods.post(dwid, styleid, [{ num: 1, price: 180 }], { daysAgo: 1 });
    // Has the same customer and style at another price, so 150 would show up if a lookup ignored
    // the shop.
    goods.post(dwid, styleid, [{ num: 1, price: 150 }], { shopId: '2' });
    const sku = { dwId: dwid, styleid, colorid: BLACK, sizeid: S, bizType: BillType.Sale };
    const found = [
      await svc.loadLastPrice({ dwid, styleid, billType: BillType.Sale }),
      await svc.loadSkuLastPrice(sku),
    ];
    expect(found).toMatchObject([{ price: '180' }, { price: '180' }]);
  });

  test.each([
    ['without a customer', { dwid: '0' }, {}],
    ['for a purchase batch', { billType: BillType.PurchaseBatch }, {}],
    ['when they are switched off', {}, { sales_use_lastsaleprice: '0' }],
  ])('are not requested %s', async (_, fields, params) => {
    const { svc, styleid, dwid } = await start(params);
    expect(await svc.loadLastPrice({ dwid, styleid, billType: BillType.Sale, ...fields })).toBeUndefined();
    // An undefined result alone would also fit a failed request; the empty call list proves that
    // the conditions are tested before anything is sent.
    expect(service.calls).toEqual([]);
  });

  test('a failure flags the target, and rejects only the SKU lookup', async () => {
    const { svc, styleid, dwid } = await start();
    service.fail(selectMatOps.lastSalePrice, REFUSAL);
    service.fail(selectMatOps.lastSkuPrice, REFUSAL);
    // One target per lookup, so that each flag is seen separately. False means that a request
    // failed, whereas a lookup that does not apply leaves the target without a flag.
    const targets = [{}, {}];
    expect(await svc.loadLastPrice({ dwid, styleid, billType: BillType.Sale }, targets[0])).toBeUndefined();
    const sku = { dwId: dwid, styleid, colorid: BLACK, sizeid: S, bizType: BillType.Sale };
    await expect(svc.loadSkuLastPrice(sku, targets[1])).rejects.toThrow();
    expect(targets).toEqual([{ loadLastPriceFlag: false }, { loadLastPriceFlag: false }]);
  });
});

describe('returns', () => {
  test('a return is overdue from the day on which the limit is reached', async () => {
    const { goods, svc, styleid, dwid, line } = await start();
    // The first purchase counts, so the second bill does not restart the period. With a limit of
    // 30, day 30 is already overdue by 1 day; with 31 it is not.
    goods.post(dwid, styleid, [{ num: 5 }], { daysAgo: 30 });
    goods.post(dwid, styleid, [{ num: 5 }]);
    const lines = [line(-1), line(1), line(-1, M)];
    expect(await svc.handleSkusForBackExpire(lines, dwid, 31)).toEqual([]);
    expect(await svc.handleSkusForBackExpire(lines, dwid, 30)).toEqual([lines[0]]);
    // These are the marks of the second run, which overwrote those of the first. The positive line
    // is no return and stays unmarked; size M was not bought, so it is marked false.
    expect(lines.map((each) => each.isBeyondBackLimit)).toEqual([true, undefined, false]);
    expect(lines[0]?.beyondBackLimitDays).toBe(1);

    // Clears the recorded calls of the two checks above. All three lines share one style, so
    // singleLineStylesOnly leaves none and no request follows.
    service.reset();
    expect(await svc.handleSkusForBackExpire(lines, dwid, 30, { singleLineStylesOnly: true })).toEqual([]);
    expect(service.calls).toEqual([]);
    service.fail(selectMatOps.returnCheck, REFUSAL);
    expect(await svc.handleSkusForBackExpire(lines, dwid, 30)).toEqual([]);
  });

  // A sale returns goods with a negative quantity, a return notice with a positive one, and a sale
  // order is not checked. The last two rows give the pieces per unit: one unit of 3 equals the 3
  // kept, one of 4 exceeds them.
  test.each([
    [BillType.Sale, -3, false],
    [BillType.Sale, -4, true],
    [BillType.Sale, 4, false],
    [BillType.SaleReturnNoti, 3, false],
    [BillType.SaleReturnNoti, 4, true],
    [BillType.SaleOrder, -4, false],
    [BillType.Sale, -1, false, 3],
    [BillType.Sale, -1, true, 4],
  ])(
    'bill kind %i with quantity %i after 3 were kept: warning %s',
    async (billType, num, warns, perUnit = 1) => {
      const { goods, svc, styleid, dwid, line } = await start();
      // Buying 5 and returning 2 leaves 3, the number that the warning calls bought.
      goods.post(dwid, styleid, [{ num: 5 }, { num: -2 }]);
      expect(
        await svc.checkReturnQuantities([{ ...line(num), conversionCoefficient: perUnit }], dwid, billType),
      ).toBe(
        warns
          ? 'More returned than bought, please check:\nItem [C2 S3] Bought: 3, returning: 4\n'
          : undefined,
      );
    },
  );
});

describe('area control', () => {
  test('passes without a request while it is off', async () => {
    const { svc } = await start();
    // Customer and style are both given, so only the switched-off parameter can be why no request
    // is sent.
    expect(await svc.validateStyleSelection(1, [10006])).toMatchObject({ valid: true });
    expect(service.calls).toEqual([]);
  });

  test('rejects a reserved style and a failed request', async () => {
    const { goods, svc, styleid, dwid } = await start({ sc_area_control: '1' });
    // Reserves the style for this customer, who may still take it while customer 1 is refused.
    goods.set.table(reservedStyles).add({ id: styleid, dwid });
    const validate = (customer: number) => svc.validateStyleSelection(customer, [Number(styleid)]);
    expect(await validate(Number(dwid))).toMatchObject({ valid: true });
    await expect(validate(1)).rejects.toThrow(/专营|reserved/);
    service.fail(areaControlOps.validate, REFUSAL);
    // The same customer was accepted above, so this rejection can only come from the failed
    // request.
    await expect(validate(Number(dwid))).rejects.toThrow();
    expect(await SubApi.getRegionControlAccess()).toMatchObject({ data: { sandboxAllowed: true } });
  });

  test('prefers an HTTPS line', async () => {
    await start();
    const get = jest.spyOn(netRequest, 'get').mockResolvedValueOnce({});
    // The HTTPS server stands second, so taking the first entry would fail the test.
    netRequest.setRequestConfig({ serverList: ['http://a.test/', 'https://b.test/'] });
    await SubApi.getValidators();
    // The list is shared by later requests and has to be cleared again.
    netRequest.setRequestConfig({ serverList: undefined });
    expect(get.mock.calls[0]?.[0]).toBe('https://b.test/sub/api/style-selection-validation/validators');
    get.mockRestore();
  });
});

// 27 is 2 * 12 + 3. A part that is zero is left out, a negative quantity puts the sign on both
// parts, and 12.1 - 12 must read 0.1 despite binary rounding. Zero comes back as a number, not as
// text.
test.each([
  [27, '2box3pc'],
  [24, '2box'],
  [5, '5pc'],
  [-27, '-2box-3pc'],
  [12.1, '1box0.1pc'],
  [0, 0],
])('%d pieces in two units read %j', (pieces, text) => {
  const units = [{ show_conversionUnit: 'pc' }, { show_conversionUnit: 'box', conversionCoefficient: '12' }];
  expect(twoUnitText(pieces, units)).toBe(text);
  // With a single unit there is nothing to split, so the number is returned unchanged.
  expect(twoUnitText(pieces, units.slice(0, 1))).toBe(pieces);
});
