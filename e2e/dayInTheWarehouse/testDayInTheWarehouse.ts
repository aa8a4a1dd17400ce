/*
 * Follows one order and one return through a warehouse, and compares the stock by location after
 * each stage. The steps pass the state of the app on to each other: most start and end on the
 * warehouse home, while some continue on the page that the step before has left open. The prepared
 * bills supply the quantities, so the steps have to run in the given order. At the end the shop
 * app is opened, where the pad looks at the stock once more and the phone looks up the parcel.
 */
import { ENGLISH_KEEPER_LOGIN, SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import { browserTest } from '../browserTest';
import type { ClientPage } from '../ClientPage';
import { DAY_TIMEOUT, Shopkeeper } from '../dayInTheShop/Shopkeeper';
import { logIn } from '../steps';
import { CUSTOMER, prepareWarehouse, STYLE } from './prepareWarehouse';

/*
 * Pieces of the style:
 *
 *                          A-01   B-02   A-03   total
 * at first                    3      4      0       7
 * an order is sent           -3     -2              2
 * a return comes in          +2                     4
 * one is moved                      -1     +1
 *                             2      1      1       4
 */

const WAYBILL = 'HY7001';

/**
 * A plain string matches part of a button's accessible name, so short names can fit several
 * buttons; the first in the document is pressed.
 */
const press = ({ page }: ClientPage, name: string) => page.getByRole('button', { name }).first().click();

/** Opens the goods search of either warehouse home, and compares where the style lies. */
async function expectStock(keeper: Shopkeeper, total: string, byLocation: string) {
  // Has to start on a home page, and returns there.
  const { client } = keeper;
  await client.tap('Find goods');
  await client.byId('list-search').fill(STYLE);
  await keeper.expectOnScreen(`${total} Stock`);
  await press(client, `Stock by location ${STYLE}`);
  // The text gives the location names first and then the figures, column by column: "A-01 B-02 3
  // 4" means 3 pieces on A-01 and 4 on B-02.
  await keeper.expectOnScreen(`Black, M ${byLocation}`);
  // The sheet may still be moving, and a click would miss its button.
  await client.settle();
  await client.byId('modal-close').click();
  await keeper.goBack();
}

/**
 * Finds the order by its customer and approves it. It ends on the list of approved orders, where
 * picking starts.
 */
async function approveOrder({ client }: Shopkeeper) {
  await client.tap('To pick');
  await client.byId('list-search').click();
  // Both pages have a search field.
  await client.see('Select several');
  await client.byId('list-search').last().fill(CUSTOMER);
  await client.byId(/^hit-customer/).click();
  await client.tap('Confirm');
  await client.see('Pickable: 5 · To deliver: 5');
  await client.page.getByRole('checkbox', { name: 'Select all' }).first().click();
  await client.tap('Approve');
  // The customer's order has left the open list, and must now appear among the approved ones with
  // the same 5 pieces.
  await client.see('Nothing found');
  await client.tap('Approved');
  await client.see('Pickable: 5 · To deliver: 5');
}

/** Counts the pieces of the location that the page shows. */
async function pickHere({ client }: Shopkeeper, num: number) {
  for (let piece = 0; piece < num; piece += 1) await press(client, 'Black / M +1');
  await press(client, 'Confirm this line');
}

/**
 * Continues on the approved orders. The 5 pieces are split into 3 from A-01, which empties it, and
 * 2 from B-02; confirming the first line leads on to the second location.
 */
async function pickByLocation(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.page.getByRole('checkbox', { name: 'Select all' }).first().click();
  await press(client, 'Start picking');
  await keeper.expectOnScreen('A-01 Picked: 0 Left: 3/Planned: 3');
  await pickHere(keeper, 3);
  // The first text covers the whole order, 3 of 5, and the second only the next location, where
  // nothing is picked yet.
  await keeper.expectOnScreen('Picked: 3 Left: 2/Planned: 5', 'B-02 Picked: 0 Left: 2/Planned: 2');
  await pickHere(keeper, 2);
  await client.see('Link a tag to the parcel');
  await keeper.expectOnScreen('Picked: 5 Left: 0/Planned: 5 100%');
  // Declines only the tag. The pick itself stands, as the order is gone from the list afterwards.
  await client.tap('Cancel');
  await client.see('Nothing found');
  await keeper.goBack();
}

/**
 * Checks the picked goods against the order and sends them. It stays on the list of delivered
 * bills, where the waybill is added next.
 */
async function checkAndSend(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.tap('Send goods');
  await keeper.expectOnScreen(`${CUSTOMER} To deliver Reserved 5 pcs`);
  await press(client, 'Check goods');
  await keeper.expectOnScreen(`Recipient ${CUSTOMER}`, 'Checked: 0 Total quantity: 5');
  // Raises the checked pieces from 0 to 5 in one go, once confirmed; the second "Confirm" below
  // belongs to the check itself.
  await client.tap('Match all');
  await client.tap('Confirm');
  await keeper.expectOnScreen('Checked: 5 Total quantity: 5');
  await client.tap('Confirm check');
  await client.tap('Confirm');
  await client.tap('Delivered');
  await keeper.expectOnScreen(`${CUSTOMER} Checked 5 pcs`);
}

/**
 * Starts on the delivered bills that `checkAndSend` leaves open, and ends on the home page.
 */
async function addWaybill(keeper: Shopkeeper) {
  const { client } = keeper;
  await press(client, 'Add logistics');
  await client.tap('Enter waybill no.');
  await client.byId('waybillNumber').locator('input').fill(WAYBILL);
  await client.tap('Save');
  await client.see('Swift Parcel');
  await client.see('Order received, waiting for pickup');
  await keeper.goBack();
  // Finds the bill by its waybill number, which proves that the number was stored with it.
  await client.byId('list-search').fill(WAYBILL);
  await keeper.expectOnScreen(`${CUSTOMER} Checked 5 pcs`, 'View logistics More Everything is shown');
  await keeper.goBack();
}

/**
 * Takes in the 2 returned pieces at the location for customer returns, not on a shelf.
 * `moveToShelves` takes them from there.
 */
async function receiveReturn(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.tap('Receive returns');
  await client.tap(CUSTOMER);
  await keeper.expectOnScreen('Location Customer returns', 'Total quantity: 2');
  await client.tap('Receive');
  await client.tap('Confirm');
  await client.see('Saved');
  await keeper.goBack();
}

/**
 * Books two moves: the 2 returned pieces go to A-01, and 1 of the 2 pieces left on B-02 goes to
 * A-03. The total stays the same.
 */
async function moveToShelves(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.tap('Move goods');
  await press(client, 'New bill');
  // `stock` is what the page must show at the old location, and `num` is how many pieces are
  // moved.
  for (const [from, to, stock, num] of [
    ['Customer returns', 'A-01', 2, 2],
    ['B-02', 'A-03', 2, 1],
  ] as const) {
    // The form stays open after saving, so the second move starts here without another "New bill".
    await client.tap('From location');
    await client.tap(from);
    await client.tap('To location');
    await client.tap(to);
    await client.byId('goods-search').fill(STYLE);
    await keeper.expectOnScreen(`Stock ${stock}`);
    for (let piece = 0; piece < num; piece += 1) await press(client, `${STYLE} Black M +1`);
    await client.byId('confirm-goods').click();
    await client.tap('Confirm');
    await client.see('Saved');
  }
  await keeper.goBack();
  await keeper.expectOnScreen('Customer returns → A-01', 'B-02 → A-03');
  await keeper.goBack();
}

/** The shop looks the parcel up by its waybill number. */
async function findWaybill(keeper: Shopkeeper) {
  // Expects the login page of the shop app, so the keeper must have signed out before.
  const { client } = keeper;
  await logIn(client, SEPARATE_DELIVERY_LOGIN);
  await keeper.openFunction('Waybills');
  await client.byId('list-search').fill(WAYBILL);
  await keeper.expectOnScreen(`${WAYBILL} Swift Parcel Customer ${CUSTOMER}`);
  await client.tap(WAYBILL);
  await client.see('Order received, waiting for pickup');
}

/**
 * Registers the scenario for one device. Both follow the same path until the keeper signs out.
 */
export function testDayInTheWarehouse(device: 'phone' | 'pad'): void {
  const pad = device === 'pad';
  browserTest(
    `on a ${device}, an order is picked, checked and sent, a return is put on a shelf, and every page has the same stock`,
    async ({ client, service }) => {
      const keeper = new Shopkeeper(client, pad);
      // Has to run before the login, so that the client's first synchronisation brings the new
      // style, customer and bills.
      prepareWarehouse(service);
      await client.tap('Warehouse app');
      await logIn(client, ENGLISH_KEEPER_LOGIN);
      await client.waitForLocalData();

      await approveOrder(keeper);
      await pickByLocation(keeper);
      // Picked pieces still count as stock until they are sent: the shelves show 3 and 4, and the
      // last two figures, 3 and 2, equal what was picked from each.
      await expectStock(keeper, '7', 'A-01 B-02 3 4 0 0 3 2');
      await checkAndSend(keeper);
      await addWaybill(keeper);
      // 7 - 5 = 2. A-01 is empty and no longer listed.
      await expectStock(keeper, '2', 'B-02 2 0 0');
      await receiveReturn(keeper);
      await moveToShelves(keeper);
      // The 2 returned pieces lie on A-01, and the 2 on B-02 are now divided between B-02 and
      // A-03.
      await expectStock(keeper, '4', 'A-01 B-02 A-03 2 1 1 0 0 0 0 0 0');

      await keeper.signOut();
      await client.tap('Shop app');
      if (pad) {
        // Without the extended application, the same keeper gets the plain home.
        await logIn(client, ENGLISH_KEEPER_LOGIN);
        await client.see('Receive and send');
        await expectStock(keeper, '4', 'A-01 B-02 A-03 2 1 1');
      } else await findWaybill(keeper);
    },
    { pad, language: 'en', timeout: DAY_TIMEOUT },
  );
}
