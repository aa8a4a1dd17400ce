import { i18n } from '@client/base/i18n/i18n';
import type { BillFormBottomBarProps } from '../widgets/BillFormBottomBar';

interface CountingBar {
  /** The counts come from an RFID reader. */
  isRFID: boolean;
  hasScan: boolean;
  startTitle?: string;
  readTags(): void;
  confirmTitle?: string;
  confirm?(): unknown;
  /** Counts all goods as planned. Absent where counts can't be typed. */
  matchAll?(): unknown;
}

/** With a reader, the main button first starts a read. After that it confirms, and a second one reads again. */
export function countingBar({ isRFID, hasScan, readTags, ...bar }: CountingBar): BillFormBottomBarProps {
  if (!isRFID) {
    return {
      confirmTitle: bar.confirmTitle,
      onConfimClick: bar.confirm,
      ...(bar.matchAll && {
        isShowFinished: true,
        finishTitle: i18n.t('matchAllBtn'),
        onFinishConfimClick: bar.matchAll,
      }),
    };
  }
  if (!hasScan) return { confirmTitle: bar.startTitle ?? i18n.t('startScan'), onConfimClick: readTags };
  return {
    confirmTitle: bar.confirmTitle,
    onConfimClick: bar.confirm,
    isShowFinished: true,
    finishTitle: i18n.t('retryScan'),
    onFinishConfimClick: readTags,
  };
}
