/*
 * Checks the rules that turn parameters, role rights and permission ids into what the app shows
 * and offers. Most tests put values straight into the stores and read the rule back; the tests of
 * loading start a session against a local test service and inspect the calls it recorded. The
 * service is shared by all tests, so it is reset, and the global data cleared, before each one.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { isOfferedParam, unsetValueOf } from '@client/contract/offeredParams';
import { paramOps } from '@client/contract/params';
import { userDataOps } from '@client/contract/userData';
import { AppMode } from '@client/contract/values';
import { runInAction } from 'mobx';
import { startTestSession } from '@/core/session/testSession';
import { UserStore } from '@/core/session/UserStore';
import { TestService } from '../../../local-server/testing';
import { BizParamsStore } from './BizParamsStore';
import { catalogues } from './catalogues';
import { PermissionSvc } from './PermissionSvc';
import { BizRoleParams, BizSystemParams } from './paramCodes';
import { term } from './term';

let service: TestService;

beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  clearGlobalData();
});

/**
 * Resolves the store on each call, so that no test holds on to a reference from before
 * `clearGlobalData()`.
 */
const bizParams = () => container.resolve(BizParamsStore);
/**
 * Takes the place of a server answer: `{ sc_industry: '9' }` becomes `[{ name: 'sc_industry', val:
 * '9' }]`.
 */
const setParams = (params: Record<string, string>) =>
  bizParams().onGetSystemParams({ dataList: Object.entries(params).map(([name, val]) => ({ name, val })) });

test.each([
  ['310', '1', AppMode.VEK, '310'],
  ['310', '9', AppMode.VEK, '310_pro'],
  ['310', '9', AppMode.WMS_PRO, 'wms310'],
  ['wms311', '1', AppMode.WMS_PRO, 'wms311'],
  ['wms311', '9', AppMode.WMS_PRO, 'wms311_pro'],
])('the permission %s on device type %s in mode %s has the id %s', (id, deviceType, mode, held) => {
  const permissionSvc = container.resolve(PermissionSvc);
  // The login mode has to be set before the permission data arrives, because `onGetPermissionData`
  // derives the access mode from it.
  permissionSvc.appStore.setLoginMode(mode);
  permissionSvc.appStore.setCurrentAppMode(mode);
  setNetworkConfig({ deviceType });
  permissionSvc.onGetPermissionData({ powerids: held });
  expect(permissionSvc.hasPermission(id)).toBe(true);
  // Turns "310" into "3100", which still contains the wanted id as text. Only a comparison of
  // whole ids, after the split at commas, gives false here.
  permissionSvc.onGetPermissionData({ powerids: `${held}0` });
  expect(permissionSvc.hasPermission(id)).toBe(false);
  // Data without `powerids` must leave no permission from the call before.
  permissionSvc.onGetPermissionData({});
  expect(permissionSvc.permissionIds).toEqual([]);
  // `beforeEach` sets neither of these, so the test puts them back itself.
  setNetworkConfig({ deviceType: '1' });
  permissionSvc.appStore.setLoginMode(AppMode.VEK);
});

test('prices are rounded according to their parameter, half away from zero', () => {
  setParams({ sc_price_digits: '1' });
  expect(bizParams().transferPriceWithRound('2.25', 'number')).toBe(2.3);
  // Without 'number' the result is a string, and it carries no trailing zero: "1", not "1.0".
  expect(bizParams().transferPriceWithRound(1.005)).toBe('1');
  // 'name' is not among the requested fields, so it is left out of the result.
  expect(
    bizParams().batchTransferPrice({ stdprice1: '10.06', name: 'x' }, ['purprice', 'stdprice1']),
  ).toEqual({
    stdprice1: 10.1,
  });
  // The setting 9 is not taken over as it stands; the store rounds to 4 digits.
  setParams({ sc_price_digits: '9' });
  expect(bizParams().priceRound).toBe(4);
});

test('functions that daily work needs are on unless their parameter is "0"', () => {
  const store = bizParams();
  const functions = {
    sales_deliver_edit_shop: () => store.canEditSaleDeliver(true),
    sales_show_ext_price: () => store.isShowExtPrice(),
    sales_show_discount: () => store.isSaleDiscount(),
    dres_style_use_matcode: () => store.isUseMatCode(),
  };
  const offered = () => Object.entries(functions).flatMap(([code, isOffered]) => (isOffered() ? [code] : []));
  const codes = Object.keys(functions);
  expect(offered()).toEqual(codes);
  // An empty value counts as unset, so it leaves the functions on just as a missing one does.
  setParams(Object.fromEntries(codes.map((code) => [code, ''])));
  expect(offered()).toEqual(codes);
  // Two of the four codes can be edited by users, and the value shown for them when unset has to
  // agree with the rule: "1", on.
  expect(codes.filter(isOfferedParam).map(unsetValueOf)).toEqual(['1', '1']);
  setParams(Object.fromEntries(codes.map((code) => [code, '0'])));
  expect(offered()).toEqual([]);
});

test('exactly one kind of discount applies', () => {
  // The empty value falls back to the product discount, the same result as for "3".
  const kinds = ['1', '2', '3', ''].map((val) => {
    setParams({ sales_discount_mode: val });
    return [bizParams().isBillDiscount(), bizParams().isCustomerDiscount(), bizParams().isProductDiscount()];
  });
  expect(kinds).toEqual([
    [true, false, false],
    [false, true, false],
    [false, false, true],
    [false, false, true],
  ]);
});

test('a unit id resolves to its name, and any other string to itself', () => {
  runInAction(() => {
    // The dictionary holds the id as the number 3, while the lookup below passes the string "3".
    container.resolve(UserStore).basicDictModel = { sql_style_unit: [{ id: 3, name: 'box' }] };
  });
  expect(['3', '12', 'dozen', undefined, '0'].map((id) => bizParams().getUnit(id))).toEqual([
    'box',
    ' ',
    undefined,
    'pcs',
    'pcs',
  ]);
});

// The minus sign goes before the currency symbol, trailing zeros are dropped, and an amount
// already masked as "***" passes through unchanged.
test.each([
  ['-45540.50', '-¥45,540.5'],
  [1234567.89, '¥1,234,567.89'],
  [undefined, '¥0'],
  ['***', '***'],
])('the amount %s is shown as %s', (amount, text) => expect(bizParams().moneyText(amount)).toBe(text));

test('hidden amounts show as "***"', () => {
  // No right has been recorded yet, and a missing right hides the amount.
  expect(bizParams().transformSensitiveFieldSalesShowMoney(12.5)).toBe('***');
  bizParams().updateSensitiveField('salesshowmoney', '1');
  expect(bizParams().transformSensitiveFieldSalesShowMoney(12.5)).toBe('¥12.5');
});

test('price types are requested only once if the account set has none', async () => {
  startTestSession(service);
  service.change(userDataOps.priceTypes, { dataList: [] }, 9);
  const read = () => bizParams().availableSensitivePriceType;
  expect([read(), read()]).toEqual([[], []]);
  await bizParams().userStore.loadPriceTypeItems();
  read();
  // Three reads and one explicit load make two calls, so an empty answer has to count as loaded
  // instead of being requested again by the next read.
  expect(service.callsOf(userDataOps.priceTypes)).toHaveLength(2);
});

test('loads request every code that the rules read, and a failure is recorded', async () => {
  startTestSession(service);
  await bizParams().updateSystemParams([]);
  await bizParams().loadRolesParams();
  // Saving an empty list of changes sends no request.
  expect(service.callsOf(paramOps.saveBatch)).toHaveLength(0);
  expect(service.callsOf(paramOps.role)[0]?.params).toMatchObject({ codes: BizRoleParams.join(',') });

  // 'gone' is missing from the data loaded next, which shows that a load replaces the role
  // parameters instead of merging into them.
  bizParams().updateRoleParam('gone', '1');
  await bizParams().loadRolesParams({ dataList: [{ code: 'show_money', val: '0' }] });
  expect(bizParams().isShowMoney()).toBe(false);
  expect(bizParams().hasRoleParamPermission('gone')).toEqual({});

  service.fail(paramOps.system, { code: -1, msg: 'no' });
  await expect(bizParams().loadSystemParams()).rejects.toThrow('no');
  expect(bizParams().loadSystemSuccess).toBe(false);
  expect(service.callsOf(paramOps.system)[0]?.params).toMatchObject({ codes: BizSystemParams.join(',') });
});

test('the home page offers what the mode supports, and the configured delivery page', () => {
  // `catalogues` is a module-level object that does not come from the container, so its function
  // is kept here and put back at the end.
  const before = catalogues.getFunctionList;
  runInAction(() => {
    catalogues.getFunctionList = () => [
      { key: 'DeliverImmediately', name: 'Deliver', screen: 'SaleBillList' },
      { key: 'Picking', name: 'Pick', screen: 'SaleBillList', supportModes: [AppMode.WMS] },
    ];
  });
  // 'Picking' drops out because it supports WMS alone, while an entry without `supportModes`
  // stays. The registered screen 'SaleBillList' is replaced by the one that the delivery
  // parameters select.
  expect(bizParams().functionList).toEqual([
    { key: 'DeliverImmediately', name: 'Deliver', screen: 'SaleBillByOrderList', permissionKey: '34028' },
  ]);
  setParams({ sales_deliver_separate_mode: '1', sales_new_owe_model: '1' });
  expect(bizParams().functionMap.get('DeliverImmediately')).toMatchObject({
    screen: 'SaleDeliverNewOwe',
    permissionKey: '347',
  });
  runInAction(() => {
    catalogues.getFunctionList = before;
  });
});

test('the terms for goods depend on the industry', () => {
  setParams({ sc_industry: '9' });
  // `term` is imported once yet follows the parameter, so its values must be read when needed, not
  // copied at import.
  expect(term).toMatchObject({ styleNumName: 'Item no.', byGoodsName: 'Goods' });
  setParams({ sc_industry: '7' });
  expect(term).toMatchObject({ styleNumName: 'Style no.', byGoodsName: 'Style no.' });
});
