import { singleton } from '@client/base/container/storeContainer';
import type { ListResult } from '@client/contract/operation';
import type {
  BasicParams,
  CodedParam,
  NamedId,
  PermissionData,
  RoleEntry,
  SystemParam,
} from '@client/contract/session';
import { notWritten } from '@/core/notWritten';

/**
 * With `refresh` false a request may be answered from what an earlier one gave; the fresh answer then follows
 * through `onUpdate`. With `refresh` true it is answered fresh.
 */
type CachedRequest<Params, Answer> = (
  params: Params,
  onUpdate?: (answer: Answer) => void,
  refresh?: boolean,
) => Promise<Answer>;

/** Requests of the session stores that may be answered from what was kept. */
@singleton()
export class CacheSvc {
  fetchUserBasicParam: CachedRequest<{ deviceIdentity: string; deviceName: string }, BasicParams> =
    async () => notWritten('fetchUserBasicParam');
  fetchPostBaseData: CachedRequest<object | undefined, ListResult<RoleEntry>> = async () =>
    notWritten('fetchPostBaseData');
  fetchDictData: CachedRequest<{ dictSource: number }, ListResult<NamedId>> = async () =>
    notWritten('fetchDictData');
  loadUserPermissionIds: CachedRequest<object, PermissionData> = async () =>
    notWritten('loadUserPermissionIds');
  fetchSystemParams: CachedRequest<{ codes: string }, ListResult<SystemParam>> = async () =>
    notWritten('fetchSystemParams');
  fetchSensitiveFieldsPatch: CachedRequest<{ codes: string }, ListResult<CodedParam>> = async () =>
    notWritten('fetchSensitiveFieldsPatch');
}
