/*
 * Keeps one connection to the MQTT broker and turns incoming messages into calls on the station's
 * callbacks. A message is parsed, checked for its printer and its age, handed on and then answered
 * on a response topic. The `Station` supplies the callbacks, the clock and the list of printers,
 * so the session holds no printer state. Once `end` has been called, arriving messages and the
 * offline event are ignored.
 */
import { type BrokerInfo, MqttMsgType, type RelayCommand, relayTopics } from '@client/contract/printRelay';
import mqtt, { type MqttClient } from 'mqtt';
import { MqttLogUtl } from './MqttLogUtl';
import type { ServerClock } from './ServerClock';
import type { RelayCallbacks } from './types';

/**
 * These numbers go out in the response as `printResult.exec`, so changing one changes what the
 * server reads.
 */
enum Exec {
  /** Handed on, but not yet printed. */
  accepted = 1,
  late = 2,
  notConnected = 3,
}

interface PrintResult {
  exec: Exec;
  msg: string;
}

export interface Station {
  callbacks: RelayCallbacks;
  clock: ServerClock;
  /** The connected printers as JSON text. */
  describePrinters(): string;
  renewClock(): void;
}

/** Undefined for a text that is no command, and for a print that names no printer. */
function parseCommand(text: string): RelayCommand | undefined {
  // Damaged JSON, the text `null` and a command without `paras` all throw in here and end as
  // undefined, so bad input never reaches the message handler as an exception.
  try {
    const command: RelayCommand = JSON.parse(text);
    const { macOrName } = command.paras.content ?? {};
    const namesPrinter = typeof macOrName === 'string' && macOrName !== '';
    return command.command_name !== MqttMsgType.doPrint || namesPrinter ? command : undefined;
  } catch {
    return undefined;
  }
}

/** One MQTT connection, which reconnects by itself. It checks, hands on and answers the commands that arrive. */
export class BrokerSession {
  private readonly client: MqttClient;
  private readonly server: string;
  private readonly topics: ReturnType<typeof relayTopics>;
  /**
   * Set before the client closes, so that a deliberate end does not release the printers as an
   * outage would.
   */
  private hasEnded = false;

  constructor(
    { clientId, userName, password, server }: BrokerInfo,
    scheme: 'ws' | 'wss',
    private readonly station: Station,
  ) {
    const { callbacks } = station;
    this.server = server;
    this.topics = relayTopics(userName);
    this.client = mqtt.connect(`${scheme}://${server}/mqtt`, {
      clientId,
      username: userName,
      password,
      keepalive: 55,
      clean: false,
      reconnectPeriod: 1000,
      connectTimeout: 3000,
      resubscribe: false,
      // The default starts a web worker, which Android lacks.
      timerVariant: 'native',
    });
    // Fires after reconnects too. As `resubscribe` is off, this handler is what renews the
    // subscriptions.
    this.client.on('connect', () => {
      MqttLogUtl.i(`mqtt 连接成功 ${server}`);
      this.client.subscribe([this.topics.messages, this.topics.commands], { qos: 1 }, (error) => {
        if (error) MqttLogUtl.i(`mqtt subscribe error ${server} ${error.message}`);
      });
      callbacks.onMqttConnect?.({ server });
    });
    this.client.on('offline', () => {
      if (this.hasEnded) return;
      MqttLogUtl.i(`mqtt offline ${server}`);
      callbacks.onMqttOffLine?.({ server });
      MqttLogUtl.i('mqtt 掉线，断开所有打印机');
      // The empty name stands for all printers.
      callbacks.disConnectPrinter?.({ macOrName: '' });
    });
    this.client.on('error', ({ message }) => {
      MqttLogUtl.i(`mqtt error ${server} ${message}`);
      callbacks.onFailure?.({ server, msg: message });
    });
    this.client.on('message', (topic, payload, packet) => {
      if (!this.hasEnded) this.receive(topic, payload.toString(), packet);
    });
  }

  end(): void {
    this.hasEnded = true;
    // Forces the close without waiting for messages still in flight.
    this.client.end(true);
  }

  /** Skipped while offline, where the reports would pile up. */
  publishMessageOne(properties: object): void {
    if (!this.client.connected) return;
    this.publishMessage('上报', this.topics.properties, {
      services: [{ service_id: 'DeviceInfo', properties }],
    });
  }

  private receive(topic: string, payload: string, packet: unknown): void {
    const { server } = this;
    MqttLogUtl.i(`mqtt 收到 ${topic} ${server} ${payload}`);
    // Halves doubled backslashes before parsing: `\\r` in the payload becomes the escape `\r`,
    // which JSON reads as a carriage return.
    const message = payload.replaceAll('\\\\', '\\');
    const command = parseCommand(message);
    if (!command) {
      MqttLogUtl.i('mqtt message 无法解析，已忽略');
      return;
    }

    // The printer check comes first, so a late print for an absent printer is answered with 3 and
    // does not renew the clock.
    const refusal = this.checkPrinter(command) ?? this.checkTime(command);
    if (!refusal) this.dealRecMsg(command);
    // Refused commands are answered as well, but they do not reach `onReceivedMessage`.
    this.responseMessage(topic, command, refusal ?? { exec: Exec.accepted, msg: '' });
    if (!refusal) this.station.callbacks.onReceivedMessage?.({ topic, message, packet, server });
  }

  private checkPrinter({ command_name, paras }: RelayCommand): PrintResult | undefined {
    if (command_name !== MqttMsgType.doPrint) return undefined;
    const connected = this.station.describePrinters().toLowerCase();
    // Searches the whole JSON text regardless of case, so a match in any field of a connected
    // printer counts, be it address or name.
    if (connected.includes(String(paras.content?.macOrName).toLowerCase())) return undefined;
    MqttLogUtl.i('打印机未连接');
    return { exec: Exec.notConnected, msg: `打印机未连接当前链接 ${connected}` };
  }

  private checkTime({ command_name, paras }: RelayCommand): PrintResult | undefined {
    const { clock } = this.station;
    // Only prints and disconnects can expire; a log upload is obeyed at any age.
    const isChecked = command_name === MqttMsgType.doPrint || command_name === MqttMsgType.disconnectPrinter;
    if (!isChecked || !clock.isLate(paras.content ?? {})) return undefined;
    // The clock itself may be off, so it is set again for later commands. This one stays refused.
    this.station.renewClock();
    return { exec: Exec.late, msg: `接受超时 ${clock.startServerTime}` };
  }

  private dealRecMsg({ command_name, paras }: RelayCommand): void {
    const { callbacks } = this.station;
    // Some printers add an "L" to the name of their Bluetooth LE side.
    const [, name] = /^([^:]*)L$/.exec(paras.content?.macOrName ?? '') ?? [];
    // "HDT334L" becomes "HDT334". A name with a colon, such as "A:L", is left alone, and so is a
    // bare "L". The change is made in `paras`, so the callbacks below get the short name.
    if (paras.content && name) {
      paras.content.macOrName = name;
      MqttLogUtl.i('去除芝柯打印机macOrName的L');
    }
    if (command_name === MqttMsgType.doPrint) callbacks.printByData?.(paras);
    else if (command_name === MqttMsgType.disconnectPrinter) callbacks.disConnectPrinter?.(paras);
    else if (command_name === MqttMsgType.uploadLogs) callbacks.uploadLogFile?.(Number(paras.day));
    else MqttLogUtl.i(`mqtt message 未定义的指令 ${command_name} 回调onReceivedMessage处理`);
  }

  /** A message without a request id expects no response. */
  private responseMessage(
    topic: string,
    { command_name, paras }: RelayCommand,
    printResult: PrintResult,
  ): void {
    // A topic ending in `request_id=7` yields "7"; without that marker the result is undefined.
    const [, requestId] = topic.split('request_id=');
    if (!requestId) return;
    this.publishMessage('回复', this.topics.response(requestId), {
      result_code: 0,
      response_name: command_name,
      paras: { globalId: paras.globalId, printResult, success: true },
    });
  }

  private publishMessage(kind: string, topic: string, body: object): void {
    const text = JSON.stringify(body);
    this.client.publish(topic, text);
    MqttLogUtl.i(`mqtt ${kind} ${topic} ${this.server} ${text}`);
  }
}
