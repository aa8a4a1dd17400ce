import { KWError } from '@client/base/request/KWError';
import { BATCH_TEMP_NOT_FOUND } from '@client/contract/purchaseBills';

/** The service names the refusal by its id or, in older versions, only by its text. */
const SIGNS = ['挂单不存在', '掛單不存在', 'suspended order does not exist', BATCH_TEMP_NOT_FOUND];

/** The parked batch has been saved, voided or deleted meanwhile. */
export function isBatchTempNotFoundError(error: unknown): boolean {
  if (error instanceof KWError && error.msgId === BATCH_TEMP_NOT_FOUND) return true;
  const text = String((error as Partial<Error> | undefined)?.message ?? error).toLowerCase();
  return SIGNS.some((sign) => text.includes(sign));
}
