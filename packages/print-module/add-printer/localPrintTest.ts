import { tcp } from '@client/platform/tcp';
import type { TcpAddress } from '@client/platform/tcp/types';
import { readConfigCode } from '../sdk/printerCode';

const REPLY_TIMEOUT_MS = 10_000;

/** Has a print program print its test page, and hands over the configuration code that it replies with. Never rejects. */
export async function localPrintTest(address: TcpAddress, onCode: (text: string) => void): Promise<void> {
  const connection = await tcp.connect(address).catch(() => undefined);
  if (!connection) return;
  const timer = setTimeout(connection.close, REPLY_TIMEOUT_MS);
  connection.onClose(() => clearTimeout(timer));
  connection.onData((chunk) => {
    const code = readConfigCode(chunk);
    if (typeof code === 'string' || !code.clientId) return;
    connection.close();
    onCode(chunk);
  });
  connection.write(`${JSON.stringify({ tcpType: 'printTest' })} \n`);
}
