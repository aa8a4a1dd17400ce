/*
 * Runs the print queue through the SDK's entry point, against simulated printers and on a fake
 * clock. Tests add tasks, move the clock forward and compare the recorded state changes, the paper
 * or the task objects themselves. The clock starts at 0 before each test, so the times in the
 * expectations are milliseconds from there.
 */
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { billOf, labelOf, paperOf, printers } from '../testing/printBench';
import { BTType, TcpContentType } from './constants';
import { TavroPrintSvc } from './TavroPrintSvc';
import type { PrintTask } from './types';

let sdk: TavroPrintSvc;
let changes: string[];

/**
 * The queue writes `state` and `stateMsg` into this same object, so a test can read the outcome
 * from the returned task.
 */
const add = (globalId: string, fields: PrintTask = {}) => {
  const task = { globalId, content: billOf(globalId), deviceId: printers.plain.id, ...fields };
  sdk.addPrintTask(task);
  return task;
};

async function start(btType: BTType) {
  changes = [];
  sdk = new TavroPrintSvc();
  await sdk.init(
    { btType },
    { refreshPrintTask: (task) => changes.push(`${Date.now()} ${task.globalId} ${task.state}`) },
  );
}

beforeEach(async () => {
  jest.useFakeTimers({ now: 0 });
  await start(BTType.SPP);
});
afterEach(() => {
  bluetooth.reset();
  jest.useRealTimers();
});

test('prints in order, with a pause between tasks but none before the first or after the last', async () => {
  add('a');
  add('b');
  await jest.advanceTimersByTimeAsync(100);
  add('c');
  await jest.advanceTimersByTimeAsync(500);
  // 'a' prints at 0, and the pause of 300 ms puts 'b' at 300. 'c' is added at 100, during that
  // pause, and gets its turn at 600.
  expect(changes).toEqual([
    ...['0 a printing', '0 a success', '300 b printing', '300 b success'],
    ...['600 c printing', '600 c success'],
  ]);
  expect(sdk.printTaskSvc.isPrinting).toBe(false);
});

test('a printer that never answers fails its task after 20 s, and the next task prints', async () => {
  add('a', { deviceId: printers.silent.id });
  add('b');
  await jest.advanceTimersByTimeAsync(21_000);
  // 'a' has no `printing` entry because that state is set only after a connection. The timeout of
  // 20000 ms plus the pause of 300 ms gives 20300 for 'b'.
  expect(changes).toEqual(['20000 a fail', '20300 b printing', '20300 b success']);
});

test('a disconnect waits for the last task of the printer', async () => {
  add('a');
  add('b');
  await jest.advanceTimersByTimeAsync(100);
  await sdk.disconnect(printers.plain.id);
  // At 100 ms 'b' is still queued, so the disconnection is only noted. It is carried out after 'b'
  // has printed at 300 ms.
  expect([printers.plain.isConnected, sdk.needDisconnectPrinterId]).toEqual([true, printers.plain.id]);
  await jest.advanceTimersByTimeAsync(200);
  expect([printers.plain.isConnected, sdk.needDisconnectPrinterId]).toEqual([false, '']);
  expect([printers.plain.connectCount, paperOf(printers.plain)]).toEqual([1, [['a'], ['b']]]);
});

test('a printer that restarts between two pieces fails the task instead of printing its second half', async () => {
  await start(BTType.BLE);
  // Unsubscribes first, so that the printer restarts only once, after the first piece.
  const stop = printers.plain.onPrinted.add(() => {
    stop();
    printers.plain.switchOff();
    printers.plain.switchOn();
  });
  const task = add('a', { content: billOf('x'.repeat(300)) });
  await jest.advanceTimersByTimeAsync(0);
  expect([task.state, printers.plain.writes.length]).toEqual(['fail', 1]);
});

test('a printer without a writable characteristic fails the task', async () => {
  await start(BTType.BLE);
  printers.plain.characteristics = [{ service: 's', characteristic: 'c', properties: ['Read'] }];
  const task = add('a');
  await jest.advanceTimersByTimeAsync(0);
  expect(task).toMatchObject({ state: 'fail', stateMsg: 'This device does not accept print data' });
});

test('clearing drops the queued tasks but lets the running one finish', async () => {
  printers.plain.writeDelayMs = 50;
  add('a');
  const queued = add('b');
  // Adding 'a' to an idle queue makes it the current task synchronously, so `clear` already spares
  // it here.
  expect(sdk.printTaskSvc.clear()).toEqual([queued]);
  await jest.advanceTimersByTimeAsync(1000);
  expect(paperOf(printers.plain)).toEqual([['a']]);
});

test('prints encoded commands as they are, and a direct label on the connected printer', async () => {
  await expect(sdk.printTag(labelOf('none'), {})).rejects.toMatchObject({ code: -1 });
  add('a', { contentType: TcpContentType.base64Cmd, content: btoa('raw\n') });
  await jest.advanceTimersByTimeAsync(0);
  await sdk.printTag(labelOf('direct'), {});
  expect(paperOf(printers.plain)).toEqual([['raw'], ['direct']]);
});
