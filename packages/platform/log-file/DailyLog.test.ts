/*
 * Runs `DailyLog` on parts held in memory, with a fake clock that decides the date of each line.
 * The first tests go past the limits on days and parts and check what remains. The upload tests
 * replace the global `fetch` and check the request and the errors. Stores are queued, so their
 * effect shows only after `list` or `upload` has been awaited.
 */
import { DailyLog, type LogParts } from './DailyLog';

class MemoryParts implements LogParts {
  readonly texts = new Map<string, string>();
  names = async () => [...this.texts.keys()];
  read = async (name: string) => this.texts.get(name) ?? '';
  append = async (name: string, text: string) => {
    this.texts.set(name, (this.texts.get(name) ?? '') + text);
  };
  remove = async (name: string) => {
    this.texts.delete(name);
  };
}

/**
 * The final newline has to go first, or the split would end with an empty string that `JSON.parse`
 * rejects.
 */
const texts = (log: string) =>
  log
    .trimEnd()
    .split('\n')
    .map((line) => JSON.parse(line).text);

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 0, 1, 12) }));
afterEach(() => jest.useRealTimers());

it('keeps the last seven days that have a log', async () => {
  const log = new DailyLog(new MemoryParts());
  for (let day = 1; day <= 9; day += 1) {
    // Nothing in the loop awaits, so the stores run when the clock already shows day 9. The date
    // taken in `write` still files each line correctly.
    jest.setSystemTime(new Date(2026, 0, day, 12));
    log.write(1, `day ${day}`);
    log.flush();
  }
  const dates = Object.keys(await log.list());
  // Nine days less the seven kept drops the 1st and the 2nd.
  expect(dates[0]).toBe('2026-01-03');
  expect(dates).toHaveLength(7);
});

it("drops a day's oldest lines when its log is full, also across restarts", async () => {
  const parts = new MemoryParts();
  // Longer than a whole part may be (262,144), so each line gets a part of its own.
  const line = 'x'.repeat(300_000);
  for (let start = 0; start < 3; start += 1) {
    const log = new DailyLog(parts);
    for (let count = 0; count < 20; count += 1) {
      log.write(1, `${start}.${count} ${line}`);
      log.flush();
    }
    // Waits for the queued stores, so that the next log finds all the parts of this one.
    await log.list();
  }
  const kept = texts([...parts.texts.values()].join('')).map((text) => text.split(' ')[0]);
  // Three starts of 20 lines make 60 parts. The 40 kept are those of the last two starts.
  expect(kept).toHaveLength(40);
  expect([kept[0], kept.at(-1)]).toEqual(['1.0', '2.19']);
});

describe('upload', () => {
  const post = jest.fn();
  const realFetch = globalThis.fetch;
  beforeEach(() => {
    globalThis.fetch = post.mockReset();
  });
  afterAll(() => {
    globalThis.fetch = realFetch;
  });

  async function uploadAfterWriting() {
    const log = new DailyLog(new MemoryParts());
    log.setUp({ product: 'shop', uploadUrl: 'http://log/' });
    log.setParameters({ product: 'shop', uploadUrl: 'http://log/', userId: '138' });
    // JSON escapes the line break, so this stays one line of the log and is read back as one text.
    log.write(3, 'first\nsecond');
    await log.upload('2026-01-01', 0);
  }

  it('includes the most recent entries and the parameters', async () => {
    post.mockResolvedValue(new Response('{"code":0}'));
    await uploadAfterWriting();
    const [url, { body }] = post.mock.calls[0];
    const { log, ...about } = JSON.parse(body);
    expect(url).toBe('http://log/');
    expect(about).toEqual({ product: 'shop', userId: '138', date: '2026-01-01', type: 0 });
    expect(texts(log)).toEqual(['first\nsecond']);
  });

  it.each([
    ['a refusal with its message', () => Promise.resolve(new Response('{"code":-1,"msg":"full"}')), 'full'],
    ['a broken answer', () => Promise.resolve(new Response('<html>', { status: 502 })), ''],
    ['no connection', () => Promise.reject(new TypeError('Failed to fetch')), ''],
  ])('reports %s', async (_, answer, message) => {
    post.mockImplementation(answer);
    await expect(uploadAfterWriting()).rejects.toEqual(new Error(message));
  });
});
