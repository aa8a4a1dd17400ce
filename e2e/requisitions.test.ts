/*
 * Passes goods between two people who use the same client in turn: the owner requests coats, the
 * warehouse keeper sends part of them, and the owner counts them in by scanning and ends the
 * request. Each step finds its bill by the number the step before left in the book, so the order
 * is fixed. The quantities differ on purpose at every stage, 10 requested, 6 sent and 5 received,
 * so that a mix-up between them would show.
 */
import { setTimeout } from 'node:timers/promises';
import { requisitionKind } from '../local-server/book/kinds/requisition';
import { transferOutKind } from '../local-server/book/kinds/transferOut';
import { trackedLines } from '../local-server/book/progress';
import { sumRows } from '../local-server/core/sums';
import { ENGLISH_LOGIN } from '../local-server/seed/accounts';
import { skus } from '../local-server/seed/goods';
import { COAT, TestShop } from '../local-server/TestShop';
import { testLine } from '../src/billing/lines/testLines';
import { browserTest } from './browserTest';
import { typeOnKeypad } from './steps';

const WAREHOUSE_KEEPER = '106';

browserTest(
  'a shop asks the warehouse for 10 coats, which sends 6; 5 arrive, and the rest is called off',
  async ({ client, service }) => {
    const shop = new TestShop(service);
    // Any variant of the coat will do, but the request and the scans must use the same one, or the
    // barcode would not be on the bill.
    const { colorid, sizeid, barcode } = shop.set
      .table(skus)
      .all()
      .find(({ styleid }) => styleid === COAT)!;
    // Adds up the movements of shop 1 only, so the goods count when they arrive there and not when
    // the warehouse sends them.
    const stock = () => Number(sumRows(shop.book.movements, 'num', { shopId: '1', styleId: COAT }));
    const firstStock = stock();
    const count = /^count_sku_\d+_\d+$/;

    // The scans are typed by a handheld terminal.
    await client.switchOn('pda_mode');
    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'HomeTab' });
    await client.waitForLocalData();
    const requested = [testLine({ sku: `${COAT}_${colorid}_${sizeid}`, num: 10 })];
    await client.navigate({ route: 'RequireGoodsForm', params: { skus: requested, isFromCopy: true } });
    await client.tap('Select a warehouse');
    await client.tap('Dock Warehouse');
    await client.tap('Save');
    await client.see('Saved');
    const [requisition] = shop.newBills(requisitionKind);

    await client.settle();
    await client.logIn(shop.addLogin(WAREHOUSE_KEEPER));
    await client.goTo({ route: 'TransferOutByRequireGoods' });
    await client.tap(`#${requisition!.billno}`);
    // Confirming with nothing counted must be refused, so this first press only brings up the
    // message.
    await client.tap('Confirm transfer');
    await client.see('Nothing has been counted yet');
    await typeOnKeypad(client, count, '6');
    // A button ignores another press within a second.
    await setTimeout(1100);
    await client.tap('Confirm transfer');
    await client.see('Saved');
    await client.tap(`#${requisition!.billno}`);
    // The difference between the 6 sent and the 10 requested.
    await client.see('-4');

    await client.logIn(ENGLISH_LOGIN);
    await client.goTo({ route: 'TransferInCheckGoods' });
    await client.tap(`#${shop.newBills(transferOutKind)[0]!.billno}`);
    const counted = client.byId(count);
    await counted.waitFor();
    for (const pieces of ['1', '2', '3', '4', '5', '6']) {
      await client.scanWithKeys(barcode);
      // Waits for each scan to be counted before the next, so that the keystrokes of two barcodes
      // can't run together.
      await counted.getByText(pieces, { exact: true }).waitFor();
    }
    // Three scans that must not count: a seventh piece where 6 were sent, a barcode of another
    // style, and a code that is shown back as it was typed. Each message has to be closed before
    // the next scan.
    for (const [code, message] of [
      [barcode, 'is over the quantity on the bill'],
      [shop.barcodeOf('10001'), 'Not on this bill'],
      ['12345', '12345'],
    ] as const) {
      await client.scanWithKeys(code);
      await client.see(message);
      await client.tap('Confirm');
    }
    // Takes the count from 6 to 5, so that the receipt differs from the bill and needs a second
    // confirmation.
    await client.byId(/^count_sku_.*_minus$/).click();
    await client.tap('Confirm receipt');
    await client.see('Some quantities differ from the bill');
    await client.tap('Confirm');
    await client.see('Saved');
    expect(stock()).toBe(firstStock + 5);

    await client.navigate({ route: 'RequireGoodsForm', params: { id: requisition!.id } });
    await client.see('Dock Warehouse');
    await client.page.getByLabel('More').filter({ visible: true }).last().click();
    await client.tap('End');
    await client.tap('Confirm');
    await client.see('Done');
    // What is called off is 10 - 6 = 4, measured by the pieces sent; the one that was missing on
    // arrival doesn't raise it to 5.
    expect(trackedLines(shop.book)(requisition!)).toMatchObject([{ open: '0', terminated: '4' }]);
  },
  { language: 'en' },
);
