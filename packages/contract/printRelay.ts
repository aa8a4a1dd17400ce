import { byApiKey, type ServerResult } from './operation';

export enum MqttMsgType {
  doPrint = 'PRINT',
  disconnectPrinter = 'DISCONNECT',
  uploadLogs = 'UPLOADLOG',
}

export interface BrokerInfo {
  clientId: string;
  /** Also the device's name in the topics. */
  userName: string;
  password: string;
  /** The broker's host, possibly with a port. */
  server: string;
}

/** A job that another device sent to this device's Bluetooth printer. */
export interface RelayJob {
  macOrName?: string;
  /** 1: `content` is an XML bill template. Any other scene: printer commands. Absent: nothing is printed. */
  sceneType?: number | string;
  content?: string;
  globalId?: string;
  reTry?: unknown;
  fromClientDeviceNo?: string;
  /** The server time of sending. With `checkTime`, the command is refused after `requireTimes` milliseconds. */
  time?: number;
  checkTime?: boolean;
  requireTimes?: number;
}

export interface RelayCommand {
  command_name?: string;
  paras: { globalId?: string; content?: RelayJob; day?: number };
}

export interface StationIdentity {
  clientDeviceNo?: string;
  product: string;
  productVersion: string;
  sn?: string | number;
  productCode: string;
}

export interface StationReport extends StationIdentity {
  serverIp?: string;
  serverPort: number;
  clientVersion: string;
  bluetoothInfo: { id: string; name: string; mac?: string }[];
  wifiName?: string;
  netInfo?: object;
}

/** A broker's topics for one device. A command arrives on `commands` with "request_id=…" in place of the "+". */
export const relayTopics = (name: string) => ({
  messages: `$oc/devices/${name}/sys/messages/down`,
  commands: `$oc/devices/${name}/sys/commands/+`,
  properties: `$oc/devices/${name}/sys/properties/report`,
  response: (requestId: string) => `$oc/devices/${name}/sys/commands/response/request_id=${requestId}`,
});

export const printRelayOps = {
  connect: byApiKey<
    { jsonParam: StationIdentity },
    ServerResult<{ connectInfo?: BrokerInfo; loopSeconds?: number }>
  >('qv-print-schedule-connect', { numbers: { loopSeconds: 1 } }),
  serverTime: byApiKey<{ jsonParam: StationIdentity }, ServerResult<{ timestamp?: number }>>(
    'qv-print-schedule-servertime',
    { numbers: { timestamp: 1 } },
  ),
  update: byApiKey<{ jsonParam: StationReport }>('qv-print-schedule-update'),
};
