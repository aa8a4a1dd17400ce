/*
 * Tests accounts against a running test service: which ones a bill is offered, when one may be
 * disabled, where payments end up and whose balances a user sees. The tests add accounts, sell and
 * move staff, so each starts its own service and stops it afterwards.
 */
import { AccountType, accountOps } from '@client/contract/accounts';
import { type SaleBillBody, saleBillOps } from '@client/contract/saleBills';
import { shopOps } from '@client/contract/shops';
import { userDataOps } from '@client/contract/userData';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../seed/accounts';
import { staff } from '../../seed/organisation';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { scarves } from '../sales/testSales';

let service: TestService;
beforeEach(async () => {
  service = await TestService.start();
});
afterEach(() => service.stop());

/**
 * Asks for the accounts through the user data operation rather than the account list, which also
 * holds disabled ones.
 */
async function namesOf(invid: string) {
  const { dataList = [] } = await testRequester(service)(userDataOps.accounts, { invid });
  return dataList.map(({ fullname }) => fullname);
}

test('bills are offered the enabled accounts of their shop', async () => {
  const send = testRequester(service);
  const jsonparam = { name: 'New Bank', typeid: AccountType.ONE, invid: '2', isdefault: '1' };
  const { pk = '' } = await send(accountOps.save, { jsonparam });
  expect(await namesOf('2')).toContain('New Bank');
  expect(await namesOf('1')).not.toContain('New Bank');
  // This passes only because shop 2 has another bank account in use; the last one of a type would
  // be refused.
  await send(accountOps.disable, { pk });
  expect(await namesOf('2')).not.toContain('New Bank');
});

test('the last account of a type in a shop stays in use', async () => {
  const send = testRequester(service);
  const { dataList = [] } = await send(accountOps.list, { pagesize: 0, invid: '1' });
  const cash = dataList.find(({ typeidVal }) => typeidVal === AccountType.ZERO)!;
  await expect(send(accountOps.disable, { pk: cash.id })).rejects.toThrow('仅有一个');
});

test('cash goes to the cash account of the shop that sells', async () => {
  const send = testRequester(service);
  // A shop without a cash account gives NaN, which fails the comparison instead of passing as 0.
  const balanceOf = async (invid: string) => {
    const { dataList = [] } = await send(accountOps.balances, { pagesize: 0, invid });
    return Number(dataList.find(({ typeidVal }) => typeidVal === AccountType.ZERO)?.balance);
  };
  const before = [await balanceOf('1'), await balanceOf('2')];
  const jsonparam = { action: 'add' as const, shopid: '2', details: [], dwid: '2002', cash: 10 };
  await send(saleBillOps.save, { jsonparam });
  // The sale is compared with the balances before it. Shop 1 must stay the same, or the money went
  // to the wrong shop.
  expect(await balanceOf('1')).toBeCloseTo(before[0]!);
  expect(await balanceOf('2')).toBeCloseTo(before[1]! + 10);
});

test('a shop without an account for a pay way takes no such payment, instead of another shop', async () => {
  const send = testRequester(service, ENGLISH_LOGIN);
  const { pk: shopId = '' } = await send(shopOps.save, { jsonparam: { name: 'Harbour Shop' } });
  const { staffId } = service.state.logins.find(({ mobile }) => mobile === SECOND_SHOP_LOGIN)!;
  // Moves the seller into the new shop directly in the stored data, so that the sales below are
  // made there.
  service.state.accountSet('7007').table(staff).change(staffId, { depid: shopId });
  const sell = (payment: Partial<SaleBillBody>) =>
    testRequester(service, SECOND_SHOP_LOGIN)(saleBillOps.save, {
      jsonparam: { action: 'add', details: [scarves(1, 55)], dwid: '2002', ...payment },
    });
  const addBank = (name: string, busitypeid: string) =>
    send(accountOps.save, { jsonparam: { name, busitypeid, typeid: AccountType.ONE, invid: shopId } });
  // This bank account exists when the card payment is tried, yet the sale is refused: with
  // `busitypeid` '2' it does not serve sales.
  await addBank('Purchases Bank', '2');
  await expect(sell({ finpay_card: 55 })).rejects.toThrow(
    'Harbour Shop has no account for cards. Add one, or choose another way to pay.',
  );
  // The refusal concerns cards alone. Cash of 30 and an agency part of 25 are accepted while no
  // card account exists.
  await sell({ finpay_cash: 30, finpay_agency: 25 });
  await addBank('Pier Bank', '0');
  await sell({ finpay_card: 55 });
  const { dataList } = await send(accountOps.balances, { pagesize: 0, invid: shopId });
  // The rows must match one for one, so an extra account fails the test too. They hold 30 from the
  // cash part and 55 from the card sale, and none shows the 25 of the agency part.
  expect(dataList).toMatchObject([{ balance: '30' }, { balance: '0' }, { name: 'Pier Bank', balance: '55' }]);
});

test("a shop's manager sees the balances of the shop's own accounts", async () => {
  const { dataList = [] } = await testRequester(service, SECOND_SHOP_LOGIN)(accountOps.balances, {
    pagesize: 0,
  });
  // An empty list would fail here as well, since shop 2 must occur at least once.
  expect([...new Set(dataList.map(({ invid }) => invid))]).toEqual(['2']);
});
