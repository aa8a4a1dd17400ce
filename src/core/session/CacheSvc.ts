import { singleton } from '@client/base/container/storeContainer';
import { netRequest } from '@client/base/request/netRequest';
import { DEVICE_REFUSED } from '@client/contract/values';
import { BizParamApi } from '@/core/api/BizParamApi';
import { UserApi } from '@/core/api/UserApi';

/** Milliseconds in which an answer is as good as a fresh one: a login asks for the same data in several steps. */
const FRESH_FOR = 10000;

/** Told of the fresh answer when the request was answered with a kept one. */
type OnUpdate<Answer> = (answer: Answer) => void;

/**
 * Requests of the session stores. With `refresh` false one may be answered from what an earlier one gave; the fresh
 * answer then follows through `onUpdate`. With `refresh` true it is answered fresh.
 */
@singleton()
export class CacheSvc {
  private readonly kept = new Map<string, { answer: object; number: number; since: number }>();
  private asked = 0;

  constructor(
    private readonly bizParamApi: BizParamApi,
    private readonly userApi: UserApi,
  ) {}

  fetchUserBasicParam = this.cached(
    'fetchUserBasicParam',
    (params: { deviceIdentity: string; deviceName: string }) => this.bizParamApi.fetchUserBasicParam(params),
  );
  fetchPostBaseData = this.cached('fetchPostBaseData', () => this.bizParamApi.fetchPostBaseData());
  fetchDictData = this.cached('fetchDictData', (params: { dictSource: number }) =>
    this.bizParamApi.fetchDictData(params),
  );
  loadUserPermissionIds = this.cached('loadUserPermissionIds', () => this.userApi.fetchUserPermissions());
  fetchSystemParams = this.cached('fetchSystemParams', (params: { codes: string }) =>
    this.bizParamApi.fetchSystemParams(params),
  );
  fetchSensitiveFieldsPatch = this.cached('fetchSensitiveFieldsPatch', (params: { codes: string }) =>
    this.bizParamApi.fetchSensitiveFieldsPatch(params),
  );

  /** Another account set begins. */
  clear() {
    this.kept.clear();
  }

  private cached<Params extends object, Answer extends object>(
    name: string,
    request: (params: Params) => Promise<Answer>,
  ) {
    return async (params: Params, onUpdate?: OnUpdate<Answer>, refresh = true): Promise<Answer> => {
      // Answers belong to the session that asked for them.
      const key = JSON.stringify([netRequest.getRequestConfig().commonParams['sessionid'], name, params]);
      const ask = async () => {
        this.asked += 1;
        const number = this.asked;
        const answer = await request(params);
        if (isRefusal(answer)) this.kept.delete(key);
        else if (number > (this.kept.get(key)?.number ?? 0))
          this.kept.set(key, { answer, number, since: Date.now() });
        return answer;
      };
      const kept = this.kept.get(key);
      if (refresh || !kept) return ask();
      if (Date.now() - kept.since > FRESH_FOR) {
        ask()
          .then(onUpdate)
          .catch((error) => kwlog(`${name} not refreshed: ${error}`));
      }
      return kept.answer as Answer;
    };
  }
}

const isRefusal = (answer: { errorCode?: unknown }) => String(answer.errorCode) === DEVICE_REFUSED;
