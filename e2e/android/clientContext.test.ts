/*
 * Checks that faults inside the client's context reach the host: calls of unimplemented native
 * functions in `missing`, uncaught errors and unhandled rejections in `errors`. Each test gets a
 * new host and context and runs its code there as text.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { runInContext } from 'node:vm';
import { createClientContext } from './clientContext';
import { PhoneHost } from './PhoneHost';

let host: PhoneHost;
let client: ReturnType<typeof createClientContext>;

beforeEach(async () => {
  // Rejects with an `Error` of the test's own context, not of the client's, which the last test
  // depends on.
  const bluetooth = { isBluetoothEnabled: async () => Promise.reject(new Error('off')) };
  host = await PhoneHost.create(
    { size: { width: 360, height: 780 }, textScale: 1, apiLevel: 34 },
    { RNBluetoothClassic: bluetooth },
    'http://127.0.0.1:9',
  );
  client = createClientContext(host);
});

afterEach(() => {
  client.release();
  host.stop();
});

const run = (code: string): unknown => runInContext(code, client.context);

test.each([
  ['expo.modules.ExpoClipboard.getStringAsync({})', 'ExpoClipboard.getStringAsync'],
  ['expo.modules.ExpoClipboard.getString()', 'No phone has ExpoClipboard.getString'],
  ['__turboModuleProxy("TcpSockets").connect()', 'TcpSockets.connect'],
  ['__turboModuleProxy("TcpSockets").open()', 'No phone has TcpSockets.open'],
])('%s is reported', (code, report) => {
  // The call itself makes the report, so nothing needs to be awaited.
  run(code);
  expect([...host.missing]).toEqual([report]);
});

test.each([
  ['setTimeout(() => { throw new Error("late"); })', /^Thrown: Error: late/],
  ['void Promise.reject(new Error("unhandled"))', /^Rejected: Error: unhandled/],
  ['void __turboModuleProxy("RNBluetoothClassic").isBluetoothEnabled()', /^Rejected: Error: off/],
  ['void Promise.reject(new Error("handled")).catch(() => {}); console.error("last")', /last/],
])('%s is an error', async (code, message) => {
  run(code);
  // Timers fire and rejections are reported after the current code has ended.
  await pause(50);
  // Exactly one entry may exist, so the row with the handled rejection also proves that it adds
  // none.
  expect(host.errors).toEqual([expect.stringMatching(message)]);
});

test('an error of the host is an instance of the Error class in the context', async () => {
  // Each context has its own `Error` class, so an unconverted error of the host would give false
  // here.
  const check =
    '__turboModuleProxy("RNBluetoothClassic").isBluetoothEnabled().catch((error) => error instanceof Error)';
  expect(await run(check)).toBe(true);
});
