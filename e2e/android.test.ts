import { TestService } from '../local-server/testing';
import { AndroidPhone } from './android/AndroidPhone';

test('the Android client starts, logs in and opens a list', async () => {
  const service = await TestService.start();
  const phone = await AndroidPhone.start(service);
  try {
    await phone.tap('Password');
    await phone.tap('Mobile number');
    await phone.write('13800000001');
    await phone.tap('Password', 1);
    await phone.write('123456');
    await phone.tap(/^I have read/);
    await phone.tap('Sign in');
    await phone.tap('Customers');
    await phone.tap('New bill');
    expect(phone.errors).toEqual([]);
  } finally {
    phone.stop();
    await service.stop();
  }
}, 600_000);
