import { i18n } from '@client/base/i18n/i18n';
import { NetErrorType } from '@client/base/request/KWError';

/** Failures whose message tells of the connection rather than of the reason. */
const WITHOUT_REASON: string[] = [
  NetErrorType.TimeOut,
  NetErrorType.cancelRequest,
  NetErrorType.HttpError,
  NetErrorType.UnknownError,
  NetErrorType.requestSettingError,
];

/** Tells that a change of session failed, and why where the service gave a reason. */
export function buildSwitchFailMessage(text: string, error?: { message?: string; type?: string | number }) {
  const reason = error?.message?.trim() && !WITHOUT_REASON.includes(String(error.type)) ? error.message : '';
  return reason ? `${text}\n${i18n.t('failReasonPrefix')}${reason}` : text;
}
