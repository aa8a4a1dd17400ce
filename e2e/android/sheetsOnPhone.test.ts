import { saleKind } from '../../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { TestShop } from '../../local-server/TestShop';
import { TestService } from '../../local-server/testing';
import { testLine } from '../../src/billing/lines/testLines';
import { AndroidPhone } from './AndroidPhone';

test('sheets, dialogs, filters and searches keep their buttons above the keyboard', async () => {
  const service = await TestService.start();
  const shop = new TestShop(service);
  const phone = await AndroidPhone.start(service, { login: ENGLISH_LOGIN });
  const texts = () => phone.seen().map(({ text }) => text.trim());
  try {
    const skus = [testLine({ sku: '10001_1_1', num: 3, price: 100, specialpriceflag: '1' })];
    await phone.navigate({ route: 'SaleBillForm', params: { skus } });
    await phone.tap('Settle');
    // Waits for the settlement, because the bill has a row "Other charges", too.
    await phone.tap('Payment method');
    await phone.tap('Other charges');
    await phone.tap('0');
    // A word of the sheet's title bar.
    expect(texts()).toContain('Edit');
    await phone.write('15');
    await phone.tap(/^Confirm/);
    expect(texts()).toContain('¥315');

    const { id } = shop.book.validBills(saleKind).find(({ payments }) => payments.length > 0)!;
    await phone.navigate({ route: 'SaleBillForm', params: { id } });
    await phone.tap('Correct');
    await phone.tap('0');
    await phone.tap('Confirm');

    await phone.navigate({ route: 'SaleBillList' });
    // The filter's button shows how many conditions it has.
    await phone.tap('1');
    await phone.tap('To');
    await phone.tap('Confirm');

    await phone.navigate({ route: 'GatherFunction', params: { isSelectSearch: true } });
    await phone.tap('Goods / Customer');
    expect(texts()).toContain('Confirm');
    expect(phone.errors).toEqual([]);
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
