/*
 * Gives printing tests a local server, simulated Bluetooth printers and print programs on real TCP
 * ports. Importing it registers the hooks that start the server once, clean up after each test and
 * stop the server at the end. A test first builds its configurations, then passes them to
 * `startPrinting`, which stores them on the server, loads them into the stores and renders the
 * dialogs. After that it presses texts and reads the toast, the server's data or the lines that a
 * program received.
 */
import { setNetworkConfig } from '@client/base/config/networkConfig';
import { clearGlobalData, container } from '@client/base/container/storeContainer';
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { toast, toastMessage } from '@client/base/dialogs/toast';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import type { SimulatedPrinter } from '@client/platform/bluetooth/simulated/SimulatedPrinter';
import { bluetooth } from '@client/platform/bluetooth/simulator';
import { keyValueStore } from '@client/platform/key-value/simulator';
import { tcp } from '@client/platform/tcp';
import type { TcpServer } from '@client/platform/tcp/types';
import { SppCommunicateSvc } from '@client/print-module/sdk/transport/SppCommunicateSvc';
import { printBleSvc } from '@client/print-module/service/PrintBleSvc';
import { storedTasks } from '@client/print-module/service/storedTasks';
import { pointServersAt } from '@client/print-module/testing/printBench';
import { act, configure, fireEvent, render, screen } from '@testing-library/react-native';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startTestSession } from '@/core/session/testSession';
import { cloudTasks } from '../../../../local-server/areas/printing/cloudPrints';
import { printerConfigs } from '../../../../local-server/areas/printing/printerConfigs';
import type { AccountSet } from '../../../../local-server/core/AccountSet';
import { TestService } from '../../../../local-server/testing';
import { PrinterConfigs } from '../PrinterConfigs';

// Without this, queries would skip elements that are hidden from accessibility.
configure({ defaultIncludeHiddenElements: true });

/**
 * Set in `beforeAll`, so it can be used only inside hooks and tests, not while a test file is
 * being loaded.
 */
let service: TestService;
let programs: TcpServer[] = [];

beforeAll(async () => {
  service = await TestService.start();
  // The server's address is known only once it has started, so both the print module and the
  // network configuration are pointed at it here.
  pointServersAt(service.origin);
  setNetworkConfig({ confcServerUrl: `${service.origin}/confc/` });
});
afterAll(() => service.stop());
afterEach(async () => {
  toast.dismiss();
  clearGlobalData();
  // The programs hold real ports and are not part of the session, so they have to be closed
  // separately.
  await Promise.all(programs.map((program) => program.close()));
  programs = [];
  await storedTasks.load(undefined);
  await keyValueStore.clear();
  bluetooth.reset();
  // The SDK outlives sessions, but the reset has dropped its transport's listeners.
  printBleSvc.tavroPrintSvc.communicateSvc = new SppCommunicateSvc();
  jest.restoreAllMocks();
});

export const testService = (): TestService => service;

/**
 * Starts a session with dialogs, whose device has exactly these printers. They are numbered from 1. `params` are the
 * system parameters that differ from the sample business's.
 */
export async function startPrinting(
  configs: readonly PrinterConfig[],
  params: Record<string, string> = {},
): Promise<AccountSet> {
  // The session comes first: its business id selects the account set, and its device number ties
  // the printers to this device.
  const { bizUnitId, user } = startTestSession(service, '13800000015');
  const set = service.state.accountSet(String(bizUnitId));
  // The server outlives the single test, so parameters, printers and cloud tasks of an earlier one
  // are removed before new ones are added.
  set.params.clear();
  for (const [code, value] of Object.entries(params)) set.params.set(code, value);
  const table = set.table(printerConfigs);
  for (const each of [table, set.table(cloudTasks)]) for (const { id } of each.all()) each.remove(id);
  for (const [index, config] of configs.entries())
    table.add({ ...config, id: String(index + 1), clientDeviceNo: user?.mac });

  // Loaded only after the tables are filled, since the stores would otherwise hold the previous
  // printers and parameters.
  await Promise.all([
    container.resolve(BizParamsStore).loadSystemParams(),
    container.resolve(PrinterConfigs).load(),
  ]);
  // Forgets the calls made for this preparation, so that a test finds only its own.
  service.reset();
  render(
    <LocalizationProvider>
      <DialogHost />
    </LocalizationProvider>,
  );
  // Lets a test change the server's data later on, for example with `addFailedTasks`.
  return set;
}

/**
 * The code is also the remark, so both print variants show the same title for it.
 */
export const cloudConfig = (code: string, scene = ConfigScene.ticket): PrinterConfig => ({
  connectTypeId: ConnectType.cloud,
  scene,
  code,
  printCount: 1,
  params: { rem: code },
});

/** Cloud tasks of the bills "B1", "B2" and so on that have failed, on a printer that works again. */
export function addFailedTasks(set: AccountSet, count: number): void {
  // Counts from 1, so that a `count` of 2 gives "B1" with "task-1" and "B2" with "task-2".
  for (let number = 1; number <= count; number += 1) {
    set.table(cloudTasks).add({
      content: `<main><row>B${number}</row></main>`,
      billNo: `B${number}`,
      clientTaskId: `task-${number}`,
      clientDeviceNo: service.state.makerCodes.get(set.profile.sn),
      printerName: 'BOX-1',
      scene: ConfigScene.ticket,
      createdDate: '2026-01-01 10:00:00',
      finishesAt: 0,
      failReason: 'Out of paper',
      notified: false,
    });
  }
}

/**
 * The simulated printer's `id` serves as `mac` and as `printerMac`, its name as code, remark and
 * device name.
 */
export const bluetoothConfig = (
  { id, name }: SimulatedPrinter,
  scene = ConfigScene.ticket,
): PrinterConfig => ({
  connectTypeId: ConnectType.bluetooth,
  scene,
  code: name,
  printerTypeId: '300',
  printCount: 1,
  params: { rem: name, name, mac: id, printerMac: id },
});

/** A print program that listens on a real TCP port. `lines` are the complete lines that it has received. */
export async function startPrintProgram(connectTypeId: ConnectType, scene = ConfigScene.ticket) {
  // The caller gets this same array, which grows as lines arrive, so it can be read again later.
  const lines: string[] = [];
  // Port 0 lets the system pick a free port, so several programs can run side by side.
  const server = await tcp.listen(0, (connection) => {
    // TCP may split a line into several chunks, so they are gathered for each connection until the
    // text ends in a space and a line break. Both are cut off: "ab \n" becomes "ab".
    let received = '';
    connection.onData((chunk) => {
      received += chunk;
      if (received.endsWith(' \n')) lines.push(received.slice(0, -2));
    });
  });
  // Registered for `afterEach`, so that the port is freed even if the test fails.
  programs.push(server);
  // Programs that run at the same time have different ports, so the port also makes a distinct
  // `proxyId`.
  const params = {
    rem: 'Program',
    ipaddr: '127.0.0.1',
    port: String(server.port),
    proxyId: `${server.port}`,
  };
  const config = { connectTypeId, scene, printCount: 1, params } satisfies PrinterConfig;
  return { lines, config, stop: server.close };
}

export const shownToast = () => toastMessage.getSnapshot()?.text;

/** Presses the topmost element with this text. */
export async function press(text: string | RegExp): Promise<void> {
  // Lets pending promises and state updates finish first, so that the search sees the current
  // dialog.
  await act(async () => {});
  // `findAllByText` waits for the text and rejects if it doesn't appear, so there is a last
  // element here.
  const element = (await screen.findAllByText(text)).at(-1)!;
  await act(async () => void fireEvent.press(element));
}
