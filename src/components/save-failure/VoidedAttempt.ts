import { i18n } from '@client/base/i18n/i18n';
import { KWError, type KWErrorFields } from '@client/base/request/KWError';

/** Somebody has voided the bill that an earlier save without a response has stored. The user may store the input anew. */
export class VoidedAttempt extends KWError {
  constructor({ type, errorCode, extErrorInfo }: KWErrorFields, billNo: string) {
    super({ type, errorCode, extErrorInfo, message: i18n.t('voidedInputStays', { billNo }) });
  }
}
