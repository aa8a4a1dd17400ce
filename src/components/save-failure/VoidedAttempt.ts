/*
 * Keeps the type, code and details of a refusal but replaces its message with one that names the
 * bill.
 */
import { i18n } from '@client/base/i18n/i18n';
import type { KWErrorFields } from '@client/base/request/KWError';
import { VoidedRecord } from '@client/base/request/VoidedRecord';

/** For a bill whose number is known. */
export class VoidedAttempt extends VoidedRecord {
  constructor({ type, errorCode, extErrorInfo }: KWErrorFields, billNo: string) {
    super({ type, errorCode, extErrorInfo, message: i18n.t('voidedInputStays', { billNo }) });
  }
}
