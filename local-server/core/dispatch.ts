import { createCipheriv, randomUUID } from 'node:crypto';
import { UNKNOWN_KEY } from '@client/contract/gateway';
import type { ServerResult } from '@client/contract/operation';
import type { Answering, Call } from './answer';
import { Refusal } from './Refusal';
import type { ServiceState } from './ServiceState';

export interface Request {
  /** The path relative to the server, such as "api.do". */
  path: string;
  params: Record<string, unknown>;
  origin: string;
}

export const operationKey = ({ path, id }: { path: string; id: string }) => `${path} ${id}`;

/** How long a repeated request receives the response of its first attempt. */
const REPEAT_TIME = 60_000;

/** Routes a request to its handler and wraps the result in the service's response format. */
export class Dispatcher {
  private readonly answers = new Map<string, Answering>();
  private readonly given = new Map<string, Promise<ServerResult>>();

  constructor(
    private readonly service: ServiceState,
    answers: Answering[],
  ) {
    for (const one of answers) {
      const key = operationKey(one.operation);
      if (this.answers.has(key)) throw new Error(`local-server/areas has two handlers of "${key}".`);
      this.answers.set(key, one);
    }
  }

  async respond(request: Request): Promise<ServerResult> {
    const { cliReqId } = request.params;
    if (!cliReqId) return this.run(request);
    // Request ids are per call, not per attempt, so a save that arrives twice runs once.
    const attempt = JSON.stringify([request.path, request.params]);
    let answer = this.given.get(attempt);
    if (!answer) {
      answer = this.run(request);
      this.given.set(attempt, answer);
      setTimeout(() => this.given.delete(attempt), REPEAT_TIME).unref();
    }
    return answer;
  }

  private async run({ path, params, origin }: Request): Promise<ServerResult> {
    const trace = { globalId: randomUUID(), time: Math.floor(Date.now() / 1000) };
    try {
      const { handle, open } = this.answering(path, params);
      const call = this.callOf(params, origin);
      if (!open) void call.session;
      const encrypt = this.encryptionOf(params);
      const result = (await handle(params, call)) as ServerResult;
      return { code: 0, msg: '', ...trace, ...encrypt(result) };
    } catch (error) {
      if (error instanceof Refusal) return { ...error.toResponse(this.service.languageOf(params)), ...trace };
      if (!(error instanceof TypeError)) throw error;
      // Handlers don't validate against the contract, so invalid parameters surface as a TypeError.
      console.error(error);
      const id = params['interfaceid'] ?? params['apiKey'];
      const msg = `The parameters of "${id}" don't fit its row in packages/contract: ${error.message}.`;
      return { code: -400, msg, ...trace };
    }
  }

  private answering(path: string, params: Record<string, unknown>): Answering {
    const id = String(params['interfaceid'] ?? params['apiKey'] ?? '');
    if (!id) {
      throw new Refusal('The request names no operation: send its id as "interfaceid" or "apiKey".', -400);
    }
    const found = this.answers.get(operationKey({ path, id }));
    if (found) return found;
    const { operation } = this.byId(id);
    throw new Refusal(`"${id}" is answered under "${operation.path}", not under "${path}".`, -404);
  }

  private byId(id: string): Answering {
    const found = [...this.answers.values()].find(({ operation }) => operation.id === id);
    if (found) return found;
    throw new Refusal(
      `The local service does not know the operation "${id}": add it to a file of local-server/areas.`,
      -404,
    );
  }

  private callOf(params: Record<string, unknown>, origin: string): Call {
    const { service } = this;
    return {
      service,
      origin,
      run: async (id, others) => {
        const { sessionid, sessionId } = params;
        return this.byId(id).handle(others, this.callOf({ sessionid, sessionId, ...others }, origin));
      },
      get session() {
        return service.session(params['sessionid'] ?? params['sessionId']);
      },
      get set() {
        return service.accountSet(this.session.epid);
      },
    };
  }

  /**
   * Encrypts the payload of a call that has a security token, with that token's key. Called before the handler, so
   * that a call with an unknown key changes nothing and can be sent again.
   */
  private encryptionOf(params: Record<string, unknown>): (result: ServerResult) => ServerResult {
    if (!params['_sec_token']) return (result) => result;
    const key = this.service.keys.get(String(params['_sec_keyVer']));
    if (!key) throw new Refusal('The key of this call is unknown: exchange a new one.', UNKNOWN_KEY);
    return (result) => {
      const cipher = createCipheriv('aes-128-ecb', key, null);
      const val =
        cipher.update(JSON.stringify(result.data ?? null), 'utf8', 'base64') + cipher.final('base64');
      return { ...result, data: { val } };
    };
  }
}
