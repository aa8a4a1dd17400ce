/*
 * Checks which report links the two stores offer for given permissions and parameters, and how
 * sections are spread over two columns. The settings go into services taken from the container,
 * and the stores resolved afterwards read them there. For that reason each case sets the values it
 * depends on before it resolves a store.
 */
import { container } from '@client/base/container/storeContainer';
import { permissionMap } from '@client/contract/permissions';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { GroupSection } from '@/pages/home/function-groups/GroupTable';
import { inTwoColumns } from './inTwoColumns';
import { CreditStore, StatementStore } from './StatementStore';

const { reports, purchase } = permissionMap;

/**
 * Returns the screens offered to a user who holds both permissions, so that differences between
 * the calls come from the two parameters alone.
 */
function offered(onlinePay: string, providers: string): string[] {
  const params = container.resolve(BizParamsStore);
  container.resolve(PermissionSvc).onGetPermissionData({
    powerids: [reports.onlinePay.id, purchase.sumData.id].join(),
  });
  params.onGetSystemParams({ dataList: [{ name: 'sales_useOnlinePay', val: onlinePay }] });
  params.updateSensitiveField('styleproviderid', providers);
  return container
    .resolve(StatementStore)
    .filterList.flatMap(({ data }) => data.map(({ screen }) => screen as string));
}

test('payments by code need their parameter, and purchases the right to see providers', () => {
  // With both parameters off, the permissions by themselves open nothing. Each parameter then adds
  // just its own screens.
  expect(offered('0', '0')).toEqual([]);
  expect(offered('1', '0')).toEqual(['SaleAggregatePay']);
  expect(offered('0', '1')).toEqual(['PurchageAnalysis', 'PurchageSumByProviderReturn']);
});

const { balanceSum } = permissionMap.basicMessage.provider;

// A case names what differs from the defaults, under which both balance lists are offered. Taking
// away `balance` or `powerids` removes one list, while `money` at 0 removes both.
test.each([
  { lists: ['CustomerTotalCreditList', 'ProviderTotalCreditList'] },
  { balance: '0', lists: ['ProviderTotalCreditList'] },
  { powerids: '', lists: ['CustomerTotalCreditList'] },
  { money: '0', lists: [] },
])(
  'balances of customers need a role parameter, and those of suppliers a permission: %j',
  ({ balance = '1', money = '1', powerids = balanceSum.id, lists }) => {
    container.resolve(PermissionSvc).onGetPermissionData({ powerids });
    container.resolve(BizParamsStore).updateRoleParam('show_customer_balance', balance);
    container.resolve(BizParamsStore).updateRoleParam('show_money', money);
    const screens = container
      .resolve(CreditStore)
      .filterList.flatMap(({ data }) => data.map(({ screen }) => screen as string));
    expect(screens.filter((screen) => screen.endsWith('TotalCreditList'))).toEqual(lists);
    // Looks at all screens, not just the balance lists: without `money` the whole page has to be
    // empty.
    expect(screens.length > 0).toBe(lists.length > 0);
  },
);

/**
 * The entries are blank because only their number matters for the split.
 */
const section = (title: string, entries: number, key?: GroupSection['key']) =>
  ({ key, title, data: Array(entries).fill({}) }) as GroupSection;

// In the first case 5 entries stand left against 2 + 3 = 5 right. In the second, 9 stand against
// 2, and the purchase summary is expected above the sales summary although it comes later in the
// input.
test.each([
  ['A', 'BC', [section('A', 5), section('B', 2), section('C', 3)]],
  ['A', 'PS', [section('A', 9), section('S', 1, 'saleSummary'), section('P', 1, 'purchaseSummary')]],
])('puts the sections %s left and %s right', (left, right, sections) => {
  const { leftList, rightList } = inTwoColumns(sections);
  expect([leftList, rightList].map((list) => list.map(({ title }) => title).join(''))).toEqual([left, right]);
});
