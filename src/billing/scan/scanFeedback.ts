import { type AlertMessage, alertHelper } from '@client/base/dialogs/alertHelper';
import { toast, toastMessage } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { joinWords } from '@client/base/i18n/joinWords';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { toError } from '@client/platform/crash-report/toError';
import { scanSound } from '@client/vek-component/scan/scanSound';
import type { BillLine } from '../lines/billLine';
import { packsText } from '../lines/packsText';
import { BillClosedError } from './BillClosedError';

const SHORT_SECONDS = 1.5;
const WARNING_SECONDS = 2.5;

/** What one scan added: a piece, a hand of one size, or a colour in all its sizes. */
export type ScanAmount = 'piece' | 'hand' | 'color';

function addedText(line: BillLine, amount: ScanAmount): string {
  const pieces = amount === 'hand' ? joinWords(String(line.numberOfGroup), i18n.t('numUnit')) : '';
  const hand = amount === 'piece' ? [] : [`(${packsText(1, pieces)})`];
  const names = [line.mat_propdres_style_name, line.show_mat_propdres_colorid];
  if (amount !== 'color') names.push(line.show_mat_propdres_sizeid);
  return punctuate`${joinWords(i18n.t('codeScanned'), ...hand)}：${names.join(' ')}`;
}

/** The bill may be loading or being saved, and the screen must stay blocked for that. */
function notHandled(reason: TextKey) {
  toast.interrupt(i18n.t(reason), WARNING_SECONDS);
  scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
}

/** The message and sound for each outcome of a scan. */
export const scanFeedback = {
  added(line: BillLine, amount: ScanAmount = 'piece') {
    toast.show(addedText(line, amount), SHORT_SECONDS);
    scanSound.playSound(scanSound.ADD_MAT_SUCCESS_FILE);
  },

  /** The line was added, but needs the user's attention. */
  warning(text: string) {
    toast.show(text, WARNING_SECONDS);
    scanSound.playSound(scanSound.ADD_MAT_INTERRUPT_FILE);
  },

  /** With `goods`, an alert names them, which the user has to close. */
  full(goods?: string) {
    if (goods) alertHelper.alert(punctuate`【${goods}】${i18n.t('overBillQuantitySuffix')}`);
    else toast.show(i18n.t('overQuantityAllowed'), SHORT_SECONDS);
    scanSound.playSound(scanSound.OVER_COUNT_FILE);
  },

  notOnBill(goods?: string) {
    if (goods) alertHelper.alert(`${i18n.t('scannedGoodsNotOnBill')} ${i18n.t('goodsPrefix')}${goods}`);
    else toast.show(i18n.t('itemNotOnBill'), SHORT_SECONDS);
    scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
  },

  /** The code names no goods. The user can go on scanning. */
  unknown() {
    toast.show(i18n.t('noMatchingGoods'), SHORT_SECONDS);
    scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
  },

  /** Something covers the form, so the code was not handled. */
  covered: () => notHandled('scanCovered'),

  /** The bill is still loading or being saved, so the code was not handled. */
  tooEarly: () => notHandled('scanTooEarly'),

  /** The quantities are fixed, typed or read from tags, so the code was not handled. */
  notCounted: () => notHandled('scanNotCounted'),

  /** No page takes codes, so the code was not handled. */
  noBill: () => notHandled('scanWithoutBill'),

  /** The customer may not have the goods, or their bill was closed. */
  refused(error: unknown) {
    if (error instanceof BillClosedError) scanFeedback.failed(error);
    else alertHelper.alert(toError(error));
  },

  failed(error: AlertMessage, onDismissed?: () => void) {
    // The message of the previous scan would cover the alert.
    if (!toastMessage.getSnapshot()?.blocking) toast.dismiss();
    scanSound.playSound(scanSound.ADD_MAT_FAILURE_FILE);
    alertHelper.alert(error, onDismissed);
  },
};
