import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import type { KWError } from '@client/base/request/KWError';

/** Reports a failed request, unless that has been done. */
export function showFailure({ silent, message }: KWError | (Error & { silent?: boolean })): void {
  if (!silent) alertHelper.alert(message || i18n.t('actionFailed'));
}
