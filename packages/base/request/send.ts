import type { Operation } from '@client/contract/operation';
import { getNetworkConfig } from '../config/networkConfig';
import type { UrlParams } from './encoding';
import { netRequest, type RequestOptions } from './netRequest';

type Sent<Params> = Params & { urlParams?: UrlParams };

/** Calls an operation of the service; its id stands first, so that a caller's field of the same name wins. */
export function send<Params extends object, Answer>(
  operation: Operation<Params, Answer>,
  ...[params, options]: Partial<Params> extends Params
    ? [params?: Sent<Params>, options?: RequestOptions]
    : [params: Sent<Params>, options?: RequestOptions]
): Promise<Answer> {
  const { server, path, idField, id } = operation;
  const fields = { [idField]: id, ...params };
  if (server === 'base') return netRequest.post<Answer>(path, fields, options);
  const { confcServerUrl, amktServerUrl } = getNetworkConfig();
  return netRequest.postFullUrl<Answer>(
    server === 'confc' ? confcServerUrl + path : amktServerUrl,
    fields,
    options,
  );
}
