import { joinUrl } from '@client/base/request/lines';
import { netRequest } from '@client/base/request/netRequest';
import type { Operation } from '@client/contract/operation';

/** Calls a REST operation below "sub/api/", on the current server line unless another one is given. */
export function callSub<Params extends object, Answer>(
  { path, id, method, numbers }: Operation<Params, Answer>,
  params?: Params,
  line = netRequest.getBaseUrl(),
): Promise<Answer> {
  const url = joinUrl(line, path + id);
  // The request layer adds no session to a GET of a full URL.
  if (method === 'GET')
    return netRequest.get(url, { ...netRequest.getRequestConfig().commonParams, ...params }, { numbers });
  return netRequest.postFullUrl(url, params, {
    httpHeader: { 'Content-Type': 'application/json' },
    numbers,
  });
}
