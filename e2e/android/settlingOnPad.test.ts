import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { TestShop } from '../../local-server/TestShop';
import { TestService } from '../../local-server/testing';
import { testLine } from '../../src/billing/lines/testLines';
import { AndroidPhone } from './AndroidPhone';

test('the settlement panel of a pad keeps its last pay way and "Save" above the keyboard', async () => {
  const service = await TestService.start();
  const shop = new TestShop(service);
  const phone = await AndroidPhone.start(service, { login: ENGLISH_LOGIN, pad: true });
  try {
    await phone.waitForLocalData();
    const skus = [testLine({ sku: '10001_1_1', num: 3, price: 100, specialpriceflag: '1' })];
    await phone.navigate({
      route: 'SaleBillForm',
      params: { skus, customerItem: { id: shop.ann, name: 'Ann' } },
    });
    await phone.tap('Settle');
    await phone.tap('300');
    for (const amount of ['200', '0', '0', '0', '0']) await phone.write(amount, true);
    await phone.write('100');
    await phone.tap('Save');
    expect(shop.bills()).toEqual([{ customer: 'Ann', num: '3', total: '300', paid: '300' }]);
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
