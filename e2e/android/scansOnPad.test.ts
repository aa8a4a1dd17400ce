import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { TestService } from '../../local-server/testing';
import { AndroidPhone } from './AndroidPhone';

const TERMINAL = { PersonalSettinglocal: [{ data: [{ code: 'pda_mode', value: 1 }] }] };

test('a piece that is scanned after a search goes into the bill beside the list', async () => {
  const service = await TestService.start();
  const phone = await AndroidPhone.start(service, { login: ENGLISH_LOGIN, pad: true, values: TERMINAL });
  try {
    await phone.navigate({ route: 'SaleBillList' });
    await phone.tap('Enter bill no. or customer');
    await phone.write('Peter');
    await phone.tap(/Peter Khan Outfitters/);
    await phone.tap('Edit');
    await phone.scan(phone.barcodeOf('K2612-300', 'White', '28'));
    const seen = phone.seen().map(({ text }) => text);
    expect(seen).toContain('Peter');
    expect(seen).toContain("Scanned: Weekend washed jacquard men's chinos White 28");
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
