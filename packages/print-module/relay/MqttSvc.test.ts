/*
 * Runs the relay against a test server with a simulated printer and checks what each side sees.
 * `create` builds the relay, `newSession` logs in and wraps the server's view of that session, and
 * `start` joins both and waits until the station listens. The tests share the variable `relay`, so
 * `create` must run before a session's `init`. Since commands and reports travel asynchronously,
 * most results are awaited with `eventually`.
 */
import { MqttMsgType, printRelayOps, type RelayJob } from '@client/contract/printRelay';
import { networkInfo } from '@client/platform/network/simulator';
import { tcp } from '@client/platform/tcp';
import { eventually, printers } from '../testing/printBench';
import { foundRecord, launch, testServer } from '../testing/serviceBench';
import { MqttLogUtl } from './MqttLogUtl';
import { MqttSvc } from './MqttSvc';
import { TcpSvc } from './TcpSvc';

const { doPrint, disconnectPrinter, uploadLogs } = MqttMsgType;

let relay: MqttSvc;
// Stops the relay's timer and connections, so that nothing carries over into the next test.
afterEach(async () => {
  relay.endSession();
  await relay.tcpSvc.server;
});

const stations = () => testServer().state.printStations;

function newSession() {
  const { sessionId } = testServer().login();
  const product = { product: 'printAppAndroid', productVersion: '1', productCode: 'vek', deviceNo: '600101' };
  const callbacks = { printByData: jest.fn(), disConnectPrinter: jest.fn(), uploadLogFile: jest.fn() };
  const info = { ...product, sessionId, printUrl: `${testServer().origin}/api.do` };
  const station = () => stations().of(sessionId);
  const isListening = () => eventually(() => expect(station().isListening).toBe(true));
  const send = (payload: object | string) => stations().send(station(), payload);
  // `published` also holds the periodic device reports, which carry no `response_name`.
  const responses = () => station().published.filter(({ response_name }) => response_name);
  return {
    ...callbacks,
    info,
    station,
    isListening,
    send,
    responses,
    // Reads `relay` when called, not when the session is made.
    init: () => relay.init(info, callbacks),
  };
}

/** A relay whose phone is connected to one printer. */
async function create() {
  const service = await launch();
  await service.setBleOne2MoreModel(false);
  await service.detectBleDevice(foundRecord(printers.plain));
  relay = new MqttSvc(service.tavroPrintSvc, new TcpSvc(0));
  return service;
}

async function start() {
  const service = await create();
  const session = newSession();
  await session.init();
  // `init` resolves before the broker connection stands, so commands must wait for the
  // subscription.
  await session.isListening();
  return { ...session, service };
}

/**
 * The lower-case id shows that the printer check ignores case. `content` is spread last, so a test
 * can name another printer.
 */
const print = (content: RelayJob) => ({
  command_name: doPrint,
  paras: { globalId: 'g', content: { macOrName: printers.plain.id.toLowerCase(), ...content } },
});

test('late, misdirected and damaged commands print nothing, and the next command works', async () => {
  const { send, responses, printByData } = await start();
  // Sent 60,000 ms ago with 5000 ms allowed, so it is late wherever `checkTime` is on.
  const old = { time: Date.now() - 60_000, requireTimes: 5000 };
  // Just as old, but unchecked. The quotes, line break and backslash must arrive unchanged.
  const good = print({ ...old, checkTime: false, content: '<main a="1">\r\n\\</main>' });
  send(print({ ...old, checkTime: true }));
  send(print({ macOrName: 'Other' }));
  send('no JSON');
  send(print({ macOrName: '' }));
  send(good);

  // Five commands bring three responses: the broken text and the empty printer name are dropped
  // without one.
  await eventually(() => expect(responses()).toHaveLength(3));
  expect(responses()).toMatchObject(
    [2, 3, 1].map((exec) => ({
      result_code: 0,
      paras: { globalId: 'g', success: true, printResult: { exec } },
    })),
  );
  expect(printByData.mock.calls).toEqual([[good.paras]]);
  // One request comes from the registration, the other from the late command, which renews the
  // clock.
  await eventually(() => expect(testServer().callsOf(printRelayOps.serverTime)).toHaveLength(2));
});

test('lateness is judged by the server clock', async () => {
  // The server lives an hour in the past. By the device's clock the command would be 60 minutes
  // old, with 10 allowed; by the server's it is fresh.
  const timestamp = Date.now() - 3_600_000;
  testServer().change(printRelayOps.serverTime, { data: { timestamp } });
  const { send, printByData } = await start();
  send(print({ time: timestamp, checkTime: true, requireTimes: 600_000 }));
  await eventually(() => expect(printByData).toHaveBeenCalled());
});

test('commands without content are obeyed, and a final "L" of a name is dropped', async () => {
  const { send, responses, uploadLogFile, disConnectPrinter } = await start();
  send({ command_name: uploadLogs, paras: { day: 3 } });
  // Without content there is no time to judge, so the command is not late.
  send({ command_name: disconnectPrinter, paras: {} });
  send({ command_name: disconnectPrinter, paras: { content: { macOrName: 'HDT334L' } } });
  send({ command_name: disconnectPrinter, paras: { content: { macOrName: 'A:L' } } });
  send({ command_name: 'OTHER', paras: {} });
  // The unknown command is answered too.
  await eventually(() => expect(responses()).toHaveLength(5));
  expect(uploadLogFile.mock.calls).toEqual([[3]]);
  expect(disConnectPrinter.mock.calls.map(([{ content }]) => content?.macOrName)).toEqual([
    undefined,
    'HDT334',
    'A:L',
  ]);
});

test('reports its printers and its run time, and never logs the password', async () => {
  const lines: string[] = [];
  MqttLogUtl.setDebug(true, (line) => lines.push(line));
  const service = await create();
  const { info, init, station } = newSession();
  const connectInfo = stations().register(info.sessionId, '7001', new URL(info.printUrl).host);
  // 0.02 seconds makes a report due every 20 ms, so the test need not wait for the default period
  // of 30 seconds.
  testServer().change(printRelayOps.connect, { data: { connectInfo, loopSeconds: 0.02 } });
  await init();
  await eventually(() => expect(station().printers).toMatchObject([{ mac: printers.plain.id }]));
  await eventually(() =>
    expect(station().published[0]).toMatchObject({ services: [{ service_id: 'DeviceInfo' }] }),
  );
  await service.disConnect();
  // The test does not ask for this report; the relay must send it by itself after the disconnect.
  await eventually(() => expect(station().printers).toEqual([]));
  // Covers the tracking posts too, because the registration is tracked with its broker data.
  expect(JSON.stringify([lines, testServer().state.trackingPosts])).not.toContain(connectInfo.password);
});

test('a period of 0 seconds counts as none', async () => {
  await create();
  const { info, init, station, isListening, send, responses } = newSession();
  const connectInfo = stations().register(info.sessionId, '7001', new URL(info.printUrl).host);
  // Zero falls back to 30 seconds. Used as it is, it would make the timer fire without pause.
  testServer().change(printRelayOps.connect, { data: { connectInfo, loopSeconds: 0 } });
  await init();
  await isListening();
  // A command for an absent printer still gets a response, which shows that the connection works.
  send(print({ macOrName: 'Other' }));
  await eventually(() => expect(responses()).toHaveLength(1));
  // Only the response to the command.
  expect(station().published).toHaveLength(1);
});

test('a failed report and a lost broker each release all printers', async () => {
  const { station, disConnectPrinter } = await start();
  // Lets the first report through, so that the failure set next hits the explicit one.
  await eventually(() => expect(station().printers).toHaveLength(1));
  testServer().fail(printRelayOps.update, 500);
  await relay.updateIpAddr();
  // Cuts the connection from the server's side, which the session sees as going offline.
  station().client?.close();
  await eventually(() =>
    expect(disConnectPrinter.mock.calls).toEqual([[{ macOrName: '' }], [{ macOrName: '' }]]),
  );
});

test('a failed registration is tried again by the next init, and a successful one is not repeated', async () => {
  await create();
  const { init, isListening } = newSession();
  // The broker data has already been granted when this request fails, yet the retry asks for both
  // again.
  testServer().fail(printRelayOps.serverTime, { code: -1, msg: 'Down' });
  await expect(init()).rejects.toThrow('Down');
  // The second call finds the registration under way and returns without a request of its own.
  await Promise.all([init(), init()]);
  await isListening();
  // One from the failed attempt and one from the two parallel calls together.
  expect(testServer().callsOf(printRelayOps.connect)).toHaveLength(2);
});

test('stops and restarts, and registers anew for the next session', async () => {
  const first = await start();
  const isGone = () =>
    eventually(() => expect(first.station()).toMatchObject({ isListening: false, printers: [] }));
  await eventually(() => expect(first.station().printers).toHaveLength(1));
  relay.disconnectMqtt();
  await isGone();
  // Reuses the broker data granted before, so no new registration is needed.
  relay.reConnectMqtt();
  await eventually(() =>
    expect(first.station()).toMatchObject({ isListening: true, printers: { length: 1 } }),
  );
  relay.endSession();
  await isGone();

  const next = newSession();
  await next.init();
  await next.isListening();
  // The old session's connection has ended, so its callback must stay silent.
  first.send(print({}));
  next.send(print({}));
  await eventually(() => expect(next.printByData).toHaveBeenCalledTimes(1));
  expect(first.printByData).not.toHaveBeenCalled();
});

test('the broker refuses a wrong password', async () => {
  await create();
  const { info } = newSession();
  const issued = stations().register(info.sessionId, '7001', new URL(info.printUrl).host);
  testServer().change(printRelayOps.connect, { data: { connectInfo: { ...issued, password: 'guess' } } });
  const onFailure = jest.fn();
  // Resolves despite the wrong password, because the refusal comes later from the broker, through
  // `onFailure`.
  await relay.init(info, { onFailure });
  await eventually(() => expect(onFailure.mock.calls[0][0].msg).toMatch(/not authorized/i));
});

test('the side channel obeys only well-formed requests to release a printer, and never its own', async () => {
  const { disConnectPrinter } = await start();
  const port = (await relay.tcpSvc.server)?.port ?? 0;
  const line = (tcpType: string, macOrName: string) => `${JSON.stringify({ tcpType, macOrName })} \n`;
  const connection = await tcp.connect({ host: '127.0.0.1', port });
  // Invalid JSON, a null, another command type and an overlong line must all be passed over
  // without stopping the lines that follow.
  connection.write(`broken\nnull\n${line('doPrint', 'A')}${line('disconnectPrinter', 'B'.repeat(2000))}`);
  connection.write(line('disconnectPrinter', 'C'));
  connection.close();
  await eventually(() => expect(disConnectPrinter).toHaveBeenCalled());

  networkInfo.goOnline({ ipAddress: 'localhost' });
  await relay.disconnectPrinter([`localhost:${port}?Own`, `127.0.0.1:${port}?HDT334`]);
  await eventually(() =>
    expect(disConnectPrinter.mock.calls).toEqual([[{ macOrName: 'C' }], [{ macOrName: 'HDT334' }]]),
  );
});
