/*
 * Tests the two checks that a quick order passes before it reaches the bill. All cases share the
 * purchase made by `setUp`, so the outcome turns on a quantity of 2 and an age of 40 days. Spies
 * on the toast and the alert show whether the user was told.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { selectMatOps } from '@client/contract/selectMats';
import { BLACK, M, S } from '../goods/testGoods';
import { billSession, chooseCustomer } from '../testBillSession';
import { checkReturnGoods, checkSaleReturnExpire, type OrderRecord } from './quickOrderChecks';

const session = billSession();

/** A bill whose customer bought two black S of a style 40 days ago. */
async function setUp(params: Record<string, string>, sizeids: string = S) {
  const store = await session.open(params);
  const { goods } = session;
  const [id, customer] = [goods.addStyle({ colorids: BLACK, sizeids }), goods.addPartner()];
  goods.post(customer, id, [{ num: 2 }], { daysAgo: 40 });
  await goods.sync();
  await chooseCustomer(store, customer);
  // The cast stands in for the goods fields that the checks do not read.
  const order = (__number: number) => [
    { id, name: 'Coat', colorids: BLACK, sizeids, __number } as OrderRecord,
  ];
  return { store, order };
}

test.each([S, `${S},${M}`])(
  'a return beyond what was bought of the sizes %s is warned of',
  async (sizeids) => {
    const { store, order } = await setUp({ sales_backmat_alert: '1' }, sizeids);
    const show = jest.spyOn(toast, 'show');
    // 2 bought and 2 returned leave 0, which is quiet; returning 3 leaves -1 and warns.
    await checkReturnGoods(store, order(-2));
    expect(show).not.toHaveBeenCalled();
    await checkReturnGoods(store, order(-3));
    expect(show.mock.calls).toEqual([[expect.stringMatching(/^Coat .*2 .*-3$/), 3]]);
  },
);

// 40 days are past a limit of 30 but within 60. The quantity of 1 is no return, so its age does
// not matter.
test.each([
  ['30', -1, false],
  ['30', 1, true],
  ['60', -1, true],
])('with a return period of %s days a quantity of %d passes: %s', async (days, num, passes) => {
  const params = { sales_backmat_expiredays: days, sales_backmat_expiredays_allowinput: '0' };
  const { store, order } = await setUp(params, `${S},${M}`);
  const alert = jest.spyOn(alertHelper, 'alert');
  expect(await checkSaleReturnExpire(store, order(num))).toBe(passes);
  expect(alert).toHaveBeenCalledTimes(passes ? 0 : 1);
});

test('a failed check of the return period stops the order', async () => {
  const { store, order } = await setUp({ sales_backmat_expiredays: '60' });
  // The purchase is within the 60 days, so the refusal can come only from the failed request.
  session.service.fail(selectMatOps.returnCheck, { code: -1, msg: 'Busy' });
  expect(await checkSaleReturnExpire(store, order(-1))).toBe(false);
});
