/*
 * Goes through the ways into and out of a session: SMS code, password, authorisation of a number
 * or a device, change of company and sign-out. The tests with a password share `logIn`, which
 * leaves the client at whatever the service answers for that number. Where another person or tab
 * has to act, the test does so outside the page under test and then waits for that page to change
 * by itself.
 */
import { staffOps } from '@client/contract/staff';
import { userDataOps } from '@client/contract/userData';
import { browserTest } from './browserTest';
import type { ClientPage } from './ClientPage';

const ENGLISH = { language: 'en' };

/** Types a sample login and agrees to the terms. */
async function logIn(client: ClientPage, mobile: string) {
  const { page } = client;
  await client.tap('Password');
  await page.getByPlaceholder('Mobile number').fill(mobile);
  // Tab moves from the mobile number to the password, and Enter submits the form. The terms were
  // not ticked, so the client asks for agreement next.
  for (const key of ['Tab', ...'123456', 'Enter']) await page.keyboard.press(key);
  await client.tap('Agree and continue');
}

browserTest(
  'logs in by SMS code, chooses a company, restores the session after a reload and switches company',
  async ({ client }) => {
    const { page } = client;
    await page.getByPlaceholder('Mobile number').fill('13800000002');
    await client.tap('Get code');
    await client.see('Resend in');
    await page.getByPlaceholder('SMS code').fill('888888');
    await page.getByRole('checkbox').click({ position: { x: 10, y: 20 } });
    await client.tap('Sign in');
    await client.tap('杭州分公司');
    await client.see('Tasks');

    await client.settle();
    await page.reload();
    await client.see('Tasks');
    await page.getByTestId('home_avatar_btn').click();
    await client.tap('Company');
    await client.tap('Default company');
    // The company name was just tapped on this page. Without waiting for the page to go, the check
    // below could find the old text.
    await page.getByRole('heading', { name: 'My account' }).waitFor({ state: 'detached' });
    await page.getByTestId('home_avatar_btn').click();
    await client.see('Default company');
  },
  ENGLISH,
);

browserTest(
  'an unauthorised number goes through authorisation first, and a wrong password shows an error',
  async ({ client }) => {
    const { page } = client;
    await logIn(client, '13800000004');
    await client.tap('Add a mobile number');
    await page.getByText('Please select').click();
    await client.tap('陈建国');
    await client.tap('Confirm');
    await page.getByPlaceholder('Enter').fill('13800000004');
    await client.tap('Save');
    await client.tap('Sign in');
    await client.settle();
    await page.getByPlaceholder('Password').last().fill('wrong');
    await page.getByPlaceholder('Password').last().press('Enter');
    // Closes the error that the wrong password caused; the right one is entered in the same field
    // afterwards.
    await client.tap('Confirm');
    await page.getByPlaceholder('Password').last().fill('123456');
    await page.getByPlaceholder('Password').last().press('Enter');
    await client.see('Tasks');
  },
  ENGLISH,
);

browserTest(
  'a rejected device logs in as soon as a colleague authorises it',
  async ({ client, service }) => {
    await logIn(client, '13800000006');
    await client.see('Allow this device');
    // The service recorded the identity that this device sent, and the authorisation must name the
    // same one. Without such a call, the text 'undefined' would be sent and 'Tasks' would not
    // appear.
    const [asked] = service.callsOf(userDataOps.basicParams);
    // The colleague's request carries a session of its own and does not touch the page. Nothing is
    // tapped afterwards, so the waiting client has to notice the change itself.
    await client.page.request.post(`${service.origin}/vek1/callInterface.do`, {
      form: {
        interfaceid: staffOps.allowDevice.id,
        sessionid: service.login('13800000001').sessionId,
        deviceIdentity: String(asked?.params['deviceIdentity']),
        staffId: '104',
      },
    });
    await client.see('Tasks');
  },
  ENGLISH,
);

browserTest(
  'the client starts with a full localStorage, and a sign-out ends the session in every tab',
  async ({ client }) => {
    // A page of the same browser context shares cookies and storage with the first, as a second
    // tab does.
    const other = await client.page.context().newPage();
    // Runs before the scripts of the page, so the client meets an empty `localStorage` that
    // refuses each `setItem` from its start.
    await other.addInitScript(`localStorage.clear();
      Storage.prototype.setItem = () => { throw new DOMException('setItem', 'QuotaExceededError'); };`);
    await other.goto(client.page.url());
    // This tab is signed in although `localStorage` was emptied, so the session has to be
    // available from elsewhere too.
    await other.getByRole('tab', { name: 'Apps' }).waitFor();

    await client.page.bringToFront();
    await client.navigate({ route: 'PersonalCenter' });
    await client.tap('Sign out');
    await client.tap('Confirm');
    // The other tab gets no input. It must drop its pages and show the login form because of the
    // sign-out in the first tab.
    await other.getByRole('tab', { name: 'Apps' }).waitFor({ state: 'detached' });
    await other.getByRole('checkbox').last().waitFor();
  },
  { login: '13800000001', language: 'en' },
);
