/*
 * Runs adjustments, top-ups and account transfers through a started service and checks what they
 * do to partner and account balances. The tests share one service and one account set, so a test
 * adds its own partner where it needs one and measures accounts as gains since its start, not as
 * absolute figures.
 */
import { accountOps } from '@client/contract/accounts';
import { billPaymentOps } from '@client/contract/billPayments';
import { RESUBMITTED } from '@client/contract/bills';
import { accountTransferOps, dueAdjustOps, receivableAdjustOps, topUpOps } from '@client/contract/moneyBills';
import { PartnerKind } from '@client/contract/values';
import { partnerBalances } from '../../book/balances';
import { bookOf } from '../../book/bookOf';
import { newPartner, partners } from '../../seed/partners';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
let send: ReturnType<typeof testRequester>;
beforeAll(async () => {
  service = await TestService.start();
  send = testRequester(service);
});
afterAll(() => service.stop());

const addPartner = (kind: PartnerKind) => {
  // Written straight into the service's state, without a request. Its balance starts without any
  // bills from other tests.
  const set = service.state.accountSet('7001');
  return set.table(partners).add(newPartner(set, kind)).id;
};

/**
 * Reads the book itself, so the figure does not depend on a handler. A negative balance is a debt,
 * a positive one a credit.
 */
const balanceOf = (partnerId: string) => partnerBalances(bookOf(service.state.accountSet('7001')))(partnerId);

/** Reads how much the accounts have gained since the call. */
async function accountGains() {
  const balances = async () => {
    const { dataList = [] } = await send(accountOps.balances, { pagesize: 0 });
    return new Map(dataList.map(({ id, balance }) => [id, Number(balance)]));
  };
  // Taken once, when accountGains is awaited, so that call has to come before the first save of a
  // test.
  const before = await balances();
  return async (...ids: string[]) => {
    const now = await balances();
    // Rounding to cents removes binary remainders: 0.3 - 0.1 gives 0.19999999999999998, which
    // becomes 0.2.
    return ids.map((id) => Math.round((now.get(id)! - before.get(id)!) * 100) / 100);
  };
}

test.each([
  ['customer', receivableAdjustOps, PartnerKind.customer],
  ['provider', dueAdjustOps, PartnerKind.provider],
])('an adjustment raises the debt of or to a %s by its amount', async (_, ops, kind) => {
  const dwid = addPartner(kind);
  const { pk = '' } = await send(ops.save, { jsonparam: { dwid, money: '50.5' } });
  expect(balanceOf(dwid)).toBe('-50.5');
  const { dataList } = await send(billPaymentOps.verifiableBills, { dwid });
  expect(dataList).toMatchObject([{ totalmoney: '50.5', balance: '-50.5' }]);
  const loaded = await send(ops.load, { pk });
  // The loaded form carries the version that this edit needs, and the edit raises the stored one.
  await send(ops.save, { pk, jsonparam: { ...loaded, money: '-20' } });
  // The edit replaces the first amount: the balance goes from -50.5 to 20, not to -30.5.
  expect(balanceOf(dwid)).toBe('20');
  // `loaded` still has the version from before the edit, so this save counts as outdated.
  const stale = send(ops.save, { pk, jsonparam: { ...loaded, money: '1' } });
  await expect(stale).rejects.toThrow('修改单据');
  await send(ops.disable, { pk });
  expect(balanceOf(dwid)).toBe('0');
});

test('a top-up credits the payments and the bonus, and books each payment into its account', async () => {
  const gains = await accountGains();
  const dwid = addPartner(PartnerKind.customer);
  const jsonparam = {
    dwid,
    paysum: 200,
    givesum: 20,
    cash: 150,
    card: 50,
    cardaccountid: '5',
    hashkey: 'once',
  };
  const { pk = '' } = await send(topUpOps.save, { jsonparam });
  // The partner is credited with 200 + 20 = 220, while the accounts gain just the 150 and 50 that
  // were paid.
  expect([balanceOf(dwid), ...(await gains('1', '5'))]).toEqual(['220', 150, 50]);
  // The same hashkey marks a repeat, and the refusal names the bill of the first attempt.
  await expect(send(topUpOps.save, { jsonparam })).rejects.toMatchObject({ msgId: RESUBMITTED, pk });

  // Without a hashkey the request gets past the repeat check and fails on the sum: 140 + 50 is
  // 190, not 200.
  const short = send(topUpOps.save, { jsonparam: { dwid, paysum: 200, cash: 140, card: 50 } });
  await expect(short).rejects.toThrow('合计');
  await send(topUpOps.disable, { pk });
  // Zero gains since the start also show that the two refused saves booked nothing.
  expect([balanceOf(dwid), ...(await gains('1', '5'))]).toEqual(['0', 0, 0]);
});

test('a transfer moves money between two accounts', async () => {
  const gains = await accountGains();
  const transfer = { outaccountid: '4', inaccountid: '1', money: '100' };
  const { pk = '' } = await send(accountTransferOps.save, { jsonparam: transfer });
  expect(await gains('4', '1')).toEqual([-100, 100]);
  expect(await send(accountTransferOps.load, { pk })).toMatchObject(transfer);
  await send(accountTransferOps.disable, { pk });
  expect(await gains('4', '1')).toEqual([0, 0]);
  // Each case spoils one field of a valid transfer: the same account on both sides, nothing to
  // move, a negative amount, a third decimal.
  for (const refused of [{ inaccountid: '4' }, { money: '0' }, { money: '-5' }, { money: '0.001' }]) {
    await expect(send(accountTransferOps.save, { jsonparam: { ...transfer, ...refused } })).rejects.toThrow();
  }
});
