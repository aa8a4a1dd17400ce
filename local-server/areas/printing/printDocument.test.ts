/*
 * Checks printed documents at several depths: the sums and rows of `billDocument`, the XML of a
 * receipt, the preview that a user is shown, and the lines that reach the paper of a cloud
 * printer. The tests share one service, started before the first and stopped after the last. They
 * therefore find bills by the key they have just received or take the last of a kind, and do not
 * count on an empty book.
 */
import { ConnectType } from '@client/contract/printerConfig';
import { printConfigOps, printOps, printPreviewOps } from '@client/contract/printing';
import { saleBillOps } from '@client/contract/saleBills';
import { bookOf } from '../../book/bookOf';
import { purchaseKind } from '../../book/kinds/purchase';
import { saleKind } from '../../book/kinds/sale';
import { stockTakeKind } from '../../book/kinds/stockTake';
import { ENGLISH_LOGIN } from '../../seed/accounts';
import { partners } from '../../seed/partners';
import { TestShop } from '../../TestShop';
import { TestService } from '../../testing';
import { testRequester } from '../../testRequester';
import { scarves } from '../sales/testSales';
import { billDocument, documentXml } from './printDocument';

/** Sees no amounts and no suppliers. */
const TRAINEE_LOGIN = '13800000017';

/**
 * Set in `beforeAll`, so it can be used inside the tests but not while the file loads.
 */
let service: TestService;
beforeAll(async () => {
  service = await TestService.start();
});
afterAll(() => service.stop());

test('a printed bill says what is still open after payments and offset bills', async () => {
  const { set, ann } = new TestShop(service);
  const send = testRequester(service, ENGLISH_LOGIN);
  // A negative number makes a return. Payment fields are spread in last, and without them nothing
  // is paid.
  const sell = async (num: number, payment: object) => {
    const jsonparam = { action: 'add' as const, dwid: ann, details: [scarves(num)], ...payment };
    const { pk } = await send(saleBillOps.save, { jsonparam });
    return pk;
  };
  // Keeps the first and last cell of each row, the name and the amount, and reads the bill afresh
  // on each call.
  const sumsOf = (pk: string) =>
    billDocument(set, bookOf(set).get(pk)).sums.map((row) => `${row[0]} ${row.at(-1)}`);
  // Two scarves at 10 come back and nothing is refunded, which leaves 20 in the customer's favour.
  const returned = await sell(-2, {});
  expect(sumsOf(returned)).toEqual(['Total -20', 'Paid 0', 'Balance 20']);
  const offset = { finpay_verifysum: 20, finpay_verifybillids: returned };
  // Five scarves cost 50; the return covers 20 and cash 10, so 20 is still owed.
  expect(sumsOf(await sell(5, { finpay_cash: 10, ...offset }))).toEqual([
    'Total 50',
    'Offset -20',
    'Paid 10',
    'Debt 20',
  ]);
  // The sale has used up the return: -20 and 20 make nothing, so the line for the balance is gone.
  expect(sumsOf(returned)).toEqual(['Total -20', 'Offset 20', 'Paid 0']);
  // A stocktake has no open amount, so neither a debt nor a balance may appear. Its figures depend
  // on the seed, so the names alone are compared.
  const stocktake = bookOf(set).validBills(stockTakeKind).at(-1)!;
  expect(sumsOf(stocktake.id).map((row) => row.split(' ')[0])).toEqual(['Total', 'Paid']);
});

test('a printed bill says how its total was rounded', async () => {
  const { set } = new TestShop(service);
  set.params.set('sales_need_roundoff', '1');
  // The line comes to 12.4 and the bill is saved at 12, so the last row must show -0.4.
  const details = [scarves(1, 12.4)];
  const { pk } = await testRequester(service, ENGLISH_LOGIN)(saleBillOps.save, {
    jsonparam: { action: 'add', details, totalsum: 12 },
  });
  expect(billDocument(set, bookOf(set).get(pk)).rows.at(-1)).toEqual(['Rounding of totals', '', '', '-0.4']);
});

test('a receipt breaks a long title between words, and keeps the lines of the note', () => {
  const remark = 'Ring twice\n12 Quay Street';
  const title = 'Harbour Apparel Newcastle Sales bill';
  // At 32 characters the title breaks after `Sales`: up to there it has 31, and `bill` would make
  // it 36.
  const xml = documentXml({ title, head: [], rows: [], sums: [], remark }, '1', 1, 32);
  const printed = [...xml.matchAll(/<row[^>]*>(.*?)<.row>/g)].map(([, text]) => text);
  // Leaves out the ruled lines, which start with a dash.
  expect(printed.filter((text) => !text?.startsWith('-'))).toEqual([
    'Harbour Apparel Newcastle Sales',
    'bill',
    'Ring twice',
    '12 Quay Street',
  ]);
});

test('a printed purchase has no prices and no supplier for a user who may not see them', async () => {
  const shop = new TestShop(service);
  const bill = shop.book.validBills(purchaseKind).at(-1)!;
  const shownTo = async (login: string) => {
    const send = testRequester(service, login);
    const { data } = await send(printPreviewOps.purchase, { pk: bill.id });
    const provider = shop.set.table(partners).get(bill.partnerId).name;
    // The brackets make a number match the whole text of an element, so a 5 is not found inside
    // 50.
    return [provider, `>${bill.lines[0]!.num}<`, `>${bill.total}<`].map((text) => data?.html?.includes(text));
  };
  expect(await shownTo(ENGLISH_LOGIN)).toEqual([true, true, true]);
  // The trainee still sees the quantity, which shows that the bill itself was printed.
  expect(await shownTo(TRAINEE_LOGIN)).toEqual([false, true, false]);
});

test('a printer keeps the template and paper width that were chosen on the template page', async () => {
  const { book } = new TestShop(service);
  const { sessionId } = service.login(ENGLISH_LOGIN);
  const send = testRequester(service, ENGLISH_LOGIN);
  const pk = book.validBills(saleKind).at(-1)!.id;
  const printer = { clientDeviceNo: 'phone', connectTypeId: ConnectType.cloud, scene: 1, code: 'BOX-7' };
  await send(printConfigOps.save, { multiplePrint: 1, jsonParam: printer });
  const { data } = await send(printConfigOps.list, { clientDeviceNo: 'phone', flag: 1, pageSize: 0 });
  // The server assigns the id, so it is read back from the list after saving.
  const id = data!.rows![0]!.id!;
  const print = async () => {
    await send(printOps.sale, { pk, printerConfigIds: String(id) });
    const lines = service.state.paper
      .printouts()
      .at(-1)!
      .sheets[0]!.items.map((item) => ('text' in item ? item.text : ''));
    // The first line is left out of the width but is counted among the lines.
    return { widest: Math.max(...lines.slice(1).map((line) => line.length)), count: lines.length };
  };
  const wide = await print();
  // Acts as the template page does, with the session in the address instead of a requester.
  const choose = (choice: string) =>
    fetch(`${service.origin}/cloudprint/template?sessionId=${sessionId}&printerConfigId=${id}&${choice}`);
  await choose('paper=58');
  // Saving the printer again with the same id must not reset the paper chosen a moment ago; the
  // next print has to stay at 32 characters.
  await send(printConfigOps.save, { multiplePrint: 1, jsonParam: { ...printer, id, templateId: 1 } });
  const narrow = await print();
  await choose('templateId=2');
  const totals = await print();
  // The widths go from 48 to 32 with the narrow paper and stay there when the template changes.
  // The second template then shows itself by printing fewer lines.
  expect([wide.widest, narrow.widest, totals.widest]).toEqual([48, 32, 32]);
  expect(totals.count).toBeLessThan(narrow.count);
});
