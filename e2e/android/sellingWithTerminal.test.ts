import { bluetooth } from '@client/platform/bluetooth/simulator';
import { readPaper } from '../../local-server/paper/readPaper';
import { linesOf } from '../../local-server/paper/sheet';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { COAT, TestShop } from '../../local-server/TestShop';
import { TestService } from '../../local-server/testing';
import { eventually } from '../dayInTheShop/Shopkeeper';
import { AndroidPhone } from './AndroidPhone';

const SCARF = '10001';
const PRINTER = 'XT423-0001';
const TERMINAL = { PersonalSettinglocal: [{ data: [{ code: 'pda_mode', value: 1 }] }] };

/** What the printer has printed, with single spaces between the columns. */
const printedLines = () =>
  readPaper(bluetooth.printer(PRINTER).printed)
    .flatMap(linesOf)
    .map((line) => line.trim().replace(/\s+/g, ' '));

async function connectPrinter(phone: AndroidPhone): Promise<void> {
  await phone.touch('Connect printer');
  await phone.touch(PRINTER);
  await phone.touch('Confirm');
  await phone.touch('Choose');
  await phone.touch('芝柯XT423');
  await phone.touch('Save');
  await phone.back();
  await phone.back();
}

/** A coat costs Ann 340, and a scarf 118. */
test('a terminal with Android 9 scans three pieces, adds a fourth by hand, takes the money and prints', async () => {
  const service = await TestService.start();
  const shop = new TestShop(service);
  const phone = await AndroidPhone.start(service, { login: ENGLISH_LOGIN, version: 28, values: TERMINAL });
  try {
    await phone.waitForLocalData();
    await phone.touch('New sale');
    await phone.touch('Select customer');
    await phone.touch('Ann');
    await phone.scan(shop.barcodeOf(COAT));
    await phone.scan(shop.barcodeOf(COAT));
    await phone.scan(shop.barcodeOf(SCARF));

    await phone.touch(/^One colour/);
    await phone.touch('Quantity +1');
    await phone.touch('Save');

    await phone.touch('Settle');
    await phone.touch(/^916$/);
    await phone.scan(shop.barcodeOf(SCARF));
    // Above the keyboard, which is still open.
    expect(phone.seen().map(({ text }) => text)).toContain('Received: ¥916');
    await phone.touch('Save');
    expect(shop.bills()).toEqual([{ customer: 'Ann', num: '4', total: '916', paid: '916' }]);

    await phone.touch('Print');
    await phone.touch('Confirm');
    await connectPrinter(phone);
    await phone.touch('Print');
    await eventually(async () => expect(printedLines()).toContain('Paid 916'));
    expect(printedLines()).toEqual(expect.arrayContaining(['2 340 680', '2 118 236', 'Total 4 916']));
    expect(phone.errors).toEqual([]);
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
