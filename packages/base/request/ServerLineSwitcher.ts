import { LINE_TEST_PATH } from '@client/contract/values';
import { createAbortSignal } from './abortSignal';
import { type KWError, NetErrorType } from './KWError';
import { blamesLine, joinUrl } from './lines';
import type { LineSwitcher } from './requestConfig';
import { exchange } from './transport';

export interface ServerLine {
  /** Base URL. */
  domain: string;
}

/** The interchangeable URLs of one kind of server. */
export interface LineGroup {
  readonly name: string;
  readonly code: string;
  lines: ServerLine[];
  /** The group looks for another line when `fail` of its last `total` requests failed. */
  readonly condition: {
    total: number;
    fail: number;
    /** Switches away from the failing line without retesting it. */
    dontCheckSelf?: boolean;
  };
}

export interface LineCallbacks {
  /** Called when a group switches to another line. */
  onLineChange(code: string, url: string): void;
  onSuccess(code: string, newUrl: string, oldUrl?: string): void;
  log(text: string): void;
}

export interface RequestOutcome {
  /** The base URL in use; empty before a login. */
  url?: string;
  error?: KWError;
}

const isOn = ({ domain }: ServerLine, url: string) => joinUrl(url, '').startsWith(joinUrl(domain, ''));

const UNUSABLE = -1;
const TEST_TIMEOUT = 5000;

/** Tracks request failures, and switches a group to another line when its current one fails. */
export class ServerLineSwitcher implements LineSwitcher {
  private readonly inUse = new Map<string, string>();
  /** Whether each of a group's last requests failed. */
  private readonly failures = new Map<string, boolean[]>();
  private readonly moving = new Set<string>();

  constructor(
    readonly groups: readonly LineGroup[],
    private readonly callbacks: LineCallbacks,
  ) {}

  /** Replaces a group's lines and resets its state. */
  setLinesByCode(lines: ServerLine[], code: string) {
    const group = this.groups.find((one) => one.code === code);
    if (group) group.lines = lines;
    this.inUse.delete(code);
    this.failures.delete(code);
  }

  setCurrentUseLineByCode(code: string, url: string) {
    const old = this.inUse.get(code);
    this.inUse.set(code, url);
    this.failures.delete(code);
    // Notify even for the same line: its users may have been switched elsewhere in the meantime.
    this.callbacks.onLineChange(code, url);
    if (url !== old) this.callbacks.onSuccess(code, url, old);
  }

  /** Records a finished request. Its group switches line when too many have failed. */
  async dealRequestResult({ url = '', error }: RequestOutcome) {
    if (error?.type === NetErrorType.NotInternet) return;
    const address = error?.config?.url ?? url;
    const group = this.groupOf(address);
    if (!group) return;
    const { code, condition } = group;
    const last = [...(this.failures.get(code) ?? []), !!error && blamesLine(error)].slice(-condition.total);
    this.failures.set(code, last);
    if (last.filter(Boolean).length < condition.fail || this.moving.has(code)) return;
    this.moving.add(code);
    try {
      await this.leaveLine(group, address);
    } finally {
      this.moving.delete(code);
    }
  }

  /** A line's response time in milliseconds, or -1 if it is unusable. */
  async testLineSpeed(url: string, code: string) {
    // Measure the second request, because the first includes connection setup.
    return (await this._testLine(url, code)) === UNUSABLE ? UNUSABLE : this._testLine(url, code);
  }

  async _testLine(url: string, _code: string) {
    const limit = createAbortSignal(TEST_TIMEOUT);
    const started = Date.now();
    try {
      const test = { method: 'GET', url: joinUrl(url, LINE_TEST_PATH), headers: {} } as const;
      const { status } = await exchange(test, limit.signal);
      return status < 500 ? Date.now() - started : UNUSABLE;
    } catch {
      return UNUSABLE;
    } finally {
      limit.cancelTimer();
    }
  }

  getFastestLine(code: string) {
    return this.fastestOf(this.groups.find((group) => group.code === code)?.lines ?? [], code);
  }

  private async fastestOf(lines: ServerLine[], code: string): Promise<string | undefined> {
    const speeds = await Promise.all(lines.map(({ domain }) => this._testLine(domain, code)));
    const usable = speeds.filter((speed) => speed !== UNUSABLE);
    return lines[speeds.indexOf(Math.min(...usable))]?.domain;
  }

  /** Before login no line is in use, so requests count towards the first group. */
  private groupOf(url: string) {
    return url ? this.groups.find(({ lines }) => lines.some((line) => isOn(line, url))) : this.groups[0];
  }

  private async leaveLine({ code, lines, condition }: LineGroup, failedUrl: string) {
    const { log } = this.callbacks;
    const before = this.inUse.get(code);
    const failed = lines.find((line) => isOn(line, failedUrl))?.domain ?? before;
    this.failures.delete(code);
    if (failed && !condition.dontCheckSelf && (await this._testLine(failed, code)) !== UNUSABLE) {
      log(`线路仍可用,code:${code} / url:${failed}`);
      return;
    }
    const others = lines.filter(({ domain }) => domain !== failed);
    const next = await this.fastestOf(others, code);
    // The group may have been switched while the lines were being tested.
    if (next && this.inUse.get(code) === before) this.setCurrentUseLineByCode(code, next);
    else log(`未切换线路,code:${code} / url:${failed}`);
  }
}
