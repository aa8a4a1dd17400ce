/*
 * Passes print jobs from one session to another that holds the Bluetooth printer. Devices connect
 * and report their Bluetooth state through the answers below, and `relayToStation` relies on that
 * register to find the holder.
 */
import { randomUUID } from 'node:crypto';
import { ConnectType } from '@client/contract/printerConfig';
import { MqttMsgType, printRelayOps, type RelayCommand } from '@client/contract/printRelay';
import { answer, type Call } from '../../core/answer';
import type { StoredConfig } from './printerConfigs';

const LOOP_SECONDS = 30;
const LONGEST_DELAY_MS = 30_000;

/** Sends jobs for a Bluetooth printer to the device that holds it. False if the caller is to print them itself. */
export function relayToStation(
  { service, session }: Call,
  config: StoredConfig,
  jobs: readonly { content: string; globalId?: string }[],
): boolean {
  if (config.connectTypeId !== ConnectType.bluetooth) return false;
  // The printer is looked up by its address, or by its code if it has none. With neither, no
  // holder is sought.
  const macOrName = config.params?.mac || config.code;
  const holder = macOrName ? service.printStations.holderOf(session.epid, macOrName) : undefined;
  // If the caller's own session holds the printer, relaying would send the job back to it, so it
  // prints the content itself.
  if (!holder || holder.sessionId === session.id) return false;
  for (const { content, globalId = randomUUID() } of jobs) {
    const job = {
      macOrName,
      sceneType: config.scene,
      content,
      globalId,
      fromClientDeviceNo: config.clientDeviceNo,
    };
    // The command carries its sending time and a limit of 30,000 ms, by which a late arrival can
    // be recognised.
    const deadline = { time: Date.now(), checkTime: true, requireTimes: LONGEST_DELAY_MS };
    const command: RelayCommand = {
      command_name: MqttMsgType.doPrint,
      paras: { globalId, content: { ...job, ...deadline } },
    };
    service.printStations.send(holder, command);
  }
  return true;
}

export const relayAnswers = [
  answer(printRelayOps.connect, (_, { service, session, origin }) => ({
    data: {
      connectInfo: service.printStations.register(session.id, session.epid, new URL(origin).host),
      loopSeconds: LOOP_SECONDS,
    },
  })),
  answer(printRelayOps.serverTime, () => ({ data: { timestamp: Date.now() } })),
  answer(printRelayOps.update, ({ jsonParam }, { service, session }) => {
    service.printStations.report(session.id, jsonParam.bluetoothInfo);
    return {};
  }),
];
