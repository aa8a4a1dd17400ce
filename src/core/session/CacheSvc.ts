import { singleton } from '@client/base/container/storeContainer';
import { DEVICE_REFUSED } from '@client/contract/values';
import { BizParamApi } from '@/core/api/BizParamApi';
import { UserApi } from '@/core/api/UserApi';

/** Milliseconds in which an answer is as good as a fresh one: a login asks for the same data in several steps. */
const FRESH_FOR = 10000;

/** Told of the fresh answer when the request was answered with a kept one. */
type OnUpdate<Answer> = (answer: Answer) => void;

interface KeptAnswer {
  answer: object;
  number: number;
  since: number;
}

/**
 * Requests of the session stores. With `refresh` false one may be answered from what an earlier one gave; the fresh
 * answer then follows through `onUpdate`. With `refresh` true it is answered fresh.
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

  /** Another session begins in the same stores. Answers to the one before that are still to come are not kept. */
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
        // An answer that was overtaken by a later one must not undo it.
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
