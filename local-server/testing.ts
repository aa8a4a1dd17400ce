import type { LoginData } from '@client/contract/login';
import type { Operation, ServerResult } from '@client/contract/operation';
import { answers } from './answers';
import { loginData } from './areas/login';
import { AnswerForm } from './core/AnswerForm';
import { LINES } from './core/addresses';
import { Breakdown, type Interference, type ReceivedCall } from './core/http';
import { unknownParams } from './core/selectRows';
import { type Service, startService } from './startService';

/** The React Native Jest preset replaces the real `fetch` with one that has no network access. */
const realFetch = () => (globalThis as { originalfetch?: typeof fetch }).originalfetch ?? fetch;

const isHandled = ({ id, path }: ReceivedCall) =>
  answers.some(({ operation }) => operation.id === id && operation.path === path);

type AnyOperation = Pick<Operation, 'id'>;
type AnswerFields = ServerResult & Record<string, unknown>;

/**
 * "disconnect" drops the connection, a number is an HTTP error, and a negative `code` is a rejection by the
 * service.
 */
export type Failure = 'disconnect' | number | { code: number; msg: string; [field: string]: unknown };

interface Rule {
  id: string;
  /** How many more calls it applies to. */
  left: number;
  interfere: Interference;
}

/** The client keeps its key of encrypted calls for the life of the process, so later services know it too. */
const issuedKeys = new Map<string, string>();

/** The local service inside a test's process. It records requests, and can delay, change or drop responses. */
export class TestService {
  /** Every call since the start or the last `reset`, in order of arrival. */
  readonly calls: ReceivedCall[] = [];
  /** The ids of requested operations that the service has no handler for. */
  readonly unknownOperations: string[] = [];
  private rules: Rule[] = [];
  private service!: Service;

  /** `webRoot`: folder of the built client, for tests in a browser. */
  static async start(webRoot?: string): Promise<TestService> {
    globalThis.fetch = realFetch();
    unknownParams.areRefused = true;
    const test = new TestService();
    test.service = await startService({ port: 0, webRoot, interfere: test.interfere });
    for (const [version, key] of issuedKeys) test.state.keys.set(version, key);
    return test;
  }

  /** Scheme, host and port, without a trailing slash. */
  get origin(): string {
    return this.service.url.slice(0, -1);
  }

  get state() {
    return this.service.state;
  }

  stop(): Promise<void> {
    for (const [version, key] of this.state.keys) issuedKeys.set(version, key);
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

  /** Makes the call fail without running its handler. */
  fail(operation: AnyOperation, failure: Failure, times = 1) {
    this.addRule(operation, times, async () => {
      if (failure === 'disconnect') return new Breakdown();
      return typeof failure === 'number' ? new Breakdown(failure) : failure;
    });
  }

  /** Runs the handler but drops the response. */
  loseAnswer(operation: AnyOperation, times = 1) {
    this.addRule(operation, times, async (_, respond) => {
      await respond();
      return new Breakdown();
    });
  }

  /** Responds with exactly these fields, without running the handler. */
  respond(operation: AnyOperation, fields: ServerResult, times = 1) {
    this.addRule(operation, times, async () => fields);
  }

  /** Merges fields into the real response. `fields` may compute them from it. */
  change<Answer extends ServerResult = ServerResult>(
    operation: AnyOperation,
    fields: AnswerFields | ((answer: Answer) => AnswerFields),
    times = 1,
  ) {
    this.addRule(operation, times, async (_, respond) => {
      const answer = await respond();
      return { ...answer, ...(typeof fields === 'function' ? fields(answer as Answer) : fields) };
    });
  }

  /** Holds the next call's response until the returned function is called, so that later responses arrive first. */
  hold(operation: AnyOperation, changes?: Record<string, unknown>): () => void {
    let release = () => {};
    const released = new Promise<void>((resolve) => {
      release = resolve;
    });
    this.addRule(operation, 1, async (_, respond) => {
      const answer = await respond();
      await released;
      return { ...answer, ...changes };
    });
    return release;
  }

  /** Sends all further responses in a form that the hosted service may use, such as "numbers" or "mixed:7". */
  answerIn(form?: string) {
    this.state.answerForm = form ? new AnswerForm(form) : undefined;
  }

  /** For requests that a test sends without the client, and for rows that it finds by their names. */
  async inUsualForm<Result>(request: () => Promise<Result>): Promise<Result> {
    const { answerForm } = this.state;
    this.answerIn();
    try {
      return await request();
    } finally {
      this.state.answerForm = answerForm;
    }
  }

  /** Takes a server line, such as "vek1", offline until `switchOn`. */
  switchOff(line: string) {
    this.state.deadLines.add(line);
  }

  switchOn(line: string) {
    this.state.deadLines.delete(line);
  }

  /** Clears the recorded calls and all configured behaviour. The data is unchanged. */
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
