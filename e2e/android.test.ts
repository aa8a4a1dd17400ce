import { TestService } from '../local-server/testing';
import { buildAndroidBundle } from '../scripts/buildClient';
import { AndroidPhone } from './android/AndroidPhone';

test('the Android client starts, logs in and opens a list', async () => {
  const bundle = await buildAndroidBundle();
  const service = await TestService.start();
  const phone = await AndroidPhone.start(bundle, service.origin);
  try {
    await phone.press('Password');
    await phone.type('Mobile number', '13800000001');
    await phone.type('Password', '123456');
    await phone.press('I have read and agree to ');
    await phone.press('Sign in');
    await phone.press('Customers');
    await phone.waitFor('New bill');
    expect(phone.errors).toEqual([]);
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
