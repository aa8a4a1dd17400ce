import type { ScannerSource } from '@/hooks/useScannerCodes';
import type { CloseReason, ScanError } from './scanBridge';

/** The parameters of the route "Scan". */
export interface ScanParams {
  /** "qrcode", the default, reads barcodes too. */
  type?: 'barcode' | 'qrcode';
  /** A code without a `source` comes from the camera. */
  completeHanlder?: (code: string, source?: ScannerSource) => void;
  /** Closes the scanner after the first code. */
  shouldGoBackWhenRecieve?: boolean;
  continuous?: boolean;
  onClose?: (reason: CloseReason) => void;
  onError?: (code: ScanError, message: string) => void;
  /** Receives a function with which the caller can close the scanner. */
  registerCloser?: (close: (reason: CloseReason) => void) => void;
}
