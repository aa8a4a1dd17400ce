import { toError } from '@client/platform/crash-report/toError';
import { tcp } from '@client/platform/tcp';
import type { TcpConnection, TcpServer } from '@client/platform/tcp/types';
import { MqttLogUtl } from './MqttLogUtl';
import type { RelayCallbacks } from './types';

export const SERVER_PORT = 36666;
const MAX_LINE_LENGTH = 1024;

export enum TcpType {
  disconnectPrinter = 'disconnectPrinter',
  getPrinterInfo = 'getPrinterInfo',
  printTest = 'printTest',
  doPrint = 'doPrint',
}

/** Asks the phone of an entry "host:port?printer" to release that printer. Never rejects. */
export async function askToRelease(entry: string, selfIpAddress?: string): Promise<void> {
  const [address = '', macOrName = ''] = entry.split('?');
  const [host = '', port] = address.split(':');
  if (host === selfIpAddress) return MqttLogUtl.i(`自己ip不执行断开，selfIpAddress = ${selfIpAddress}`);

  const message = JSON.stringify({ tcpType: TcpType.disconnectPrinter, macOrName });
  const logError = (error: unknown) =>
    MqttLogUtl.i(`tcp client error ${entry} ${JSON.stringify(toError(error).message)}`);
  MqttLogUtl.i(`发送断开其它打印机指令 ${message}`);
  try {
    const connection = await tcp.connect({ host, port: Number(port) });
    MqttLogUtl.i(`tcp client 连接成功 ${entry} ${message}`);
    connection.onError(logError);
    connection.onClose(() => MqttLogUtl.i('tcp client close'));
    connection.write(`${message} \n`);
    connection.close();
  } catch (error) {
    logError(error);
  }
}

/**
 * The relay's side channel, on which other phones of the local network ask for a printer. It can't know who is
 * sending, so it obeys nothing else. Where TCP is unavailable or the port is taken, the relay runs without it.
 */
export class TcpSvc {
  /** Settles when the last start or stop has. */
  server: Promise<TcpServer | undefined> = Promise.resolve(undefined);
  private callbacks: RelayCallbacks = {};

  constructor(private readonly port = SERVER_PORT) {}

  startSocket(callbacks: RelayCallbacks): void {
    this.callbacks = callbacks;
    this.reStartSocket();
  }

  reStartSocket(): void {
    this.disconnectSocket();
    this.server = this.server
      .then(() => tcp.listen(this.port, (connection) => this.accept(connection)))
      .catch((error) => void MqttLogUtl.i(`tcp server error ${toError(error).message}`));
  }

  disconnectSocket(): void {
    this.server = this.server
      .then((server) => server?.close())
      .then(
        () => undefined,
        () => undefined,
      );
  }

  private accept(connection: TcpConnection): void {
    let unfinished = '';
    connection.onData((chunk) => {
      const lines = (unfinished + chunk).split('\n');
      // An overlong line is kept just long enough to be recognised as such.
      unfinished = (lines.pop() ?? '').slice(0, MAX_LINE_LENGTH + 1);
      for (const line of lines) if (line.length <= MAX_LINE_LENGTH) this.obey(line);
    });
  }

  private obey(line: string): void {
    let message: { tcpType?: unknown; macOrName?: unknown } | null;
    try {
      message = JSON.parse(line);
    } catch {
      return;
    }
    if (message?.tcpType !== TcpType.disconnectPrinter || typeof message.macOrName !== 'string') return;
    this.callbacks.disConnectPrinter?.({ macOrName: message.macOrName });
  }
}
