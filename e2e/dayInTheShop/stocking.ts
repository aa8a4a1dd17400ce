/*
 * Plays one day of buying, moving and counting a single new style, and checks that the pages agree
 * on its sums. Each step starts on the home page and hands on the bill number that a later step
 * looks up. The home figures are read once at the start, and later checks compare against that
 * first reading, so the expected changes add up over the day. The order of the steps is fixed,
 * because the amounts of each step rest on those before it.
 */
import { minus } from '../../local-server/core/numbers';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../../local-server/seed/accounts';
import { browserTest } from '../browserTest';
import { offsetBill } from '../steps';
import { createStyle, STYLE } from './createStyle';
import { expectHomeChanges, readHome } from './homeFigures';
import { DAY_TIMEOUT, eventually, Shopkeeper } from './Shopkeeper';

/*
 * The shirt costs the shop 10.10.
 *
 *                     pieces    total     paid
 * purchase order       (40)   (404.00)   50.50   a deposit
 * purchase              30     303.00   200.00   uses the deposit; 52.50 is left owing
 * transfer              -5     -50.50            to the second shop, which receives it
 * stock count           -1     -10.10
 * rent                                  850.75
 *                       24     242.40  1101.25
 */

const SUPPLIER = 'Tidewater Mills';

/**
 * Waits for the name field to disappear after saving, so that going home cannot overtake the save.
 * The supplier must exist before the order, which picks it by name.
 */
async function addSupplier(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.tap('Suppliers');
  await keeper.add();
  await client.page.getByPlaceholder('Enter name').fill(SUPPLIER);
  await client.tap('Save');
  await client.page.getByPlaceholder('Enter name').waitFor({ state: 'detached' });
  await keeper.goHome();
}

/**
 * Leaves the account statement open. The first caller has to go home itself, while the last one
 * goes on to read the entries of that page.
 */
async function readExpenses(keeper: Shopkeeper): Promise<string> {
  await keeper.openFunction('Income and expenses');
  await keeper.client.tap('Account statement');
  // The pattern needs at least one digit from 1 to 9, so a total of 0 or 0.00 does not match.
  const expenses = await keeper.read(/Total expenses ([\d,.]*[1-9][\d,.]*)/);
  // Drops the thousands separators, so "1,101.25" becomes "1101.25" and can be subtracted.
  return expenses.replaceAll(',', '');
}

/** Saves from the settlement page, and returns the bill's number. */
async function save(keeper: Shopkeeper, amounts: string): Promise<string> {
  await keeper.client.tap('Save');
  await keeper.expectOnScreen(amounts, `Supplier ${SUPPLIER}`);
  // Captures the number without a "#"; callers add it where a page shows one. It has to be read
  // before "Back to home" leaves this page.
  const billNo = await keeper.read(/Bill no\. (C\w+)/);
  await keeper.client.tap('Back to home');
  return billNo;
}

/**
 * Orders 40 pieces at 10.10, which makes 404, and pays 50.50 of it in advance. The returned number
 * is needed to find the order again when goods arrive.
 */
async function orderFromSupplier(keeper: Shopkeeper): Promise<string> {
  const { client } = keeper;
  await keeper.openFunction('New purchase order');
  await client.tap('Select supplier');
  await client.tap(SUPPLIER);
  await keeper.openStyle(STYLE);
  await keeper.addPieces('S');
  await keeper.putOnBill('To the order');
  // Replaces the quantity that came with the added pieces, which saves tapping 40 times.
  await keeper.setFirstLineQuantity('40');
  await client.tap('Settle');
  await keeper.expectOnScreen('Amount due 404');
  await client.byId('amount_finpay_cash').last().fill('50.50');
  return save(keeper, 'Total amount 404 Total paid 50.5');
}

/**
 * Receives 30 of the 40 ordered pieces, so 10 stay open. The goods cost 303; the deposit of 50.50
 * brings that to 252.50, and paying 200 leaves a debt of 52.50.
 */
async function receiveInPart(keeper: Shopkeeper, orderNo: string): Promise<string> {
  const { client } = keeper;
  await keeper.openFunction('Receive orders');
  await client.page.getByText(`#${orderNo}`).click();
  await keeper.setFirstLineQuantity('30');
  await client.tap('Settle');
  // Must come before the next check: without the deposit the amount due would still be 303.
  await offsetBill(client, `#${orderNo}`);
  await keeper.expectOnScreen('Amount due 252.5');
  await client.byId('amount_finpay_cash').last().fill('200');
  return save(keeper, 'Due amount 252.5 Paid amount 200 Bill debt 52.5');
}

/**
 * Checks the supplier's side of the purchase: the debt of 52.50 appears as a negative balance, and
 * 40 - 30 = 10 pieces are still to come. The purchase number ties the history entry to the bill
 * just saved.
 */
async function readSupplier(keeper: Shopkeeper, purchaseNo: string) {
  const { client } = keeper;
  await client.tap('Suppliers');
  await client.byId('list-search').fill(SUPPLIER);
  await keeper.expectOnScreen('Balance -52.5 Suppliers 1');
  await client.tap(SUPPLIER);
  await keeper.expectOnScreen('To receive (10)');
  await client.tap('Purchase history');
  await keeper.expectOnScreen(`#${purchaseNo} ${SUPPLIER} 303`, 'Total quantity 30 Total amount 303');
  await keeper.goHome();
}

/**
 * Sends 5 of the 30 pieces, worth 5 × 10.10 = 50.50, and returns the transfer's number for the
 * receiving shop. Until that shop confirms, the pieces count as in transit.
 */
async function sendToSecondShop(keeper: Shopkeeper): Promise<string> {
  const { client } = keeper;
  await keeper.openFunction('Transfer out');
  await keeper.add();
  await client.tap('Select a shop');
  await client.tap('Riverside Arcade');
  await keeper.openStyle(STYLE);
  await keeper.addPieces('S');
  await keeper.putOnBill('To the transfer');
  await keeper.setFirstLineQuantity('5');
  await keeper.expectOnScreen('Total amount: 50.5');
  await client.tap('Save');
  // The form is empty again, and the goods list beside it follows.
  await keeper.expectOnScreen('Total amount: 0');
  // 30 pieces less the 5 sent.
  await keeper.seeListedStock('25');
  await keeper.goBack();
  // The 5 after the number is the quantity, so a transfer of another size does not match.
  const transferNo = await keeper.read(/#(DC\w+) 5 /);
  await keeper.goHome();
  return transferNo;
}

/**
 * Works as the second shop's user and switches back at the end, because the steps that follow
 * belong to the first shop.
 */
async function receiveInSecondShop(keeper: Shopkeeper, transferNo: string) {
  const { client } = keeper;
  await keeper.switchUser(SECOND_SHOP_LOGIN);
  await keeper.openFunction('Transfer in');
  await client.tap(`#${transferNo}`);
  await keeper.expectOnScreen('Total amount: 50.5');
  await client.tap('Confirm receipt');
  await client.see('Goods received');
  // The bill has to leave the open list before the received ones are looked at.
  await client.page.getByText(`#${transferNo}`).waitFor({ state: 'detached' });
  await client.tap('Received');
  // The number is not used; the read only proves that a receipt of 5 pieces is listed.
  await keeper.read(/#(DR\w+) 5 /);
  await keeper.goHome();
  await readStock(keeper, '5', 'Current stock 5 Stock value 50.5 Available stock 5 Total stock 5');
  await keeper.switchUser(ENGLISH_LOGIN);
}

/**
 * Compares the stock in the goods list with the statistics of the style. `total` is the figure in
 * the list, and `figures` are the texts expected on the statistics page. The two can differ: at
 * the end of the day the list says 29 while the current stock of the shop is 24.
 */
async function readStock(keeper: Shopkeeper, total: string, ...figures: string[]) {
  const { client } = keeper;
  await client.byId('home_GoodsList_btn').click();
  await keeper.expectOnScreen(`19.95 Stock ${total} Linen shirt ${STYLE}`);
  await client.tap('Linen shirt');
  await client.tap('Statistics');
  await keeper.expectOnScreen(...figures);
  await keeper.goHome();
}

/**
 * Counts 24 pieces where 25 are booked, so one is missing and the stock loses 10.10. Saving the
 * count is not enough: the stock changes in a second step, "Update stock", which can take several
 * counts at once.
 */
async function countTheShelf(keeper: Shopkeeper) {
  const { client } = keeper;
  await keeper.openFunction('Stock counts');
  await keeper.add();
  await keeper.openStyle(STYLE);
  await keeper.addPieces('S');
  await keeper.putOnBill('To the count');
  await keeper.setFirstLineQuantity('24');
  await client.tap('Save');
  const countNo = await keeper.read(/#(PD\w+) 24 /);
  await client.tap('Update stock');
  // Captures the text between the heading and the uncounted goods, which holds the numbers of the
  // counts on offer. The new count is among them, and the loop below taps every number but that
  // one.
  const counts = await keeper.read(/\d Stock counts (.*) Goods that were not counted on this day/);
  // Leaves the counts of the sample data as they are.
  for (const other of counts.match(/#PD\w+/g)!.filter((no) => no !== `#${countNo}`)) await client.tap(other);
  // The same words opened this page, so the last button with that name is the one to press.
  await client.page.getByRole('button', { name: 'Update stock' }).last().click();
  await client.tap('Confirm');
  // Only the new number may follow the heading, which shows that the other counts were left out.
  await keeper.expectOnScreen('-10.1 Surplus 0', 'Missing 1', `Stock counts ${countNo}`);
  await keeper.goHome();
}

/**
 * Books an expense that has nothing to do with goods. It leaves the stock figures alone and raises
 * the day's expenses from 250.50 to 1101.25.
 */
async function bookRent(keeper: Shopkeeper) {
  const { client } = keeper;
  await keeper.openFunction('Income and expenses');
  await client.tap('Income/expense bill');
  await keeper.add();
  await client.tap('Expenses');
  await client.tap('Select an account');
  await client.tap('City Bank 8866');
  await client.tap('Select category');
  await client.tap('Rent');
  await client.page.getByPlaceholder('Enter amount').fill('850.75');
  await client.tap('Save');
  await client.see('Saved');
  await keeper.goBack();
  await keeper.expectOnScreen('Rent 850.75');
  await keeper.goHome();
}

/**
 * Registers the scenario for one device. The layout is the only difference: steps and expected
 * sums are the same on both.
 */
export function testStocking(device: 'phone' | 'pad'): void {
  const pad = device === 'pad';
  browserTest(
    `on a ${device}, a new style is bought, sent to another shop and counted, and every page has the same sums`,
    async ({ client }) => {
      const keeper = new Shopkeeper(client, pad);
      await client.waitForLocalData();
      // Taken before anything is created, since the sample data already has figures of its own.
      const start = await eventually(() => readHome(keeper));
      const expensesBefore = await readExpenses(keeper);
      await keeper.goHome();

      await createStyle(keeper);
      await addSupplier(keeper);
      const orderNo = await orderFromSupplier(keeper);
      const purchaseNo = await receiveInPart(keeper, orderNo);
      // These three changes hold for the rest of the day, as no later step buys or receives goods
      // from the supplier.
      const bought = { bought: '30', purchases: '303', toReceive: '10' };
      await expectHomeChanges(keeper, start, { ...bought, stock: '30', stockValue: '303' });
      await readSupplier(keeper, purchaseNo);

      const transferNo = await sendToSecondShop(keeper);
      // The 5 pieces have left the stock but are not yet in the other shop: 25 × 10.10 = 252.50.
      // This has to be checked before the second shop confirms the receipt.
      await expectHomeChanges(keeper, start, {
        ...bought,
        ...{ stock: '25', stockValue: '252.5', inTransit: '5' },
      });
      await receiveInSecondShop(keeper, transferNo);
      await countTheShelf(keeper);
      await bookRent(keeper);

      // Covers both shops: 24 pieces here and 5 there make 29, worth 242.40 + 50.50 = 292.90.
      // Nothing is in transit any more, so that change is no longer listed.
      await expectHomeChanges(keeper, start, { ...bought, stock: '29', stockValue: '292.9' });
      await readStock(
        keeper,
        '29',
        'Current stock 24 Stock value 242.4 Available stock 24 Total stock 29',
        'To receive 10 Transfers in transit 0',
      );
      // 50.50 deposit + 200 for the purchase + 850.75 rent = 1101.25. The deposit counts once,
      // although it was also offset against the purchase.
      expect(minus(await readExpenses(keeper), expensesBefore)).toBe('1101.25');
      // Reads the account statement that `readExpenses` has left open.
      await keeper.expectOnScreen('Income or expense 850.75', `${SUPPLIER} 200`, `${SUPPLIER} 50.5`);
    },
    { pad, login: ENGLISH_LOGIN, language: 'en', timeout: DAY_TIMEOUT },
  );
}
