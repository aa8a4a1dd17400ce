import { paramOps } from '@client/contract/params';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { styles } from '../../seed/goods';
import { COAT, TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';

let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('recalculated prices have the decimals of the settings', async () => {
  const { set } = new TestShop(service);
  const send = testRequester(service, ENGLISH_LOGIN);
  const extPrices = JSON.stringify([{ stdprice10: '7.25' }]);
  set.table(styles).change(COAT, { purprice: '1.25', stdprice1: '2.349', stdprice2: '3', extPrices });
  await send(paramOps.save, { code: 'sc_price_digits', val: '1' });
  await send(paramOps.recomputePrices, {});
  expect(set.table(styles).get(COAT)).toMatchObject({
    purprice: '1.3',
    stdprice1: '2.3',
    stdprice2: '3',
    extPrices: '[{"stdprice10":"7.3"}]',
  });
});
