import { i18n } from '@client/base/i18n/i18n';
import { KWError, NetErrorType, type RefusedResult } from '@client/base/request/KWError';
import type { RequestDetails } from '@client/base/request/requestConfig';
import type { ServerResult } from '@client/contract/operation';
import { isRejectedPurchaseSubmission } from '@/pages/purchase-flow/isRejectedPurchaseSubmission';

/** Callers find a warning that may be overridden in the fields of the response itself. */
function withSkipInfo(refused: RefusedResult): RefusedResult {
  const { msg = refused.msg, msgId } = refused.skipInfo ?? {};
  return msgId ? { ...refused, msg, msgId, enableSkip: 1 } : refused;
}

/** Converts a rejection to an error, and marks rejected purchase bills that must not be resent. */
export function resultFilter(result: ServerResult, { params }: RequestDetails): ServerResult {
  // A loaded record's own `code`, such as a style number, takes the place of the result code. Only a refusal has a message.
  const isRecord = String(params.interfaceid).startsWith('qf-') && 'pk' in result && result.pk;
  if (isRecord && !result.msg) {
    const { code } = result;
    // The request layer leaves numbers in this field as they are.
    return typeof code === 'number' && code !== 0 ? { ...result, code: String(code) } : result;
  }
  const isOperation = 'interfaceid' in params || 'apiKey' in params;
  // Without this, `{}` would pass as an empty list or as a successful save.
  if (isOperation && Object.keys(result).length === 0) {
    throw new KWError({ type: NetErrorType.UnknownError, message: i18n.t('requestBadResponse') });
  }
  if (isOperation && result.code === undefined) return { ...result, code: 0 };
  if (!(Number(result.code) < 0)) return result;
  const refused = withSkipInfo(result as RefusedResult);
  throw new KWError({
    type: NetErrorType.BusinessError,
    message: 'BusinessError',
    errorCode: Number(refused.code),
    extErrorInfo: isRejectedPurchaseSubmission(refused, params['interfaceid'])
      ? { ...refused, purchaseSubmissionRejected: true }
      : refused,
  });
}
