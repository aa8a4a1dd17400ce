/*
 * Checks on a pad that a scanned barcode reaches the bill although a search was used just before.
 * The one test does this twice, first with the choice of a customer and then with the list of
 * bills beside the form, against a service of its own.
 */
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { TestService } from '../../local-server/testing';
import { AndroidPhone } from './AndroidPhone';

const TERMINAL = { PersonalSettinglocal: [{ data: [{ code: 'pda_mode', value: 1 }] }] };

test('a scan goes into the bill after a search that has left its field, and after one in the list beside it', async () => {
  const service = await TestService.start();
  const phone = await AndroidPhone.start(service, { login: ENGLISH_LOGIN, pad: true, values: TERMINAL });
  const texts = () => phone.seen().map(({ text }) => text);
  try {
    await phone.navigate({ route: 'SaleBillForm' });
    const piece = phone.barcodeOf('K2612-300', 'White', '28');
    await phone.tap('Select customer');
    await phone.tap('Search name, phone or note');
    await phone.write('Hannah');
    await phone.tap(/^Hannah Cooper/);
    await phone.scan(piece);
    // Picking the customer has ended the search, and the scan counts as one piece.
    expect(texts()).toContain('1 pcs');

    await phone.goHome();
    await phone.navigate({ route: 'SaleBillList' });
    await phone.tap('Enter bill no. or customer');
    await phone.write('Peter');
    await phone.tap(/Peter Khan Outfitters/);
    await phone.tap('Edit');
    await phone.scan(piece);
    // `Peter` must still stand unchanged as a text: had the scan been typed into the search field,
    // it would read differently.
    expect(texts()).toEqual(
      expect.arrayContaining(['Peter', "Scanned: Weekend washed jacquard men's chinos White 28"]),
    );
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
