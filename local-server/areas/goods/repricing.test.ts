/*
 * Checks that price changes for many goods reach the places where prices are stored: the style,
 * its extra prices and the rows by colour and size. Each test sends a request and then reads the
 * tables directly. Both use one service, so what the first changes is still there for the second.
 */
import { AdjustType, goodsOps } from '@client/contract/goods';
import { paramOps } from '@client/contract/params';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { skuPrices, styles } from '../../seed/goods';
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
  // The values cover a half that rounds up, a price that must be rounded in one step (2.349 to
  // 2.3, not by way of 2.35 to 2.4) and one with nothing to round.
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

test('a batch change of prices also reaches the prices by colour and size', async () => {
  const { set } = new TestShop(service);
  const [row] = set.table(skuPrices).all();
  const { id, styleId, stdPrice2 } = row!;
  const change = {
    adjustType: AdjustType.price,
    styleids: styleId,
    prices: [{ priceType: '1', price: '77' }],
  };
  await testRequester(service, ENGLISH_LOGIN)(goodsOps.adjust, { jsonparam: change });
  // stdPrice2 is compared with the value read earlier, to show that only the asked price type
  // moved.
  expect(set.table(skuPrices).get(id)).toMatchObject({ stdPrice1: '77', stdPrice2 });
});
