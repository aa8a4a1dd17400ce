/*
 * Exercises the print SDK from end to end, with simulated printers and a local server that
 * supplies pictures and firmware and receives tracking posts. The main group runs once per
 * transport, each test with a fresh SDK instance, while the server and its stored data last for
 * the whole run. Most tests hand in content, wait until the queue is empty and compare what the
 * printer's paper shows. Two tests at the end need no SDK instance: they cover the picture cache
 * and the server's paper page.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { Emitter } from '@client/platform/Emitter';
import { files } from '@client/platform/files/simulator';
import { pageCaptures } from '@client/platform/page-capture/simulator';
import { encode } from 'fast-png';
import { readPaper } from '../../../local-server/paper/readPaper';
import { TestService } from '../../../local-server/testing';
import { billOf, eventually, labelOf, paperOf, pointServersAt, printers } from '../testing/printBench';
import { BTType, Constants, TaskState, TcpContentType } from './constants';
import { PrinterFirmwareUpgradeSvc } from './firmware/PrinterFirmwareUpgradeSvc';
import type { ProgressEmitter } from './firmware/transferFirmware';
import { TavroPrintSvc } from './TavroPrintSvc';
import { getImageCommand } from './template/getImageCommand';
import type { PrintTask } from './types';

let service: TestService;
let sdk: TavroPrintSvc;

beforeAll(async () => {
  service = await TestService.start();
  pointServersAt(service.origin);
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(() => service.stop());
afterEach(() => bluetooth.reset());

const pictureUrl = (fileId: string) => `${service.origin}/vek1/readFile.do?fileid=${fileId}`;

/** 12 by 2 pixels: black in the first row's left half, transparent black in the second row. */
function storePicture(fileId: string): string {
  // The first 12 pixels are opaque, six black and then six white. The other 12 have alpha 0, so
  // they must come out white although their colour is black.
  const pixel = (at: number) => (at < 12 ? [...Array(3).fill(at < 6 ? 0 : 255), 255] : [0, 0, 0, 0]);
  const data = Uint8Array.from(Array.from({ length: 24 }, (_, at) => pixel(at)).flat());
  service.state.files.set(fileId, {
    type: 'image/png',
    bytes: Buffer.from(encode({ width: 12, height: 2, data })),
  });
  return pictureUrl(fileId);
}

/**
 * Queues all contents at once and returns the task objects after the queue has emptied, so their
 * final `state` and `stateMsg` can be checked. Content that starts with '!' is sent as a label,
 * anything else as a bill.
 */
async function print(deviceId: string, ...contents: string[]): Promise<PrintTask[]> {
  const tasks = contents.map((content) => ({
    content,
    deviceId,
    printerType: 190,
    contentType: content.startsWith('!') ? TcpContentType.barcode : TcpContentType.bill,
  }));
  for (const task of tasks) sdk.addPrintTask(task);
  await eventually(() => expect(sdk.getPrintTask()).toEqual([]));
  return tasks;
}

describe.each([BTType.SPP, BTType.BLE])('over %s', (btType) => {
  beforeEach(async () => {
    sdk = new TavroPrintSvc();
    await sdk.init({ btType, product: 'vek', sn: '77', sessionId: 'secret-session' });
  });

  test('prints a long bill in two copies and a label on a printer that requires the password', async () => {
    // The row lengths vary, with 0 to 69 dots at the end, so that the bill is long and its pieces
    // can break at many different places in a row.
    const goods = Array.from(
      { length: 500 },
      (_, index) => `${index} 连衣裙 红色  M   ${'·'.repeat(index % 70)}`,
    );
    const bill = `<?xml version="1.0"?>
      <main globalId="g1" billNo="007" copies="2">
        <row picture="${storePicture('logo')}"/>
        <row align="center" font="3">张三 &amp; 李四</row>
        <row>007</row>
        <row align="left" showInNum="2">  客户联 &#x4e2d;<![CDATA[<b>]]></row>
        ${goods.map((text) => `<row>${text}</row>`).join('\n')}
        <row><image imagetype="barcode" url="XS{007"/><image imagetype="qrcode" url="https://a.example/单" toprem="扫码"/></row>
      </main>`;

    const tasks = await print(printers.locked.id, bill, labelOf('连衣裙 007'));

    expect(tasks.map(({ state }) => state)).toEqual([TaskState.success, TaskState.success]);
    const copy = (...own: string[]) => [
      ...['[picture 32x2]', '张三 & 李四', '007', ...own, ...goods],
      ...['扫码', '[qrcode https://a.example/单]', '[barcode XS{007]'],
    ];
    // The row with `showInNum="2"` appears only in the second copy, with its character reference
    // and CDATA decoded and its leading spaces kept. The label follows as a third paper.
    expect(paperOf(printers.locked)).toEqual([copy(), copy('  客户联 中<b>'), ['连衣裙 007']]);
    // The picture is 32 dots wide on paper and its 12 pixels begin at dot 20, so the six black
    // ones fill dots 20 to 25. The second row, dots 32 to 63, stays white.
    const dots = Uint8Array.from({ length: 64 }, (_, dot) => Number(dot >= 20 && dot < 26));
    // Index 1 is the second copy. Its third item comes from a row without attributes: it keeps the
    // centring of the row before, but not the double size.
    expect(readPaper(printers.locked.printed)[1]?.items.slice(0, 4)).toMatchObject([
      { dots },
      { align: 'center', widthScale: 2, heightScale: 2 },
      { align: 'center', widthScale: 1, heightScale: 1 },
      { align: 'left' },
    ]);
  });

  test('draws lines with characters that the printer lacks, or prints "?" if that fails', async () => {
    // Only the 12 leftmost columns are black. The paper shows a picture 16 dots wide, the next
    // multiple of eight, so the white rest of the 576 columns is cut off.
    const data = Uint8Array.from({ length: 576 * 36 }, (_, dot) => (dot % 576 < 12 ? 0 : 255));
    const picture = encode({ width: 576, height: 36, data, channels: 1 }).buffer as ArrayBuffer;
    const bill = '<main><row align="center">각 <![CDATA[<5>]]></row><row>007 João</row></main>';
    const printOne = async (content: string, isDrawn = true) => {
      // The picture must be stored under the number of the next page capture. Without it the
      // drawing fails, and the unsupported character prints as "?".
      if (isDrawn) files.contents.set(`page-${pageCaptures.taken.length + 1}.png`, picture);
      await print(printers.plain.id, content);
    };
    await printOne(bill);
    expect(pageCaptures.taken.at(-1)).toMatchObject({
      source: { html: expect.stringContaining('각 &#60;5&#62;') },
      width: 576,
      height: 36,
    });
    await printOne(bill, false);
    await printOne(labelOf('각'));
    expect(paperOf(printers.plain)).toEqual([
      ['[picture 16x36]', '007 Joao'],
      ['? <5>', '007 Joao'],
      ['[picture 16x36]'],
    ]);
  });

  test('a printer that is switched off in the second of three bills fails it, and the third gets its own try', async () => {
    const printer = printers.plain;
    await print(printer.id, billOf('zero'));
    // The limit counts from the first byte ever printed. If 'zero' took n bytes, 'one' takes about
    // as many, so 2n + 5 falls shortly after the start of 'two'.
    printer.switchOffAfterBytes = printer.printed.length * 2 + 5;

    const tasks = await print(printer.id, billOf('one'), billOf('two'), billOf('three'));

    // 'two' loses its connection while being written. The printer then stays off, so 'three' fails
    // on its own connection attempt, with a different message.
    expect(tasks).toMatchObject([
      { state: TaskState.success },
      { state: TaskState.fail, stateMsg: expect.stringMatching(/disconnected|was lost/) },
      { state: TaskState.fail, stateMsg: expect.stringContaining("Can't connect") },
    ]);
    expect(sdk.getFailPrintTasks()).toEqual(tasks.slice(1));
    printer.switchOn();
    await print(printer.id, billOf('four'));
    expect(paperOf(printer)).toEqual([['zero'], ['one'], ['four']]);
  });

  test('broken XML fails its task and prints nothing; foreign and control characters are harmless', async () => {
    // The first three have a mismatched tag, a foreign root element and no XML at all. In the last
    // one the escape character becomes a space, so the '@' after it prints as text instead of
    // completing a command.
    const contents = ['<main><row>a</main>', '<other/>', '', billOf('a😀b한\x1b@c')];
    const tasks = await print(printers.plain.id, ...contents);
    expect(tasks.map(({ state }) => state)).toEqual(['fail', 'fail', 'fail', 'success']);
    expect(tasks[0]?.stateMsg).toContain('damaged');
    expect(paperOf(printers.plain)).toEqual([['a?b? @c']]);
  });

  test('sends new firmware whole, reports its progress and holds a bill back meanwhile', async () => {
    const printer = printers.upgradable;
    const { data } = await PrinterFirmwareUpgradeSvc.firmwareCheckUpgrade(printer.id, 460);
    const emitter: ProgressEmitter = new Emitter();
    const fractions: number[] = [];
    emitter.addListener(Constants.SYNC_FIRMWARE_UPGRADE_PROGRESS, (fraction) => {
      // `push` returns the new length, so the bill is added exactly once, at the tenth progress
      // report, while the transfer still holds the queue back.
      if (fractions.push(fraction) === 10)
        sdk.addPrintTask({ deviceId: printer.id, content: billOf('later') });
    });

    await sdk.upgradeFirmware(printer.id, data?.upgradeUrl ?? '', emitter);

    expect(printer.firmwareVersion).toBe(data?.name);
    expect([fractions[0]! < 0.01, fractions.at(-1)]).toEqual([true, 1]);
    await eventually(() => expect(paperOf(printer)).toEqual([['later']]));
  });

  test('sends no byte of the firmware after a failed download or an unanswered handshake', async () => {
    const { data } = await PrinterFirmwareUpgradeSvc.firmwareCheckUpgrade(printers.plain.id, 460);
    await expect(sdk.upgradeFirmware(printers.upgradable.id, pictureUrl('none'))).rejects.toThrow(
      'downloaded',
    );
    await expect(sdk.upgradeFirmware(printers.plain.id, data?.upgradeUrl ?? '')).rejects.toThrow('from here');
    expect(printers.upgradable.writes).toEqual([]);
    // The single write of three bytes is the handshake. As this printer does not answer it,
    // nothing of the image follows.
    expect(printers.plain.writes.map(({ length }) => length)).toEqual([3]);
  });

  test('posts a tracking event per task, without its content and the session id', async () => {
    // The server keeps its posts across both transport runs, so the transport in the id keeps this
    // run from finding the other one's post.
    const globalId = `tracked-${btType}`;
    sdk.addPrintTask({ deviceId: printers.plain.id, content: billOf('a'), globalId, billNo: '' });
    const posted = () => service.state.trackingPosts.find((post) => JSON.stringify(post).includes(globalId));
    await eventually(() => expect(posted()).toBeDefined());
    expect(posted()).toMatchObject({
      event: 'ble_print_log',
      eventName: 'sdkPrint',
      product: 'printAppAndroid',
      user: { sn: '77', product: 'printAppAndroid', platform: 'Android' },
      printer: [{ name: 'CC3-0003', mac: printers.plain.id }],
    });
    // `toEqual` fails on extra fields, so this also shows that `content` and the empty `billNo`
    // are left out.
    expect(posted()?.printData).toEqual({ deviceId: printers.plain.id, globalId, state: 'success' });
    expect(JSON.stringify(service.state.trackingPosts)).not.toContain('secret-session');
  });
});

test('converts a picture once, and again after a failure', async () => {
  const convert = () => getImageCommand(pictureUrl('late'), { id: 320 }, true);
  expect(await convert()).toBeUndefined();
  storePicture('late');
  const pieces = await convert();
  expect(pieces).toHaveLength(1);
  service.state.files.delete('late');
  // `toBe` demands the very same object. The file is gone by now, so the result can only come from
  // memory, whereas the failed first attempt was not remembered.
  expect(await convert()).toBe(pieces);
});

test('/paper draws what a sample printer hands in, and names what it cannot read', async () => {
  const post = (data: string) =>
    fetch(`${service.origin}/paper`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ printer: 'P1', link: '1', data: btoa(data) }),
    });
  // One text line is split over two posts of the same printer and link, so the page has to join
  // their data before reading it.
  await post('\x1b@<first');
  await post('>\n\x1b?');
  const page = await (await fetch(`${service.origin}/paper`)).text();
  expect(page).toContain('aria-label="&#60;first&#62;"');
  expect(page).toContain('Unknown command ESC ?');
});
