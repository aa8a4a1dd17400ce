/** The messages by which a web page requests scans. */
export const SCAN_EVENT = {
  OPEN: 'openScanQRCodeDialog',
  CLOSE: 'closeScanQRCodeDialog',
  SCANNED: 'scannedQRCode',
  CLOSED: 'scanQRCodeDialogClosed',
  ERROR: 'scanQRCodeError',
} as const;

export const SCAN_ERROR = {
  CAMERA_NOT_AUTHORIZED: 'CAMERA_NOT_AUTHORIZED',
  CAMERA_UNAVAILABLE: 'CAMERA_UNAVAILABLE',
  SCAN_ALREADY_OPEN: 'SCAN_ALREADY_OPEN',
  OPEN_SCAN_FAILED: 'OPEN_SCAN_FAILED',
} as const;

export const CLOSE_REASON = {
  USER_CANCEL: 'user_cancel',
  WEBVIEW_CLOSED: 'webview_closed',
  HOST_INTERRUPTED: 'host_interrupted',
} as const;

export type ScanError = keyof typeof SCAN_ERROR;
export type CloseReason = (typeof CLOSE_REASON)[keyof typeof CLOSE_REASON];

const SAME_CODE_WINDOW = 1000;

/** Whether a page requests continuous scanning. */
export const isContinuousOpen = (data: unknown): boolean =>
  typeof data === 'object' && (data as { mode?: unknown } | null)?.mode === 'continuous';

export const buildScanEvent = (eventType: string, data: unknown): string =>
  JSON.stringify({ eventType, data });

function objectIn(raw: unknown): unknown {
  if (typeof raw !== 'string' || !raw.includes('{')) return undefined;
  try {
    return JSON.parse(raw);
  } catch {
    kwlog(`scanBridge legacy: JSON 解析失败，按原字符串回传 raw=${raw}`);
    return undefined;
  }
}

/** The result of a single scan, in the format that older pages expect. */
export const buildLegacyScannedEvent = (raw: unknown): string =>
  JSON.stringify({ eventType: SCAN_EVENT.SCANNED, scopeCode: 'newChain', data: objectIn(raw) || raw });

export const trimCode = <Value>(value: Value) => (typeof value === 'string' ? value.trim() : value) as Value;

/** Accepts a code unless it was just accepted, because a camera reads the same code many times. */
export function createSameCodeLimiter(window = SAME_CODE_WINDOW): (code: string, now: number) => boolean {
  const accepted = new Map<string, number>();
  return (code, now) => {
    if (!code || now - (accepted.get(code) ?? Number.NEGATIVE_INFINITY) < window) return false;
    accepted.set(code, now);
    return true;
  };
}
