import { TestService } from '../../local-server/testing';
import { eventually } from '../dayInTheShop/Shopkeeper';
import { AndroidPhone } from './AndroidPhone';

/** Receives several purchase orders together. */
const MERGED_RECEIPT_LOGIN = '13800000019';

test('a list of lines shows its first rows again after a search that listed later ones', async () => {
  const service = await TestService.start();
  const phone = await AndroidPhone.start(service, { login: MERGED_RECEIPT_LOGIN, language: 'en' });
  const styles = () => phone.seen().flatMap(({ text }) => /^[A-Z]\d{4}-\d{3}/.exec(text)?.[0] ?? []);
  try {
    await phone.navigate({ route: 'PurchaseBillByOrderList' });
    const [first] = styles();
    expect(first).not.toContain('2-0');
    await phone.tap('Search style no. or name');
    await phone.write('2-0');
    await eventually(async () => expect(styles()[0]).toContain('2-0'));
    await phone.tap('Clear');
    await eventually(async () => expect(styles()[0]).toBe(first));
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
