/*
 * Opens the Scan screen for a web page and posts what that screen reports as event texts. A single
 * scan keeps no state here. A continuous one holds a session until the Scan screen reports a close
 * or an error, and a second continuous request is refused meanwhile.
 */
import { master_push } from '@/core/navigation/masterDetailNav';
import {
  buildLegacyScannedEvent,
  buildScanEvent,
  CLOSE_REASON,
  type CloseReason,
  createSameCodeLimiter,
  isContinuousOpen,
  SCAN_ERROR,
  SCAN_EVENT,
  type ScanError,
  trimCode,
} from '@/pages/scan/scanBridge';

/**
 * `close` is missing until the Scan screen registers it; a close request before that does nothing.
 */
interface ScanSession {
  close?: (reason: CloseReason) => void;
}

type Post = (text: string) => void;

/**
 * Missing data or an unknown `codeType` counts as a barcode.
 */
const codeTypeOf = (data: unknown) =>
  (data as { codeType?: string } | undefined)?.codeType === 'qrcode' ? 'qrcode' : 'barcode';

/** Scans for one web page: a single code, or continuously until the page or the user stops. */
export class PageScanner {
  private session?: ScanSession;

  open(data: unknown, post: Post): void {
    if (isContinuousOpen(data)) this.openContinuous(post);
    else {
      kwlog(`openScanQRCodeDialog 单次模式: ${JSON.stringify(data)}`);
      master_push('Scan', {
        type: codeTypeOf(data),
        shouldGoBackWhenRecieve: true,
        completeHanlder: (code: string) => post(buildLegacyScannedEvent(code)),
      });
    }
  }

  /**
   * Leaves the session in place: the Scan screen answers with `onClose`, which ends it and tells
   * the page the reason.
   */
  close(): void {
    this.session?.close?.(CLOSE_REASON.WEBVIEW_CLOSED);
  }

  private openContinuous(post: Post) {
    const fail = (code: ScanError, message: string) =>
      post(buildScanEvent(SCAN_EVENT.ERROR, { code, message }));
    if (this.session) {
      fail(SCAN_ERROR.SCAN_ALREADY_OPEN, '已有扫码会话进行中');
      return;
    }
    const session: ScanSession = {};
    this.session = session;
    const isNew = createSameCodeLimiter();
    // The comparison keeps a late callback of an earlier scan from ending a newer session.
    const end = () => {
      if (this.session === session) this.session = undefined;
    };
    try {
      master_push('Scan', {
        type: 'barcode',
        continuous: true,
        shouldGoBackWhenRecieve: false,
        completeHanlder(scanned: string) {
          // Trimmed before the comparison, so 'A1 ' and 'A1' are the same code.
          const code = trimCode(scanned);
          if (isNew(code, Date.now())) post(buildScanEvent(SCAN_EVENT.SCANNED, code));
        },
        onClose(reason: CloseReason) {
          end();
          post(buildScanEvent(SCAN_EVENT.CLOSED, { reason }));
        },
        onError(code: ScanError, message: string) {
          end();
          fail(code, message);
        },
        registerCloser(close: ScanSession['close']) {
          session.close = close;
        },
      });
    } catch (error) {
      kwlog(`openScanQRCodeDialog 打开扫码页失败: ${(error as Error).message}`);
      // Without this, a failed opening would block later continuous scans.
      end();
      fail(SCAN_ERROR.OPEN_SCAN_FAILED, '打开扫码页失败');
    }
  }
}
