/*
 * Plays a shop's day through the client: a new style is sold on credit, ordered with a deposit,
 * delivered in part, sold again and finally paid off. Each step returns its bill number, which
 * later steps use to find the bill, to offset it or to check the customer's records. The steps
 * must keep their order, because each expected sum contains the debt or deposit left by the ones
 * before. At two points the figures of the home page are compared with those at the start, and at
 * the end the style, the customer and a printed statement have to agree with them.
 */
import { drawGarment, garments } from '../../local-server/documents/garments';
import { ENGLISH_LOGIN } from '../../local-server/seed/accounts';
import { browserTest } from '../browserTest';
import { codePicture, showToCamera } from '../fakeCamera';
import { addCloudPrinter, addPictures, offsetBill } from '../steps';
import { createStyle, STYLE } from './createStyle';
import { expectHomeChanges, readHome } from './homeFigures';
import { DAY_TIMEOUT, eventually, Shopkeeper } from './Shopkeeper';

/*
 * The shirt costs the shop 10.10 and sells at 19.95. With the discount of 0.85 a piece is 16.9575, rounded to 16.96.
 *
 *               pieces   total     paid
 * first sale       4     67.84    40.50   27.34 is left owing
 * order           (6)  (101.76)   20.20   a deposit
 * delivery         5     84.80    64.60   uses the deposit
 * last sale        2     33.92    50.00   collects the 27.34; 11.26 is left owing
 * payment                         11.26
 *                 11    186.56   186.56
 */

const WHITE_M_BARCODE = 'N100-WM';
/**
 * The name also serves as the search text and as part of the lines expected on paper.
 */
const CUSTOMER = 'Nora Quill';

/** With a picture and a barcode. */
const createCompleteStyle = (keeper: Shopkeeper) =>
  createStyle(keeper, async () => {
    const { client } = keeper;
    // The picture is 120 pixels high, which is how `readStyle` recognises it later.
    await addPictures(client, drawGarment(garments[0]!, [200, 80, 60], false, 120));
    await client.byId('picture_0').waitFor();
    await client.tap('Barcode settings');
    await client.page.getByLabel('White M Barcode').fill(WHITE_M_BARCODE);
    await client.tap('Confirm');
  });

async function addCustomer(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.byId('home_Customer_btn').click();
  await keeper.add();
  await client.page.getByPlaceholder('Enter name').fill(CUSTOMER);
  await client.tap('Save');
  // Until the form is gone, the back button could still act on it instead of on the list.
  await client.page.getByTestId('customer_form_nameshort').waitFor({ state: 'detached' });
  await keeper.goBack();
}

/**
 * Checks what the customer owes before any goods are added, which proves that the earlier bills
 * and payments have reached the client. The customer field has a different id on different kinds
 * of bill, hence the pattern.
 */
async function startBill(keeper: Shopkeeper, homeButton: string, balance: string) {
  const { client } = keeper;
  await client.tap(homeButton);
  await client.tap('Select customer');
  await client.tap(CUSTOMER);
  await client
    .byId(/^item_(dwid|clientid)$/)
    .getByText(balance)
    .waitFor();
  await keeper.openStyle(STYLE);
}

/** The later bills take their discount from the customer's last price. */
const seeLastDiscount = ({ client }: Shopkeeper) => client.byId('style_discount').getByText('0.85').waitFor();

/** Saves from the settlement page, and returns the bill's number. */
async function save(keeper: Shopkeeper, amounts: string): Promise<string> {
  // The amounts and the customer are awaited first, so that the number is read from the page of
  // the saved bill.
  await keeper.client.tap('Save');
  await keeper.expectOnScreen(amounts, `Customer ${CUSTOMER}`);
  return keeper.read(/Bill no\. (X\w+)/);
}

async function sellAndSettleInPart(keeper: Shopkeeper): Promise<string> {
  const { client } = keeper;
  await startBill(keeper, 'New sale', 'Balance: ¥0');
  // Two pieces of S and one of M in the current colour, Black. The scan below adds White M as the
  // fourth.
  await keeper.addPieces('S', 'M', 'S');
  await keeper.putOnBill();

  // The label has to be in front of the camera before the scanner opens it.
  await showToCamera(client, await codePicture(WHITE_M_BARCODE, 'Code128'));
  await client.byId('bill_scan').click();
  // The scan opens the colour and size page with the piece of the label.
  await client.tap('To the bill');
  await keeper.expectOnScreen('White M 1', 'Total: 4 pcs');
  await client.tap('Done');

  // Each piece is rounded before the sum: 4 * 16.96 = 67.84. Rounding only the total of 4 *
  // 16.9575 would give 67.83.
  await keeper.setBillDiscount('0.85');
  await client.tap('Settle');
  await keeper.expectOnScreen('Amount due 67.84');
  await client.byId('amount_finpay_cash').last().fill('40.50');
  await keeper.expectOnScreen('Received: 40.5 Bill debt: 27.34');
  // The screen drops trailing zeros, so the 40.50 entered is expected as 40.5.
  return save(keeper, 'Amount due 67.84 Received 40.5');
}

/**
 * Prints once without a printer to see the message, then adds one and prints again. The bill's
 * page is still open after going back, so the second attempt prints the same bill.
 */
async function printReceipt(keeper: Shopkeeper, billNo: string) {
  const { client } = keeper;
  await client.tap('Print');
  await client.see('No printer is connected');
  await client.tap('Confirm');
  await addCloudPrinter(client, 'BOX-1');
  await keeper.goBack();
  await client.tap('Print');
  // The sheet reaches the paper page some time after the tap, so the page is read again until it
  // matches. The two pieces of Black S share one line.
  await eventually(async () =>
    expect(await keeper.readPaper()).toEqual([
      'Market Street Sales bill',
      expect.stringMatching(`^#${billNo} \\S+ ${CUSTOMER}$`),
      'Item Qty Price Amount',
      'N100 Linen shirt Black S',
      '2 16.96 33.92',
      'N100 Linen shirt Black M',
      '1 16.96 16.96',
      'N100 Linen shirt White M',
      '1 16.96 16.96',
      'Total 4 67.84',
      'Paid 40.5',
      'Debt 27.34',
    ]),
  );
}

/**
 * Finds the bill by its number in the list, and checks that its history has both the creation and
 * the print.
 */
async function readDetailAndHistory(keeper: Shopkeeper, billNo: string) {
  const { client } = keeper;
  await client.tap('Bill list');
  await client.page.getByText(`#${billNo}`).click();
  await keeper.expectOnScreen('Total: 4 pcs 67.84', 'Cash 40.5', 'Debt Payment 27.34');
  await client.tap('History');
  await keeper.expectOnScreen('Printer: BOX-1 (Cloud)', 'Created George Carter Quantity: 4');
  await keeper.goHome();
}

async function order(keeper: Shopkeeper): Promise<string> {
  const { client } = keeper;
  // The debt of the first sale must show up here, and the order will not add to it.
  await startBill(keeper, 'New order', 'Debt: ¥27.34');
  // No discount is entered on this bill, so the 6 * 16.96 = 101.76 below depends on the remembered
  // one.
  await seeLastDiscount(keeper);
  await keeper.addPieces('S');
  await keeper.putOnBill();
  // Replaces the single piece added above, so the order has 6 pieces and not 7.
  await keeper.setFirstLineQuantity('6');
  await client.tap('Settle');
  await client.byId('amount_finpay_cash').last().fill('20.20');
  const orderNo = await save(keeper, 'Total amount 101.76 Total paid 20.2');
  await client.tap('Back to home');
  return orderNo;
}

async function deliver(keeper: Shopkeeper, orderNo: string): Promise<string> {
  const { client } = keeper;
  await client.tap('Deliver');
  await client.page.getByText(`#${orderNo}`).click();
  // The deposit counts in the customer's favour until it is used: 27.34 - 20.20 = 7.14.
  await keeper.expectOnScreen('Debt: 7.14');
  // One of the six ordered pieces stays undelivered, which the home, the style and the customer's
  // page must show later.
  await keeper.setFirstLineQuantity('5');
  await client.tap('Settle');
  // The deposit is used for this bill: 5 * 16.96 = 84.80, less 20.20, leaves 64.60 to pay.
  await offsetBill(client, `#${orderNo}`);
  await keeper.expectOnScreen('Amount due 64.6');
  await client.tap('Cash');
  const billNo = await save(keeper, 'Amount due 64.6 Received 64.6');
  await client.tap('Back to home');
  return billNo;
}

async function sellAndOffset(keeper: Shopkeeper, owingBillNo: string): Promise<string> {
  const { client } = keeper;
  // The delivery was paid in full with the deposit and cash, so the debt is that of the first sale
  // again.
  await startBill(keeper, 'New sale', 'Debt: ¥27.34');
  await seeLastDiscount(keeper);
  await keeper.addPieces('S', 'M');
  await keeper.putOnBill();
  await client.tap('Settle');
  // Here the offset raises the amount due, because the other bill is owed: 33.92 + 27.34 = 61.26.
  // The 50 paid leaves 11.26.
  await offsetBill(client, `#${owingBillNo}`);
  await keeper.expectOnScreen('Amount due 61.26', 'Repayment: 27.34');
  await client.byId('amount_finpay_cash').last().fill('50');
  const billNo = await save(keeper, 'Amount due 61.26 Received 50 Bill debt 11.26');
  await client.tap('Back to home');
  return billNo;
}

async function openCustomer(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.byId('home_Customer_btn').click();
  await client.byId('list-search').fill(CUSTOMER);
  // Waits until the search has left a single customer, so that the tap opens the right one.
  await keeper.expectOnScreen('Customers 1');
  await client.tap(CUSTOMER);
}

/** Returns the number of the payment. */
async function collectTheRest(keeper: Shopkeeper, owingBillNo: string): Promise<string> {
  const { client } = keeper;
  await openCustomer(keeper);
  await client.tap('Payment');
  // The first sale was settled by the offset, so the last sale is the only bill left to choose.
  await keeper.expectOnScreen(`#${owingBillNo}`, '1 bill to offset');
  await client.tap('Debt: ¥11.26');
  await client.tap('Confirm');
  await client.tap('Cash');
  await client.tap('Received: ¥11.26 / Settled');
  await client.see('Saved');
  await client.tap('Payment records');
  // The amount in the pattern makes sure that the number belongs to this payment.
  const paymentNo = await keeper.read(/#(SK\w+) 11\.26 /);
  await keeper.goHome();
  return paymentNo;
}

async function readStyle(keeper: Shopkeeper) {
  const { client } = keeper;
  await client.byId('home_GoodsList_btn').click();
  await client.tap('Linen shirt');
  const picture = client.page.getByLabel('Picture 1').locator('img');
  // An image has a natural height of 0 until it has loaded, so the check is repeated.
  await eventually(async () =>
    expect(await picture.evaluate((image: HTMLImageElement) => image.naturalHeight)).toBe(120),
  );
  await client.tap('Statistics');
  // Nothing was bought, so the stock is negative.
  await keeper.expectOnScreen('Total sold 11', 'Current stock -11', 'Stock value -111.1', 'To deliver 1');
  await client.tap('Sales');
  // The profit is the sales less the cost of the pieces: 186.56 - 11 * 10.10 = 75.46. The order
  // counts with its full 6 pieces, although only 5 were delivered.
  await keeper.expectOnScreen(
    'Sales quantity 11 Sales amount 186.56',
    'Profit 75.46',
    'Order quantity 6 Order amount 101.76',
  );
  await keeper.goHome();
}

/**
 * The numbers are taken by position, so the caller has to pass them in the order in which the
 * bills were made.
 */
async function readCustomer(keeper: Shopkeeper, [first, order, delivery, last, payment]: string[]) {
  const { client } = keeper;
  await openCustomer(keeper);
  // One ordered piece is still owed to the customer, while the money is even.
  await keeper.expectOnScreen('Owed quantity: 1 0 Balance');
  await client.tap('Sales history');
  await keeper.expectOnScreen(`#${first} 67.84`, `#${delivery} 84.8`, `#${last} 33.92`);
  await client.tap('Payment records');
  // All payments together: 40.50 + 20.20 + 64.60 + 50 + 11.26 = 186.56, the same as the amount
  // bought.
  await keeper.expectOnScreen('Total paid: 186.56', `#${order} 20.2`, `#${payment} 11.26`);
  await client.tap('Figures');
  await keeper.expectOnScreen('Quantity bought 11', 'Amount bought 186.56');
  await client.tap('Records');

  // The sheet closes for the choice of a type, and has that type when it opens again.
  await client.tap('Statement');
  await client.tap('Select a statement type');
  await client.tap('By bill/Standard statement');
  await client.see('By bill/Standard statement');
  await client.tap('Print');
  await eventually(async () => {
    // The dates depend on the day of the test, so the ten characters of a date are cut from the
    // start of a line.
    const withoutDates = (await keeper.readPaper()).map((line) => line.replace(/^[\d-]{10} /, ''));
    // The order has nothing due, as its goods are charged on the delivery. Dues and payments both
    // add up to 186.56, so the statement closes at 0.
    expect(withoutDates).toEqual([
      `${CUSTOMER} Statement`,
      expect.any(String),
      'Bill Due Paid',
      `${first} 67.84 40.5`,
      `${order} 0 20.2`,
      `${delivery} 84.8 64.6`,
      `${last} 33.92 50`,
      `${payment} 0 11.26`,
      'Opening balance 0',
      'Closing balance 0',
    ]);
  });
}

/**
 * Registers the test for one device. The steps are the same for both, and `Shopkeeper` handles the
 * differences in layout.
 */
export function testSelling(device: 'phone' | 'pad'): void {
  const pad = device === 'pad';
  browserTest(
    `on a ${device}, a new style is sold, ordered, delivered and paid for, and every page has the same sums`,
    async ({ client }) => {
      const keeper = new Shopkeeper(client, pad);
      await client.waitForLocalData();
      // `readHome` throws while a figure is missing or 0, so it is repeated until the page has
      // loaded.
      const start = await eventually(() => readHome(keeper));

      await createCompleteStyle(keeper);
      await addCustomer(keeper);
      const firstNo = await sellAndSettleInPart(keeper);
      await printReceipt(keeper, firstNo);
      await readDetailAndHistory(keeper, firstNo);
      // Figures that are not listed must not have changed. Four pieces at a cost of 10.10 lower
      // the stock value by 40.40.
      await expectHomeChanges(keeper, start, {
        ...{ sales: '67.84', pieces: '4', received: '40.5', debt: '27.34', debtors: '1' },
        ...{ stock: '-4', stockValue: '-40.4' },
      });

      const orderNo = await order(keeper);
      const deliveryNo = await deliver(keeper, orderNo);
      const lastNo = await sellAndOffset(keeper, firstNo);
      // Takes the last sale's number and not the first one's, since the remaining 11.26 is owed on
      // that bill.
      const paymentNo = await collectTheRest(keeper, lastNo);
      // Debt and debtors are left out, because both have to be back at their values from the
      // start.
      await expectHomeChanges(keeper, start, {
        ...{ sales: '186.56', pieces: '11', received: '186.56' },
        ...{ ordered: '6', notDelivered: '1', stock: '-11', stockValue: '-111.1' },
      });
      await readStyle(keeper);
      await readCustomer(keeper, [firstNo, orderNo, deliveryNo, lastNo, paymentNo]);
    },
    { pad, login: ENGLISH_LOGIN, language: 'en', timeout: DAY_TIMEOUT },
  );
}
