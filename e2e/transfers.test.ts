/*
 * Sends five coats from one shop to another through the client, and after each step reads the
 * service's books directly. The three figures are the movements of the sending shop, those of the
 * receiving shop, and what is still in transit. Their changes add up to zero each time: -5, 0, 5
 * once sent, -5, 5, 0 once received, and -5, 0, 5 again after the void.
 */
import { transferInKind } from '../local-server/book/kinds/transferIn';
import { transferOutKind } from '../local-server/book/kinds/transferOut';
import { linesInTransit } from '../local-server/book/openLines';
import { sumRows } from '../local-server/core/sums';
import { ENGLISH_LOGIN, SECOND_SHOP_LOGIN } from '../local-server/seed/accounts';
import { COAT, TestShop } from '../local-server/TestShop';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';

const MAIN = '1';
const SECOND = '2';

browserTest(
  'goods are sent to another shop, received there, and on their way again when the receipt is voided',
  async ({ client, service }) => {
    const shop = new TestShop(service);
    const { book } = shop;
    const figures = () => [
      ...[MAIN, SECOND].map((shopId) => Number(sumRows(book.movements, 'num', { shopId, styleId: COAT }))),
      Number(sumRows(linesInTransit(book), 'open', { styleId: COAT })),
    ];
    // Later figures are compared with these, so coats already in the books don't count.
    const before = figures();
    const changes = () => figures().map((now, index) => now - before[index]!);

    await client.waitForLocalData();
    const skus = [testLine({ sku: `${COAT}_1_1`, num: 5 })];
    await client.navigate({ route: 'TransferOutForm', params: { skus, isFromCopy: true } });
    await client.tap('Save');
    // The first attempt to save has no receiving shop and must be refused.
    await client.see("Receiving shop can't be empty");
    await client.byId('item_invidref').click();
    await client.tap('Riverside Arcade');
    await client.tap('Save');
    await client.see('Saved');
    expect(changes()).toEqual([-5, 0, 5]);
    const { billno } = shop.newBills(transferOutKind)[0]!;

    await client.logIn(SECOND_SHOP_LOGIN);
    await client.goTo({ route: 'TransferInList' });
    await client.tap(`#${billno}`);
    await client.tap('Confirm receipt');
    await client.see('Goods received');
    expect(changes()).toEqual([-5, 5, 0]);

    await client.tap('Received');
    const receipt = client.page.getByText(`#${shop.newBills(transferInKind)[0]!.billno}`);
    // Hovering scrolls the row into view. The raw mouse moves below don't scroll, so they need a
    // position that is on the screen.
    await receipt.hover();
    const { y } = (await receipt.boundingBox())!;
    await client.page.mouse.move(350, y + 50);
    await client.page.mouse.down();
    // Drags 250 pixels to the left in ten moves rather than one jump, so that the row receives a
    // swipe, which brings up `Void`.
    await client.page.mouse.move(100, y + 50, { steps: 10 });
    await client.page.mouse.up();
    await client.tap('Void');
    await client.tap('Confirm');
    // The books are read only after the receipt has left the list; read right after the tap, they
    // could still show it as received.
    await receipt.waitFor({ state: 'detached' });
    expect(changes()).toEqual([-5, 0, 5]);
    await client.tap('To receive');
    await client.tap(`#${billno}`);
    await client.see('Confirm receipt');
  },
  { login: ENGLISH_LOGIN, language: 'en' },
);
