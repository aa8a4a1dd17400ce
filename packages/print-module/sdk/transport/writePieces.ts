import { i18n } from '@client/base/i18n/i18n';
import type { Command } from '../commands/PrinterCommandSvc';
import { PrintError } from '../PrintError';
import type { CommunicateBase } from './CommunicateBase';

/** Writes the pieces of one job in order, over one link. `onProgress` gets the fraction that was written. */
export async function writePieces(
  transport: CommunicateBase,
  deviceId: string,
  pieces: readonly Command[],
  onProgress?: (fraction: number) => void,
): Promise<void> {
  for (const [index, piece] of pieces.entries()) {
    // The transport would reconnect silently, but a printer that has restarted has lost the earlier pieces.
    if (index > 0 && !(await transport.isConnect(deviceId)))
      throw new PrintError(i18n.t('_print.sdk.linkLost'));
    await transport.writeByDevice({ id: deviceId }, piece);
    onProgress?.((index + 1) / pieces.length);
  }
}
