import { i18n } from '@client/base/i18n/i18n';
import { NetErrorType } from '@client/base/request/KWError';

/** Error types whose message describes the connection rather than a reason. */
const WITHOUT_REASON: string[] = [
  NetErrorType.TimeOut,
  NetErrorType.cancelRequest,
  NetErrorType.HttpError,
  NetErrorType.UnknownError,
  NetErrorType.requestSettingError,
];

/** The message for a failed session switch, with the service's reason if it gave one. */
export function buildSwitchFailMessage(text: string, error?: { message?: string; type?: string | number }) {
  const reason = error?.message?.trim() && !WITHOUT_REASON.includes(String(error.type)) ? error.message : '';
  return reason ? `${text}\n${i18n.t('failReasonPrefix')}${reason}` : text;
}
