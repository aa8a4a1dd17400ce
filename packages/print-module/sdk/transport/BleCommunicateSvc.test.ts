/*
 * Runs the single-connection transport and the renderer against a simulated radio, and checks what
 * ends up on paper, in the log and in the connection count. Every test starts with a connected
 * printer that requires the password. Fake timers drive scans, pauses and retries, so pending work
 * has to be advanced while it is awaited.
 */
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { toLatin1 } from '@client/platform/bytes';
import { readPaper } from '../../../../local-server/paper/readPaper';
import { advanceUntil, captureSdkLog, paperOf, printers } from '../../testing/printBench';
import { printTagXml, printTest, printXml } from '../template/renderer';
import { BleCommunicateSvc } from './BleCommunicateSvc';

let transport: BleCommunicateSvc;
let log: string[];

beforeEach(async () => {
  jest.useFakeTimers();
  log = captureSdkLog();
  transport = new BleCommunicateSvc();
  await transport.start();
  transport.startScan();
  // Gives the scan time to find the printer. The password step during `connect` depends on its
  // advertisement.
  await jest.advanceTimersByTimeAsync(500);
  await transport.connect(printers.locked.id);
});
afterEach(() => {
  bluetooth.reset();
  jest.useRealTimers();
});

test('prints a bill, a label and a test line through the renderer', async () => {
  // Long enough that the QR command has to be split into several writes, which must arrive as one
  // code.
  const url = `https://a.example/${'q'.repeat(200)}`;
  await advanceUntil(
    printXml(
      `<main><row align="right">单号</row><row><image imagetype="qrcode" url="${url}"/></row></main>`,
      transport,
    ),
  );
  await printTagXml(
    '<label width="400" copies="2"><text x="8" y="4">红色&#10;PRINT</text><barcode y="40">007</barcode><qrcode>Q</qrcode></label>',
    transport,
  );
  await advanceUntil(printTest('测试', transport), 500);

  expect(paperOf(printers.locked)).toEqual([
    ['单号', `[qrcode ${url}]`],
    ['红色 PRINT', '[barcode 007]', '[qrcode Q]'],
    ['测试'],
  ]);
  expect(readPaper(printers.locked.printed)[1]?.label).toEqual({ width: 400, height: 240, copies: 2 });
});

test('a write that keeps failing gets three reconnects, although each password write succeeds', async () => {
  // The transport itself doesn't split, so these 200 bytes go out as one write, which the
  // simulated printer refuses each time.
  const tooLong = btoa('x'.repeat(200));
  await expect(advanceUntil(transport.write(tooLong))).rejects.toThrow('Please print again');
  // One password from the connect in `beforeEach` and three from the reconnects. The refused
  // writes leave no trace here.
  expect(printers.locked.writes.map(toLatin1)).toEqual(Array(4).fill('8888'));
  // The hex form in which `write` would have logged the password.
  expect(log.join()).not.toContain('38383838');

  await expect(transport.write(tooLong, true, false)).rejects.toThrow('Please print again');
  // Still the first connect plus three: without `retry` the second call fails at once and adds
  // none.
  expect(printers.locked.connectCount).toBe(4);
});

test('a write succeeds after a reconnect, or fails with the error of the reconnect', async () => {
  // Breaks the link without a call to `disconnect`, so the transport still knows which device to
  // reconnect.
  printers.locked.switchOff();
  printers.locked.switchOn();
  await advanceUntil(transport.write(btoa('again')));
  expect(paperOf(printers.locked)).toEqual([['again']]);

  printers.locked.switchOff();
  await expect(advanceUntil(transport.write(btoa('lost')))).rejects.toMatchObject({ kind: 'connectFailed' });
});

test('knows the MAC address only from an advertisement of the current scan', async () => {
  expect(await transport.getDeviceMac(printers.locked.id)).toBe('dc:0d:30:00:00:01');
  expect(await transport.getDeviceMac(printers.plain.id)).toBe('');
});

test('a scan with Bluetooth off fails once and does not resume by itself', async () => {
  await transport.stopService(false);
  bluetooth.setEnabled(false);
  const callback = jest.fn();
  transport.startScan(callback);
  await jest.advanceTimersByTimeAsync(0);
  // Would start a new scan if the failed one were still watching the adapter state.
  bluetooth.setEnabled(true);
  await jest.advanceTimersByTimeAsync(1000);
  expect(callback.mock.calls).toEqual([
    [false, expect.objectContaining({ message: expect.stringContaining('search failed') })],
  ]);
});
