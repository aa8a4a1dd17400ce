/*
 * Opens an input alert for a waybill number and passes the trimmed text to `onConfirm`. A scan
 * asks the same question again with the scanned code filled in, so the user can still correct it
 * before confirming.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DiyAlertMode, DiyAlertView } from '@client/base/dialogs/DiyAlertView';
import { i18n } from '@client/base/i18n/i18n';
import type { Navigation } from '@/core/navigation/Navigation';

const MAX_LENGTH = 20;

interface Question {
  number: string;
  /** Default: asks for the number of one bill. */
  placeholder?: string;
  onConfirm(number: string): unknown;
}

/** Asks for a waybill number, which the user types or scans. */
export function askWaybillNumber(question: Question, navigation: Navigation): void {
  const { number, placeholder = i18n.t('enterOrScanWaybillNo'), onConfirm } = question;
  // Starts with the given number, so confirming without an edit returns that number.
  let text = number;
  alertHelper.alertInput({
    title: i18n.t('deliveryWaybillNo'),
    maxLength: MAX_LENGTH,
    diyElement: (
      <DiyAlertView
        options={{ type: DiyAlertMode.SCAN, navigation, value: number, plachholder: placeholder }}
        onChangeText={(typed) => {
          text = typed;
        }}
        handlerScanClick={(code) => askWaybillNumber({ ...question, number: code }, navigation)}
      />
    ),
    // Reads `text` at the moment of confirming. An empty input is passed on too, as ''.
    confirmHandler: () => onConfirm(text.trim()),
  });
}
