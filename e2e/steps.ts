import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import type { ClientPage } from './ClientPage';

// Steps that several browser tests take. They need the English texts.

/** Fills in and sends the login page. */
export async function logIn(client: ClientPage, mobile: string): Promise<void> {
  const { page } = client;
  await client.tap('Password');
  await page.getByPlaceholder('Mobile number').fill(mobile);
  await page.getByPlaceholder('Password').fill('123456');
  // The middle of the row may be a link to the terms.
  await page.getByRole('checkbox').setChecked(true, { position: { x: 10, y: 20 } });
  await client.tap('Sign in');
}

/**
 * Logs in without the login page, and opens the home. For tests that start logged out, so that the first synchronisation
 * includes the customers of `TestShop`.
 */
export async function openTestShop(client: ClientPage): Promise<void> {
  await client.logIn(ENGLISH_LOGIN);
  await client.goTo({ route: 'HomeTab' });
  await client.waitForLocalData();
}

/** Adds PNG pictures to the picture item of a form. */
export async function addPictures(client: ClientPage, ...pictures: Buffer[]): Promise<void> {
  await client.byId('add_picture').click();
  const choosing = client.page.waitForEvent('filechooser');
  await client.tap('Choose from album');
  const files = pictures.map((buffer, at) => ({ name: `${at}.png`, mimeType: 'image/png', buffer }));
  await (await choosing).setFiles(files);
}

/** Opens the picker of a form's cell, checks the names and confirms. */
export async function chooseSeveral(client: ClientPage, cell: string, names: string[]): Promise<void> {
  await client.tap(cell);
  for (const name of names) await client.tap(name);
  await client.standStill();
  await client.page.getByText(/^Confirm/).click();
}

/** Replaces the value of a field that opens the number keypad. */
export async function typeOnKeypad(
  client: ClientPage,
  fieldId: string | RegExp,
  keys: string,
): Promise<void> {
  await client.byId(fieldId).first().click();
  for (const key of [...keys, 'confirm']) await client.byId(`key_${key}`).first().click();
}

/** Sets the quantity of a bill line in the line editor. */
export async function editLineQuantity(
  client: ClientPage,
  lineId: string | RegExp,
  num: string,
): Promise<void> {
  await client.byId(lineId).last().click();
  await client.byId('line_num').fill(num);
  await client.standStill();
  await client.byId('line_save').click();
}

/** On the settlement page, verifies the earlier bill that shows `text`. */
export async function offsetBill(client: ClientPage, text: string): Promise<void> {
  await client.tap('Offset');
  await client.tap(text);
  await client.tap('Confirm');
}

/** Starts and ends on the printer settings. */
export async function addCloudPrinter(client: ClientPage, deviceNumber: string): Promise<void> {
  await client.tap('Add printer');
  await client.tap('Cloud print');
  await client.tap('Device number');
  await client.page.getByPlaceholder('Enter the device number').fill(deviceNumber);
  await client.tap('Confirm');
  await client.tap('Save');
  await client.see('Saved');
}
