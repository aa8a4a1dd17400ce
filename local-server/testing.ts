import type { LoginData } from '@client/contract/login';
import type { Operation, ServerResult } from '@client/contract/operation';
import { answers } from './answers';
import { loginData } from './areas/login';
import { LINES } from './core/addresses';
import { Breakdown, type Interference, type ReceivedCall } from './core/http';
import { unknownFilters } from './core/selectRows';
import { type Service, startService } from './startService';

/** Under Jest the mobile preset puts a device's `fetch`, which reaches no network, before the real one. */
const realFetch = () => (globalThis as { originalfetch?: typeof fetch }).originalfetch ?? fetch;

const isHandled = ({ id, path }: ReceivedCall) =>
  answers.some(({ operation }) => operation.id === id && operation.path === path);

type AnyOperation = Pick<Operation, 'id'>;

/** "disconnect": the connection breaks. A number: an HTTP error. `code`, below 0: the service refuses. */
export type Failure = 'disconnect' | number | { code: number; msg: string; [field: string]: unknown };

interface Rule {
  id: string;
  /** How many calls it is still for. */
  left: number;
  interfere: Interference;
}

/** The local service in the process of a test: it tells what was asked, and answers late, wrongly or not at all. */
export class TestService {
  /** Every call since the start or the last `reset`, in the order in which they came in. */
  readonly calls: ReceivedCall[] = [];
  /** The ids of requested operations that the service has no handler for. */
  readonly unknownOperations: string[] = [];
  private rules: Rule[] = [];
  private service!: Service;

  /** `webRoot`: folder of the built client, for tests in a browser. */
  static async start(webRoot?: string): Promise<TestService> {
    globalThis.fetch = realFetch();
    unknownFilters.areRefused = true;
    const test = new TestService();
    test.service = await startService({ port: 0, webRoot, interfere: test.interfere });
    return test;
  }

  /** Scheme, host and port, without a closing slash. */
  get origin(): string {
    return this.service.url.slice(0, -1);
  }

  get state() {
    return this.service.state;
  }

  stop(): Promise<void> {
    return this.service.stop();
  }

  callsOf(operation: AnyOperation): ReceivedCall[] {
    return this.calls.filter(({ id }) => id === operation.id);
  }

  /** A fresh session of a sample login, as its client would get it. */
  login(mobile = '13800000001'): LoginData {
    const login = this.state.logins.find((one) => one.mobile === mobile);
    if (!login) throw new Error(`There is no sample login ${mobile}.`);
    return loginData({ service: this.state, origin: this.origin }, login, login.epids[0]!);
  }

  delay(operation: AnyOperation, milliseconds: number, times = 1) {
    this.addRule(operation, times, async (_, respond) => {
      const answer = await respond();
      await new Promise((resolve) => setTimeout(resolve, milliseconds));
      return answer;
    });
  }

  /** The call is not carried out. */
  fail(operation: AnyOperation, failure: Failure, times = 1) {
    this.addRule(operation, times, async () => {
      if (failure === 'disconnect') return new Breakdown();
      return typeof failure === 'number' ? new Breakdown(failure) : failure;
    });
  }

  /** The call is carried out, but its caller never learns of it. */
  loseAnswer(operation: AnyOperation, times = 1) {
    this.addRule(operation, times, async (_, respond) => {
      await respond();
      return new Breakdown();
    });
  }

  /** Lays fields over the real answer. */
  change(operation: AnyOperation, fields: ServerResult & Record<string, unknown>, times = 1) {
    this.addRule(operation, times, async (_, respond) => ({ ...(await respond()), ...fields }));
  }

  /** Keeps back the answer of the next call until the returned function is called: later ones overtake it. */
  hold(operation: AnyOperation): () => void {
    let release = () => {};
    const released = new Promise<void>((resolve) => {
      release = resolve;
    });
    this.addRule(operation, 1, async (_, respond) => {
      const answer = await respond();
      await released;
      return answer;
    });
    return release;
  }

  /** A server line, such as "vek1", stops answering until `switchOn`. */
  switchOff(line: string) {
    this.state.deadLines.add(line);
  }

  switchOn(line: string) {
    this.state.deadLines.delete(line);
  }

  /** Forgets the calls and everything that was set up for later ones. The data stay as they are. */
  reset() {
    this.calls.length = 0;
    this.rules = [];
    for (const line of LINES) this.switchOn(line);
  }

  private addRule({ id }: AnyOperation, times: number, interfere: Interference) {
    this.rules.push({ id, left: times, interfere });
  }

  private readonly interfere: Interference = async (call, respond) => {
    this.calls.push(call);
    if (!isHandled(call)) this.unknownOperations.push(call.id);
    const rule = this.rules.find(({ id, left }) => id === call.id && left > 0);
    if (!rule) return respond();
    rule.left -= 1;
    return rule.interfere(call, respond);
  };
}
