/*
 * Saves a purchase through the service and loads it again, to check how a missing price differs
 * from a price of zero.
 */
import { purchaseBillOps } from '@client/contract/purchaseBills';
import { ENGLISH_LOGIN } from '../seed/accounts';
import { styles } from '../seed/goods';
import { TestService } from '../testing';
import { testRequester } from '../testRequester';

test('a purchased line without a price takes the purchase price, and a free one does not', async () => {
  const service = await TestService.start();
  const send = testRequester(service, ENGLISH_LOGIN);
  // The expected price is read from the running service's own data, so the test does not depend on
  // a fixed figure.
  const { purprice } = service.state.accountSet('7007').table(styles).get('10001');
  const goods = {
    mat_propdres_styleid: '10001',
    mat_propdres_colorid: '1',
    mat_propdres_sizeid: '1',
    num: 2,
  };
  // Both lines hold two pieces of the same goods. The first has no `price`, the second an explicit
  // 0, so the total is 2 × `purprice` + 2 × 0.
  const { pk } = await send(purchaseBillOps.save, {
    jsonparam: { action: 'add', dwid: '9001', details: [goods, { ...goods, price: 0 }] },
  });
  const { details, totalsum } = await send(purchaseBillOps.load, { jsonparam: { pk } });
  expect(details.map(({ price }) => price)).toEqual([purprice, '0']);
  expect(Number(totalsum)).toBe(2 * Number(purprice));
  await service.stop();
});
