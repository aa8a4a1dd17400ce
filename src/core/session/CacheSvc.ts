import { singleton } from '@client/base/container/storeContainer';
import { DEVICE_REFUSED } from '@client/contract/values';
import { BizParamApi } from '@/core/api/BizParamApi';
import { UserApi } from '@/core/api/UserApi';

/** How long a response counts as fresh, in milliseconds. A login requests the same data in several steps. */
const FRESH_FOR = 10000;

/** Called with the fresh response after a cached one was returned. */
type OnUpdate<Answer> = (answer: Answer) => void;

interface KeptAnswer {
  answer: object;
  number: number;
  since: number;
}

/**
 * Cached requests for the session stores. With `refresh` false a cached response may be returned, and the
 * fresh one follows through `onUpdate`. With `refresh` true the response is always fresh.
 */
@singleton()
export class CacheSvc {
  private kept = new Map<string, KeptAnswer>();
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

  /** Call when another session starts in the same stores. Pending responses of the previous one are not cached. */
  clear() {
    this.kept = new Map();
  }

  private cached<Params extends object, Answer extends object>(
    name: string,
    request: (params: Params) => Promise<Answer>,
  ) {
    return async (params: Params, onUpdate?: OnUpdate<Answer>, refresh = true): Promise<Answer> => {
      const key = name + JSON.stringify(params);
      const { kept } = this;
      const ask = async (): Promise<Answer> => {
        this.asked += 1;
        const number = this.asked;
        const answer = await request(params);
        if (isRefusal(answer)) {
          kept.delete(key);
          return answer;
        }
        // An older response must not overwrite a newer one.
        const newest = kept.get(key);
        if (newest && newest.number > number) return newest.answer as Answer;
        kept.set(key, { answer, number, since: Date.now() });
        return answer;
      };
      const known = kept.get(key);
      if (refresh || !known) return ask();
      if (Date.now() - known.since > FRESH_FOR) {
        ask()
          .then((answer) => kept === this.kept && onUpdate?.(answer))
          .catch((error) => kwlog(`${name} not refreshed: ${error}`));
      }
      return known.answer as Answer;
    };
  }
}

const isRefusal = (answer: { errorCode?: unknown }) => String(answer.errorCode) === DEVICE_REFUSED;
