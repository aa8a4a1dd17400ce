import { toBase64 } from '@client/platform/bytes';
import type { Command } from '../commands/PrinterCommandSvc';

/** The ESC/POS command GS I, which asks the printer for one of its ids. */
export const idRequest = (id: number): Command => toBase64(Uint8Array.of(0x1d, 0x49, id));
