import { i18n } from '@client/base/i18n/i18n';
import { createAbortSignal } from '@client/base/request/abortSignal';
import { concatBytes, fromLatin1, toBase64, toLatin1 } from '@client/platform/bytes';
import type { Emitter } from '@client/platform/Emitter';
import { type Command, FIRMWARE_HEADER_SIZE, PrinterCommandSvc } from '../commands/PrinterCommandSvc';
import { Constants } from '../constants';
import { PrintError } from '../PrintError';
import { describeError, PrintLogUtl } from '../PrintLogUtl';
import { withTimeout } from '../timers';
import type { CommunicateBase } from '../transport/CommunicateBase';
import { writePieces } from '../transport/writePieces';
import { idRequest } from './idRequest';

/** The payload is the fraction done, from 0 to 1. */
export type ProgressEmitter = Emitter<{ [Constants.SYNC_FIRMWARE_UPGRADE_PROGRESS]: number }>;

/** An id that ESC/POS does not assign, so a printer without this protocol ignores the request. */
const HANDSHAKE_ID = 0x7a;
const DOWNLOAD_TIMEOUT_MS = 120_000;
const CONNECT_TIMEOUT_MS = 20_000;
const HANDSHAKE_TIMEOUT_MS = 3000;
const VERDICT_TIMEOUT_MS = 30_000;

async function download(url: string): Promise<Uint8Array> {
  const { signal, cancelTimer } = createAbortSignal(DOWNLOAD_TIMEOUT_MS);
  try {
    const response = await fetch(url, { signal });
    const image = new Uint8Array(await response.arrayBuffer());
    if (!response.ok || !image.length) throw new Error(`status ${response.status}, ${image.length} bytes`);
    return image;
  } catch (error) {
    PrintLogUtl.e(`固件下载失败 ${describeError(error)}`);
    throw new PrintError(i18n.t('_print.firmware.downloadFailed'));
  } finally {
    cancelTimer();
  }
}

/** The header is "FWIM", the image's length and the sum of its bytes, both as big-endian 32-bit numbers, and zeros. */
function piecesOf(image: Uint8Array): Command[] {
  const header = new Uint8Array(FIRMWARE_HEADER_SIZE);
  header.set(fromLatin1('FWIM'));
  const fields = new DataView(header.buffer);
  fields.setUint32(4, image.length);
  fields.setUint32(8, image.reduce((sum, byte) => sum + byte, 0) >>> 0);
  return PrinterCommandSvc.splitFirmwarmCommand(toBase64(concatBytes([header, image])), undefined, true);
}

/**
 * Sends a firmware image. The printer gets no byte of it until the download is complete and the printer has answered
 * the handshake with "FW-READY". It confirms the image with "FW-DONE".
 */
export async function transferFirmware(
  transport: CommunicateBase,
  deviceId: string,
  url: string,
  progress?: ProgressEmitter,
): Promise<void> {
  const pieces = piecesOf(await download(url));
  await withTimeout(transport.connect(deviceId), CONNECT_TIMEOUT_MS);

  /** A reply may arrive in parts, and before the write that caused it has resolved. */
  async function exchange(write: () => Promise<void>, reply: RegExp, milliseconds: number): Promise<string> {
    let received = '';
    let unsubscribe = () => {};
    const answer = new Promise<string>((resolve) => {
      unsubscribe = transport.onReply(deviceId, (bytes) => {
        received += toLatin1(bytes);
        const match = reply.exec(received);
        if (match) resolve(match[0]);
      });
    });
    try {
      await write();
      return await withTimeout(answer, milliseconds).catch(() => '');
    } finally {
      unsubscribe();
    }
  }

  const sendHandshake = () => transport.writeByDevice({ id: deviceId }, idRequest(HANDSHAKE_ID));
  if (!(await exchange(sendHandshake, /FW-READY/, HANDSHAKE_TIMEOUT_MS))) {
    throw new PrintError(i18n.t('_print.firmware.unsupported'));
  }

  const report = (fraction: number) => progress?.emit(Constants.SYNC_FIRMWARE_UPGRADE_PROGRESS, fraction);
  const sendImage = () => writePieces(transport, deviceId, pieces, report);
  if ((await exchange(sendImage, /FW-DONE|FW-FAILED/, VERDICT_TIMEOUT_MS)) !== 'FW-DONE') {
    throw new PrintError(i18n.t('_print.firmware.rejected'));
  }
}
