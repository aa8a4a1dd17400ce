/*
 * Gives service tests a local server, simulated Bluetooth and a way to launch the print service.
 * Importing it registers the hooks: one server runs for the whole test file, and after each test
 * the sessions end and the shared state is reset. `launch` records each service in `running` so
 * that this cleanup reaches it, and the remaining helpers build options, configs and callbacks for
 * it.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { netRequest } from '@client/base/request/netRequest';
import { ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import type { SimulatedPrinter } from '@client/platform/bluetooth/simulated/SimulatedPrinter';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { TestService } from '../../../local-server/testing';
import { firmwareCheckUpgrade } from '../sdk/firmware/PrinterFirmwareUpgradeSvc';
import { TavroPrintSvc } from '../sdk/TavroPrintSvc';
import { PrintBleSvc } from '../service/PrintBleSvc';
import { storedTasks } from '../service/storedTasks';
import type { PrintBleOptions, PrintOutcome } from '../service/types';
import { eventually, pointServersAt } from './printBench';

let server: TestService;
let running: PrintBleSvc[] = [];

beforeAll(async () => {
  // The server comes first, because the addresses and the session id below are taken from it.
  server = await TestService.start();
  pointServersAt(server.origin);
  setNetworkConfig({ confcServerUrl: `${server.origin}/confc/` });
  netRequest.setCommonParams({ sessionid: server.login().sessionId });
});
afterAll(() => server.stop());
afterEach(async () => {
  // Sessions end before the simulators, storage and server they work with are reset.
  for (const service of running) service.endSession();
  running = [];
  await storedTasks.load(undefined);
  bluetooth.reset();
  jest.useRealTimers();
  // Also puts back the platform that `runOn` replaced.
  jest.restoreAllMocks();
  await keyValueStore.clear();
  server.reset();
});

export const testServer = (): TestService => server;

/**
 * The caller's options are spread last and so override these defaults.
 */
export const sessionOptions = (options: PrintBleOptions = {}, epid = 'set-1'): PrintBleOptions => ({
  keepFailedTaskOnPrintFail: true,
  getProductInfo: async () => ({ appName: 'vek', sn: '77', epid, sessionid: 'secret-session' }),
  checkFirmwareUpgrade: async (mac, printerType) =>
    (await firmwareCheckUpgrade({ mac, printerType })).data ?? {},
  ...options,
});

/** A new app run over the same storage. Its requests are done, so a test may go on with fake timers. */
export async function launch(options: PrintBleOptions = {}, epid?: string): Promise<PrintBleSvc> {
  const service = new PrintBleSvc(new TavroPrintSvc());
  running.push(service);
  // An `epid` left undefined takes the default of `sessionOptions`.
  await service.startSession(sessionOptions(options, epid));
  await Promise.all([service.getAllPrinterTypes(), service.loadMySelefBlePrintMacs()]);
  // `eventually` waits on real timers, so call `freezeTime` after `launch`, not before it.
  await eventually(() => expect(service.disConnectDelayConfig).not.toEqual([]));
  return service;
}

/** Leaves the network's own scheduling alone. */
export const freezeTime = () =>
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });

/**
 * The override is shallow: passing `params` replaces both addresses, not just the one named.
 */
export const configOf = (printer: SimulatedPrinter, fields: Partial<PrinterConfig> = {}): PrinterConfig => ({
  id: 1,
  connectTypeId: ConnectType.bluetooth,
  scene: 1,
  code: printer.name,
  printerTypeId: 300,
  params: { mac: printer.id, printerMac: printer.id },
  ...fields,
});

export const foundRecord = ({ id, name }: SimulatedPrinter) => ({ id, name, address: id });

/** A print callback that keeps what it is told. */
export function listener() {
  const outcomes: PrintOutcome[] = [];
  // The list and `codes` are attached to the callback itself, so a test can hand it over and later
  // read from the same object what it was told, in order.
  return Object.assign((outcome: PrintOutcome) => void outcomes.push(outcome), {
    outcomes,
    codes: () => outcomes.map(({ code }) => code),
  });
}
