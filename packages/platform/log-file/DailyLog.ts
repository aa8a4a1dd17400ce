/*
 * Collects log lines in memory and writes them in batches to named parts. `write` files a line
 * under its local date and starts a timer, `flush` queues what has collected, and `store` appends
 * it, opening a new part when needed. Stores and listings take turns through `inTurn`, so a
 * listing waits for the lines written before it. `upload` builds on such a listing and needs a
 * configuration with an `uploadUrl` first.
 */
import type { LogFile, LogFileConfig } from './types';

const FLUSH_DELAY = 1000;
const KEPT_DAYS = 7;
const PART_LENGTH = 256 * 1024;
const PARTS_PER_DAY = 40;

/** Storage for log parts, as strings by name. */
export interface LogParts {
  names(): Promise<string[]>;
  read(name: string): Promise<string>;
  append(name: string, text: string): Promise<void>;
  remove(name: string): Promise<void>;
}

function toDate(now: Date): string {
  const two = (value: number) => String(value).padStart(2, '0');
  return `${now.getFullYear()}-${two(now.getMonth() + 1)}-${two(now.getDate())}`;
}

/**
 * Part names are a date and a number, such as "2026-01-05.000003".
 */
const dateOf = (part: string) => part.slice(0, 10);

/**
 * Stores each day's log in parts of limited size, so that a busy day loses its oldest lines instead of
 * filling the device. Each line is a JSON object with time, category and text.
 */
export class DailyLog implements LogFile {
  private config: LogFileConfig = { product: '', uploadUrl: '' };
  private readonly waiting = new Map<string, string[]>();
  private timer?: ReturnType<typeof setTimeout>;
  private last: Promise<unknown> = Promise.resolve();
  /**
   * The empty date makes the first store after a start open a new part, since the length of an
   * existing one is not known.
   */
  private part = { date: '', name: '', length: 0 };

  constructor(private readonly parts: LogParts) {}

  setUp(config: LogFileConfig): void {
    this.config = config;
  }

  setParameters(config: LogFileConfig): void {
    this.config = config;
  }

  write(category: number, text: string): void {
    const now = new Date();
    const date = toDate(now);
    const lines = this.waiting.get(date) ?? [];
    lines.push(`${JSON.stringify({ time: now.toISOString(), category, text })}\n`);
    this.waiting.set(date, lines);
    // A running timer is kept, so steady logging cannot postpone the flush.
    this.timer ??= setTimeout(() => this.flush(), FLUSH_DELAY);
  }

  flush(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
    const written = [...this.waiting];
    this.waiting.clear();
    // Write errors are ignored: logging must never cause a failure.
    for (const [date, lines] of written) this.inTurn(() => this.store(date, lines.join(''))).catch(() => {});
  }

  list(): Promise<Record<string, string[]>> {
    this.flush();
    return this.inTurn(async () => {
      const days: Record<string, string[]> = {};
      // Numbers are padded with zeros, so sorting by name puts each day's parts in the order they
      // were started.
      for (const name of (await this.parts.names()).sort()) {
        const date = dateOf(name);
        days[date] = [...(days[date] ?? []), name];
      }
      return days;
    });
  }

  async upload(date: string, type: number): Promise<void> {
    const names = (await this.list())[date];
    const { uploadUrl, ...about } = this.config;
    if (!names || !uploadUrl) throw new Error('');
    const texts = await Promise.all(names.map((name) => this.parts.read(name)));
    const response = await fetch(uploadUrl, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ ...about, date, type, log: texts.join('') }),
    }).catch((cause) => {
      throw new Error('', { cause });
    });
    const answer: { code?: number; msg?: string } = await response.json().catch(() => ({}));
    // An answer that is not JSON counts as code 0, which leaves the decision to the HTTP status. A
    // negative code fails even with status 200.
    if (!response.ok || (answer.code ?? 0) < 0) throw new Error(answer.msg ?? '');
  }

  private async store(date: string, text: string): Promise<void> {
    // Checked before appending, so a batch is never split and a part may exceed the limit by its
    // last batch.
    if (this.part.date !== date || this.part.length > PART_LENGTH) await this.startPart(date);
    this.part.length += text.length;
    await this.parts.append(this.part.name, text);
  }

  private async startPart(date: string): Promise<void> {
    const names = (await this.parts.names()).sort();
    const today = names.filter((name) => dateOf(name) === date);
    // The new date counts towards the seven: with 1 to 7 January stored, starting the 8th drops
    // the 1st.
    const keptDates = [...new Set([...names.map(dateOf), date])].sort().slice(-KEPT_DAYS);
    const dropped = names.filter((name) => !keptDates.includes(dateOf(name)));
    // Makes room for the part about to start: 40 existing parts give 40 + 1 - 40 = 1 to drop, the
    // oldest.
    dropped.push(...today.slice(0, Math.max(0, today.length + 1 - PARTS_PER_DAY)));
    await Promise.all(dropped.map((name) => this.parts.remove(name)));
    // Continues from the newest name, not from the count, because dropped parts leave the count
    // behind: after "2026-01-05.000041" comes 42.
    const number = Number(today.at(-1)?.slice(date.length + 1) ?? 0) + 1;
    this.part = { date, name: `${date}.${String(number).padStart(6, '0')}`, length: 0 };
  }

  private inTurn<T>(work: () => Promise<T>): Promise<T> {
    // Passing `work` for both outcomes keeps the queue going after a failure, while the caller
    // still receives its own error.
    const done = this.last.then(work, work);
    this.last = done;
    return done;
  }
}
