import { encodeForm } from '@client/base/request/encoding';
import type { Operation } from '@client/contract/operation';
import type { TestService } from './testing';

/** Sends operations in the session of a sample login, without the client. A refusal rejects with its fields. */
export function testRequester(service: TestService, mobile?: string) {
  const sessionid = service.login(mobile).sessionId;
  return async <Params extends object, Answer>(
    { path, idField, id }: Operation<Params, Answer>,
    params: Params,
  ): Promise<Answer> => {
    const response = await fetch(`${service.origin}/vek1/${path}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/x-www-form-urlencoded' },
      body: encodeForm({ [idField]: id, sessionid, ...params }),
    });
    const result = await response.json();
    if (result.code < 0) throw Object.assign(new Error(result.msg), result);
    return result;
  };
}
