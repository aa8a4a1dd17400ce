/*
 * Drives the print service from a user's request to the paper, against a local server, simulated
 * Bluetooth printers and small print programs. Each test first calls startPrinting, which sets up
 * a session with the given printer configurations; faults and changed answers are armed after it,
 * just before the print that should meet them. Results are read from three sides: the requests
 * that the server recorded, the lines that reached a printer or program, and the toasts, dialogs
 * and callbacks that the user or caller gets. Configurations get the ids 1, 2, 3 in the order of
 * the list.
 */
import { container } from '@client/base/container/storeContainer';
import { layers } from '@client/base/dialogs/layers';
import { localStorage } from '@client/base/storage/localStorage';
import { ConfigScene, ConnectType } from '@client/contract/printerConfig';
import {
  barcodeOps,
  packageBatchOps,
  printConfigOps,
  printOps,
  printPreviewOps,
} from '@client/contract/printing';
import { PrintType } from '@client/contract/printTypes';
import { eventually, paperOf, printers } from '@client/print-module/testing/printBench';
import { act, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { UserStore } from '@/core/session/UserStore';
import { FAILING_PRINTER } from '../../../local-server/areas/printing/cloudPrints';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import type { AccountSet } from '../../../local-server/core/AccountSet';
import { linesOf } from '../../../local-server/paper/sheet';
import { BlePrintHost } from './BlePrintHost';
import { PrintTaskStore } from './cloud-tasks/PrintTaskStore';
import { openBillLabels } from './openBillLabels';
import { PrintBarcodeType } from './PrintBarcodeType';
import { PrinterConfigs } from './PrinterConfigs';
import type { PrintStation } from './PrintStation';
import { PrintSvc } from './PrintSvc';
import { cloudPrintTasks, printStation } from './printServices';
import {
  bluetoothConfig,
  cloudConfig,
  press,
  shownToast,
  startPrinting,
  startPrintProgram,
  testService,
} from './testing/printingBench';
import { WarehousePrintSvc } from './WarehousePrintSvc';

/**
 * With this parameter, two ticket printers open the panel with checkboxes; without it, the same
 * choice is the list that offers "Print all".
 */
const UNLIMITED = { sc_print_config_unlimited: '1' };
const { barcode, packageSticker } = ConfigScene;

const printSvc = () => container.resolve(PrintSvc);
/**
 * The last two valid sales, in the order of the book; saleOf takes the earlier of them.
 */
const salesOf = (set: AccountSet) => bookOf(set).validBills(saleKind).slice(-2);
const saleOf = (set: AccountSet) => salesOf(set)[0]!;
/**
 * Collects one field from the recorded requests of an operation, in the order of arrival. Refused
 * requests count too, so the length of the result also tells how often something was sent.
 */
const sent = (operation: { id: string }, field: string) =>
  testService()
    .callsOf(operation)
    .map(({ params }) => params[field]);
/**
 * Reads the paper kept by the test service, which is separate from what paperOf reports for a
 * Bluetooth printer.
 */
const lastPrintout = () => testService().state.paper.printouts().at(-1)!;
/**
 * The service falls back to this navigator when the caller passes no navigation of its own, so the
 * stub keeps the test from changing screens.
 */
const watchNavigation = () => jest.spyOn(masterNavigator, 'navigate').mockImplementation(() => {});

/**
 * The pk may also be several bill ids joined by commas, which makes it a batch. The two callbacks
 * tell apart a finished print and a departure to the settings.
 */
function saleRequest(set: AccountSet, pk = saleOf(set).id) {
  return { printType: PrintType.Sale, param: { pk }, callback: jest.fn(), navigateCallBack: jest.fn() };
}

const labelRequest = (set: AccountSet) =>
  ({ type: PrintBarcodeType.PRINT_SALE, pk: saleOf(set).id }) as const;

describe('choosing printers', () => {
  test('without a printer for the bill, the settings are offered', async () => {
    // The one printer is set up for barcodes, so it does not count as a printer for the bill.
    const request = saleRequest(await startPrinting([cloudConfig('LABELS', barcode)]));
    const navigate = watchNavigation();
    await printSvc().printBillReal(request);
    await screen.findByText(/No printer is connected/);
    await press('Confirm');
    expect(request.navigateCallBack).toHaveBeenCalled();
    expect(navigate.mock.calls[0]?.[0]).toBe('PrintTemplateScreen');
    expect(request.callback).not.toHaveBeenCalled();
  });

  test('the only printer prints at once, and a double tap prints once', async () => {
    const set = await startPrinting([cloudConfig('BOX-1')]);
    const { id, billno, total, marks } = saleOf(set);
    // Read before printing, because the server raises the count on the bill.
    const printCount = marks.printCount;
    const request = saleRequest(set);
    // The second call comes before the first has had time to finish, as with a double tap. The
    // tests that are not about this call printBillReal directly.
    printSvc().printBill(request);
    printSvc().printBill(request);
    await waitFor(() => expect(request.callback).toHaveBeenCalledTimes(1));

    // A single entry proves that the second tap sent no request.
    expect(sent(printOps.sale, 'printChannelId')).toEqual(['6']);
    const { printer, sheets } = lastPrintout();
    expect(printer).toBe('BOX-1');
    // The class [^] also matches line breaks, so the total may stand on a later line than the bill
    // number, while the plain dots keep "Total" and the amount on one line.
    expect(sheets.flatMap(linesOf).join('\n')).toMatch(new RegExp(`#${billno} [^]*Total .* ${total}\n`));
    expect(bookOf(set).get(id).marks.printCount).toBe(printCount + 1);
  });

  test('"all" serves the largest connect type first, and each program at its own address', async () => {
    const plain = await startPrintProgram(ConnectType.program);
    const proxy = await startPrintProgram(ConnectType.bluetoothProgram);
    // The list is deliberately not in the order of connect types, so that the order of the
    // requests below can only come from sorting.
    const set = await startPrinting([
      bluetoothConfig(printers.plain),
      plain.config,
      cloudConfig('C'),
      proxy.config,
    ]);
    // The session gets an address that belongs to neither program. If a print used it instead of
    // the address in the configuration, the lines of that program would stay empty.
    const { user } = Object.assign(container.resolve(UserStore), {
      printAddress: { ipaddr: '127.0.0.1', port: '9' },
    });
    const request = saleRequest(set);
    await printSvc().printBillReal(request);
    await press('Print all');
    await waitFor(() => expect(request.callback).toHaveBeenCalled());

    // Each printer gets a request of its own, as its print data depends on the connect type.
    expect(sent(printOps.sale, 'connectTypeIds')).toEqual(['4', '3', '2', '1']);
    expect(paperOf(printers.plain).flat().join()).toContain(`#${saleOf(set).billno} `);
    expect(plain.lines).toEqual([expect.stringMatching(/^<main .*<\/main>$/)]);
    // The plain program receives the bare content, this one a JSON envelope around it. Comparing
    // entries instead of objects also checks the order of the fields, which toEqual on an object
    // would ignore.
    expect(proxy.lines.map((line) => Object.entries(JSON.parse(line)))).toEqual([
      [
        ['tcpType', 'doPrint'],
        ['contentType', 'bill'],
        ['content', expect.stringMatching(/^<main /)],
        ['clientId', proxy.config.params.proxyId],
        ['sceneType', 1],
        ['sn', user?.sn],
        ['userId', user?.mac],
        ['globalId', expect.any(String)],
        ['productCode', 'morlundPro_android'],
      ],
    ]);
  });

  test('the caller learns that the list of printers was closed without a choice', async () => {
    const set = await startPrinting([cloudConfig('A'), cloudConfig('B')]);
    const request = { ...saleRequest(set), onUnprinted: jest.fn() };
    await printSvc().printBillReal(request);
    await screen.findByText('Print all');
    // Closes the list without pressing a button in it, as when the user dismisses it.
    act(() => void layers.closeTopPanel());
    await waitFor(() => expect(request.onUnprinted).toHaveBeenCalledTimes(1));
    expect(request.callback).not.toHaveBeenCalled();
  });

  test('the panel checks the remembered printers, and stays open after an empty choice or a failed fetch', async () => {
    const set = await startPrinting(
      [cloudConfig('A'), cloudConfig('B'), cloudConfig('L', barcode)],
      UNLIMITED,
    );
    // Printer 3 is remembered but serves barcodes, so for this bill only B, with id 2, starts out
    // checked. The next press on B therefore unchecks it and leaves the choice empty.
    await localStorage.save({ key: 'printerIdsCacheKey', data: ['3', '2'] });
    const request = saleRequest(set);
    await printSvc().printBillReal(request);
    await press('B');
    await press('Confirm');
    expect(shownToast()).toBe('Please select a printer');
    // The empty choice is remembered as well, although nothing was printed.
    expect(await localStorage.load({ key: 'printerIdsCacheKey' })).toEqual([]);

    // The order of checking decides the order of printing: B and then A gives the requests 2 and
    // 1.
    await press('B');
    await press('A');
    // Hits the first request, which is the one for B; the request for A still goes through.
    testService().fail(printOps.sale, { code: -1, msg: 'Out of paper' });
    await press('Confirm');
    await screen.findByText('Out of paper');
    expect(sent(printOps.sale, 'printerConfigIds')).toEqual(['2', '1']);
    expect(request.callback).not.toHaveBeenCalled();

    // This Confirm belongs to the message about the failure. The panel beneath has a button of the
    // same name, so the test waits until the message has gone before it presses again.
    await press('Confirm');
    await waitFor(() => expect(screen.queryByText('Out of paper')).toBeNull());
    await press('Confirm');
    // The second press stands for a double tap, and must not add a request.
    await press('Confirm');
    await waitFor(() => expect(request.callback).toHaveBeenCalled());
    // Only B is sent again after its failure. A has already printed, and another request would
    // print it twice.
    expect(sent(printOps.sale, 'printerConfigIds')).toEqual(['2', '1', '2']);
    // No layer may remain once the retry has succeeded, so the panel has closed itself.
    expect(layers.staying).toEqual([]);
  });

  test('a print whose response is lost is not sent again', async () => {
    const request = saleRequest(await startPrinting([cloudConfig('A')]));
    // The server handles the request but its answer does not arrive, so the bill may well be on
    // paper. A repeat could print it twice, and calling back would claim a success that nobody
    // knows of.
    testService().loseAnswer(printOps.sale);
    await printSvc().printBillReal(request);
    expect(testService().callsOf(printOps.sale)).toHaveLength(1);
    expect(request.callback).not.toHaveBeenCalled();
  });

  test('a damaged configuration keeps the previous list', async () => {
    await startPrinting([cloudConfig('A')]);
    // The params are cut off after the opening brace and cannot be parsed. The row has the id 2,
    // so finding id 1 afterwards shows that the earlier list was kept as a whole.
    testService().change(printConfigOps.list, { data: { rows: [{ id: 2, params: '{' }] } });
    await printSvc().getPrintConfig();
    expect(printSvc().printConfigs).toMatchObject([{ id: 1, params: { rem: 'A' } }]);
    expect(shownToast()).toMatch(/JSON/);
  });
});

describe('channels', () => {
  test('if the cloud printer refuses, the others print, and the failure is reported', async () => {
    const request = saleRequest(await startPrinting([bluetoothConfig(printers.plain), cloudConfig('A')]));
    // Only one request is refused. It is that of the cloud printer, which comes before the
    // Bluetooth printer in "Print all".
    testService().fail(printOps.sale, { code: -1, msg: 'Out of paper' });
    await printSvc().printBillReal(request);
    await press('Print all');
    await screen.findByText('Out of paper');
    expect(paperOf(printers.plain)).toHaveLength(1);
    // One successful printer is enough for the callback, which comes once and not per printer.
    expect(request.callback).toHaveBeenCalledTimes(1);
  });

  test('if one of two Bluetooth printers fails, the print of the other one does not end its failure', async () => {
    const both = [printers.upgradable, printers.plain];
    const request = saleRequest(await startPrinting(both.map((one) => bluetoothConfig(one))));
    // The printer goes off before it takes a single byte, so its print fails in both rounds while
    // the other one succeeds.
    printers.upgradable.switchOffAfterBytes = 0;
    for (const times of [1, 2]) {
      await printSvc().printBillReal(request);
      await press('Print all');
      await waitFor(() => expect(request.callback).toHaveBeenCalledTimes(times));
    }
    const { printerTasks } = await container.resolve(BlePrintHost).load();
    // For arrays toMatchObject also compares the length. After two rounds one failed task is left:
    // the success of the other printer has not removed it, and the second failure has not added
    // another.
    expect(printerTasks.filter(({ state }) => state === 'fail')).toMatchObject([
      { deviceId: printers.upgradable.id },
    ]);
    expect(paperOf(printers.plain)).toHaveLength(2);
  });

  test("a bill that the server sends to a colleague's device, which holds the Bluetooth printer, counts as sent", async () => {
    const set = await startPrinting([bluetoothConfig(printers.plain)]);
    const { printStations } = testService().state;
    // A holder with a session other than the user's own makes the server pass the print on. The
    // cast is needed because only the session id is given here.
    const holder = { sessionId: 'colleague' } as ReturnType<typeof printStations.holderOf>;
    jest.spyOn(printStations, 'holderOf').mockReturnValue(holder);
    // The stub keeps the job from really leaving, and counts it.
    const send = jest.spyOn(printStations, 'send').mockImplementation();
    await printSvc().printBillReal(saleRequest(set));
    expect([shownToast(), send.mock.calls.length]).toEqual(['Sent to the printer', 1]);
  });

  test('of two Bluetooth printers for parcel labels, the chosen one prints', async () => {
    const configs = [printers.plain, printers.upgradable].map((one) => bluetoothConfig(one, packageSticker));
    const request = saleRequest(await startPrinting(configs));
    // Sticker commands are line-based and come inside the data element; the test gives them real
    // line breaks, unlike the later test of escaped ones.
    const val = '<main><data>! 0 200 200 240 1\r\nTEXT 24 0 0 0 Box\r\nPRINT\r\n</data></main>';
    testService().change(printOps.packageSticker, { content: undefined, val });
    await printSvc().printBillReal(request);
    // Chooses the later printer of the list, so that a silent fallback to the first one would show
    // in the counts as 1 and 0.
    await press(/ZR98-0002/);
    await waitFor(() => expect(request.callback).toHaveBeenCalled());
    expect([printers.plain, printers.upgradable].map((printer) => paperOf(printer).length)).toEqual([0, 1]);
  });

  test('an unreachable program is reported, and the next printer still prints', async () => {
    const program = await startPrintProgram(ConnectType.program);
    // The configuration keeps the address of a program that no longer listens, so the connection
    // itself fails.
    await program.stop();
    const request = saleRequest(await startPrinting([bluetoothConfig(printers.plain), program.config]));
    await printSvc().printBillReal(request);
    await press('Print all');
    await waitFor(() => expect(request.callback).toHaveBeenCalled());
    expect(screen.getByText(/Could not reach the print program/)).toBeTruthy();
    expect(paperOf(printers.plain)).toHaveLength(1);
  });

  test("a program without an address takes the session's, and without that the settings are offered", async () => {
    const { config, lines } = await startPrintProgram(ConnectType.program);
    // Empty params take the address away from the configuration, and the session has none yet
    // either.
    const request = saleRequest(await startPrinting([{ ...config, params: {} }]));
    const navigation = { navigate: jest.fn() };
    await printSvc().printBillReal(request, navigation);
    await screen.findByText(/not set up yet/);
    await press('Confirm');
    // A navigation passed by the caller is used in place of the master navigator.
    expect(navigation.navigate).toHaveBeenCalledWith('PrintTemplateScreen');

    // From here on the session knows where the program listens, while the configuration still has
    // no address.
    container.resolve(UserStore).printAddress = config.params;
    // Several contents reach the program joined in one piece, and the Chinese characters show that
    // text beyond ASCII arrives intact.
    testService().change(printOps.sale, { content: undefined, contents: ['销售', 'B'] });
    await printSvc().printBillReal(request);
    await waitFor(() => expect(lines).toEqual(['销售B']));
  });

  test.each([
    [ConnectType.bluetoothProgram, 'Printed'],
    [ConnectType.program, undefined],
  ])('without print data, connect type %d sends nothing and shows %s', async (type, message) => {
    const { config, lines } = await startPrintProgram(type);
    const request = saleRequest(await startPrinting([config]));
    testService().change(printOps.sale, { content: undefined });
    await printSvc().printBillReal(request);
    expect([lines, shownToast()]).toEqual([[], message]);
  });

  test('several bills print on one Bluetooth printer, each with its copies', async () => {
    const set = await startPrinting([{ ...bluetoothConfig(printers.plain), printCount: 2 }]);
    const bills = salesOf(set);
    await printSvc().printBillReal(saleRequest(set, bills.map(({ id }) => id).join(',')));
    // Takes the bill number from lines that begin with "#"; other lines give an empty array, which
    // flatMap drops.
    const numbers = paperOf(printers.plain)
      .flat()
      .flatMap((line) => line.match(/^#(\S+) /)?.[1] ?? []);
    // The copies of a bill stay together: two bills 7 and 8 with two copies print as 7, 7, 8, 8.
    expect(numbers).toEqual(bills.flatMap(({ billno }) => [billno, billno]));
    expect(shownToast()).toBe('Printed');
  });

  test('commands in `val` get their line breaks back, and their failure is reported', async () => {
    const request = saleRequest(await startPrinting([bluetoothConfig(printers.plain, packageSticker)]));
    // String.raw keeps the backslashes, so the commands hold the escapes as text, some with one
    // backslash and some with two. Both kinds must become line breaks before the printer can read
    // the commands.
    const val = String.raw`<main><data>! 0 200 200 240 1\r\nTEXT 24 0 0 0 Box\\r\\nPRINT\r\n</data></main>`;
    // The changed answer is armed for two requests, one for the good print and one for the failing
    // print below.
    testService().change(printOps.packageSticker, { content: undefined, val }, 2);
    await printSvc().printBillReal(request);
    expect(paperOf(printers.plain)).toEqual([['Box']]);

    printers.plain.switchOffAfterBytes = 0;
    await printSvc().printBillReal(request);
    // The failure shows as a layer that stays open and not as a passing toast. The callback still
    // comes, which brings its count to two.
    expect(shownToast()).toBeUndefined();
    expect(layers.staying).toHaveLength(1);
    expect(request.callback).toHaveBeenCalledTimes(2);
  });

  test('the stickers of several bills go to a cloud printer as one task each', async () => {
    const set = await startPrinting([cloudConfig('S', packageSticker)]);
    const ids = salesOf(set).map(({ id }) => id);
    await printSvc().printBillReal(saleRequest(set, ids.join(',')));
    // One request carries both bills, in the order in which they were given, and each has its own
    // task id.
    expect(sent(packageBatchOps.print, 'jsonparam')).toEqual([
      { async: '1', printTasks: ids.map((billId) => ({ billId, taskId: expect.any(String) })) },
    ]);
  });

  test.each([
    ['GOOD', 1],
    [FAILING_PRINTER, 0],
  ])('a bill sent to the cloud printer %s counts as printed %i times', async (printer, count) => {
    const set = await startPrinting([cloudConfig(printer)]);
    const before = saleOf(set).marks.printCount;
    await printSvc().printBillReal(saleRequest(set));
    // Both printers get exactly one request and the same toast, since the toast only says that the
    // job was sent. Whether it printed shows in the count alone.
    expect(testService().callsOf(printOps.sale)).toHaveLength(1);
    expect(saleOf(set).marks.printCount - before).toBe(count);
    expect(shownToast()).toBe('Sent to the printer');
  });

  test('the preview is that of the last ticket printer, and needs one', async () => {
    const set = await startPrinting([cloudConfig('A'), cloudConfig('B'), cloudConfig('L', barcode)]);
    const { id, billno } = saleOf(set);
    expect(await printSvc().loadPrintPreviewData(0, id)).toContain(`#${billno} `);
    // A and B are the ticket printers and L is for barcodes, so the last suitable one is B with
    // the id 2.
    expect(sent(printPreviewOps.sale, 'printerConfigIds')).toEqual(['2']);
    await expect(printSvc().loadPrintPreviewData(6, id)).rejects.toThrow('no print preview');

    // Starts again without printers, so the same preview that worked above is now refused.
    await startPrinting([]);
    await expect(printSvc().loadPrintPreviewData(0, id)).rejects.toThrow('set up a receipt printer');
  });
});

describe('labels', () => {
  test('the server prints on the cloud printer, and only the first checked Bluetooth printer prints here', async () => {
    const { plain, upgradable } = printers;
    const configs = [bluetoothConfig(upgradable, barcode), bluetoothConfig(plain, barcode)];
    const set = await startPrinting([...configs, cloudConfig('L', barcode)]);
    // The slow connection keeps the first toast up long enough to be seen before "Printed"
    // replaces it.
    plain.connectDelayMs = 300;
    await printSvc().showPrintAlertByConfigs(labelRequest(set));
    for (const text of ['L', plain.name, upgradable.name, 'Confirm']) await press(text);
    await waitFor(() => expect(shownToast()).toBe('Sending data...'));
    await waitFor(() => expect(shownToast()).toBe('Printed'));

    // Labels differ from bills here: one request names the checked printers together, in the order
    // of checking.
    expect(sent(barcodeOps.sale, 'printerConfigIds')).toEqual(['3,2,1']);
    // Guards the next comparison, which two empty lists would also pass.
    expect(paperOf(plain)).not.toEqual([]);
    // Empty lines of the server's sheets are dropped before the comparison, as the Bluetooth paper
    // does not list them.
    expect(paperOf(plain)).toEqual(lastPrintout().sheets.map((sheet) => linesOf(sheet).filter(Boolean)));
    expect(paperOf(upgradable)).toEqual([]);
  });

  test("a list of printers that failed to load at the start is loaded when a bill's labels are wanted", async () => {
    await startPrinting([cloudConfig('L', barcode)]);
    // Puts the store into the state after a failed load, in which the list is undefined and not
    // empty. The change to the mobx state is made inside an action.
    runInAction(() => {
      container.resolve(PrinterConfigs).list = undefined;
    });
    const navigate = jest.fn();
    // Armed for three requests, so that the first attempt meets nothing but faults even if the
    // request is repeated. Reading the list prints nothing and may be sent again.
    testService().fail(printConfigOps.list, 500, 3);
    await openBillLabels(printSvc(), { navigate }, { skus: [] });
    expect(navigate).not.toHaveBeenCalled();
    await openBillLabels(printSvc(), { navigate }, { skus: [] });
    expect(navigate).toHaveBeenCalledWith('BatchPrintBarCode', { skus: [] });
  });

  test('labels that fail on a cloud printer show the status alert and the float ball', async () => {
    const set = await startPrinting([cloudConfig(FAILING_PRINTER, barcode)]);
    const tasks = container.resolve(PrintTaskStore);
    // Replaces the getter of the lazy service by the store that the test holds, so that the alert
    // and the float ball work on the same state as the assertions.
    jest.spyOn(cloudPrintTasks, 'service', 'get').mockReturnValue(tasks);
    await printSvc().showPrintAlertByConfigs(labelRequest(set));
    await screen.findByText(`${FAILING_PRINTER}: The printer is offline`);
    expect(shownToast()).not.toBe('Sent to the printer');
    await eventually(() => expect(tasks.ball.visible).toBe(true));
  });

  test('labels for a printer program are reported as sent, also after a fault of a cloud printer', async () => {
    const { config } = await startPrintProgram(ConnectType.program);
    const set = await startPrinting([{ ...config, scene: barcode }]);
    const tasks = container.resolve(PrintTaskStore);
    // The fault is left over from a cloud printer. It must not suppress the toast of a print that
    // goes to a program.
    tasks.isPrinterFaulty = true;
    jest.spyOn(cloudPrintTasks, 'service', 'get').mockReturnValue(tasks);
    await printSvc().showPrintAlertByConfigs(labelRequest(set));
    expect(shownToast()).toBe('Sent to the printer');
  });

  test('labels for a Bluetooth printer that is not matched lead to the settings', async () => {
    // The configuration has no params and so names no device, which for labels counts the same as
    // having no printer.
    const set = await startPrinting([{ connectTypeId: ConnectType.bluetooth, scene: barcode }]);
    const navigate = watchNavigation();
    await printSvc().showPrintAlertByConfigs(labelRequest(set));
    await screen.findByText(/No printer is connected/);
    await press('Confirm');
    expect(navigate.mock.calls[0]?.[0]).toBe('PrintTemplateScreen');
  });

  test('a response without commands is reported, and nothing is printed', async () => {
    const set = await startPrinting([bluetoothConfig(printers.plain, barcode)]);
    // The content is well-formed but has no data element, where the commands are expected.
    testService().change(barcodeOps.sale, { content: '<main><other/></main>' });
    await printSvc().showPrintAlertByConfigs(labelRequest(set));
    await screen.findByText(/Could not read the print data/);
    expect(paperOf(printers.plain)).toEqual([]);
  });
});

describe('the warehouse service', () => {
  test('opens the panel beyond the old limit, and calls back when it is cancelled', async () => {
    // Without params the configuration carries no printer name, yet the checkbox must show one.
    const unnamed = { ...bluetoothConfig(printers.plain), params: {} };
    const request = saleRequest(await startPrinting([unnamed, bluetoothConfig(printers.upgradable)]));
    await container.resolve(WarehousePrintSvc).printBillReal(request);
    await screen.findByRole('checkbox', { name: new RegExp(printers.plain.name) });
    await press('Cancel');
    // Unlike the service tested above, which leaves its callback alone when the list is closed,
    // this one calls back after Cancel even though nothing was sent.
    await waitFor(() => expect(request.callback).toHaveBeenCalledTimes(1));
    expect(testService().callsOf(printOps.sale)).toEqual([]);
  });

  test('lists the stickers of a batch as tasks until they have printed', async () => {
    const set = await startPrinting([cloudConfig('S', packageSticker)]);
    const ids = salesOf(set).map(({ id }) => id);
    // Holds back the answer about the task states. Without this the tasks could be finished and
    // gone before the test sees them in the state "add".
    const release = testService().hold(packageBatchOps.taskStates);
    await container.resolve(WarehousePrintSvc).printBillReal(saleRequest(set, ids.join(',')));
    const ble = await container.resolve(BlePrintHost).load();
    expect(ble.printerTasks).toMatchObject(ids.map((pk) => ({ pk, state: 'add' })));
    release();
    await waitFor(() => expect(ble.printerTasks).toEqual([]));
  });
});

describe('the relay', () => {
  // Gives the shared slot a station made of mocks. The type of init is spelled out so that a test
  // can take the callbacks from its recorded arguments and play the relay.
  function fillStation() {
    const station = {
      setDebug: jest.fn(),
      init: jest.fn<Promise<void>, Parameters<PrintStation['init']>>(),
      disconnectPrinter: jest.fn(),
      pause: jest.fn(),
      resume: jest.fn(),
    };
    printStation.fill(() => station);
    return station;
  }

  // The two services read an empty parameter differently: PrintSvc starts the relay with it, while
  // WarehousePrintSvc does so only in the case with "1".
  test.each([
    ['0', PrintSvc, 0],
    ['', PrintSvc, 1],
    ['', WarehousePrintSvc, 0],
    ['1', WarehousePrintSvc, 1],
  ])(
    'with the dispatch parameter "%s", %p starts it %d times',
    async (sc_one2MoreDispatch, Service, times) => {
      await startPrinting([bluetoothConfig(printers.plain)], { sc_one2MoreDispatch });
      const station = fillStation();
      await container.resolve(Service).getPrintConfig();
      expect(station.init).toHaveBeenCalledTimes(times);
    },
  );

  test('its job prints on the printer that it names, and other relays are asked to release a printer', async () => {
    const set = await startPrinting([bluetoothConfig(printers.plain)], { sc_one2MoreDispatch: '1' });
    const station = fillStation();
    // Loading the configurations starts the relay, so this must come before the callbacks can be
    // taken from the mock.
    await printSvc().getPrintConfig();
    const job = { sceneType: 1, macOrName: printers.plain.name, content: '<main><row>Relayed</row></main>' };
    // Plays the part of the relay, which hands over a job that came from elsewhere. No bill is
    // requested; the printer is found by the name in the job.
    station.init.mock.calls[0]?.[1].printByData?.({ content: job });
    await waitFor(() => expect(paperOf(printers.plain)).toEqual([['Relayed']]));

    const disconnectAddress = ['10.0.0.2:36666?CC3-0003'];
    // The server's answer to an ordinary print names the relay that holds the printer, and the
    // list must reach the station unchanged.
    testService().change(printOps.sale, { disconnectAddress });
    await printSvc().printBillReal(saleRequest(set));
    expect(station.disconnectPrinter).toHaveBeenCalledWith(disconnectAddress);
  });
});
