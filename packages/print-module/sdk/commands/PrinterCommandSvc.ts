import { concatBytes, fromBase64, fromHex, toBase64 } from '@client/platform/bytes';

/** Bytes as base64 text, the form in which the transports take them. */
export type Command = string;

/** Fits one Bluetooth LE packet. */
export const PIECE_SIZE = 120;
export const FIRMWARE_HEADER_SIZE = 20;

const cut = (bytes: Uint8Array, size: number): Command[] =>
  Array.from({ length: Math.ceil(bytes.length / size) }, (_, index) =>
    toBase64(bytes.subarray(index * size, (index + 1) * size)),
  );

export const concat = (commands: readonly Command[]): Command =>
  toBase64(concatBytes(commands.map(fromBase64)));

export const PrinterCommandSvc = {
  split: (data: Command, size = PIECE_SIZE): Command[] => cut(fromBase64(data), size),

  /** With `hasHeader` the first piece is the header. Data shorter than a header gives no piece. */
  splitFirmwarmCommand(data: Command, size = 128, hasHeader = false): Command[] {
    const bytes = fromBase64(data);
    if (bytes.length < FIRMWARE_HEADER_SIZE) return [];
    if (!hasHeader) return cut(bytes, size);
    return [
      toBase64(bytes.subarray(0, FIRMWARE_HEADER_SIZE)),
      ...cut(bytes.subarray(FIRMWARE_HEADER_SIZE), size),
    ];
  },

  /** A size of -1 gives all bytes as one piece. */
  hexStrToBase64Arr: (hex: string, size: number): Command[] =>
    size === -1 ? [toBase64(fromHex(hex))] : cut(fromHex(hex), size),
};
