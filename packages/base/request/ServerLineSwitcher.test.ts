import { TestService } from '../../../local-server/testing';
import { KWError, NetErrorType } from './KWError';
import { type LineGroup, ServerLineSwitcher } from './ServerLineSwitcher';

let service: TestService;
let first: string;
let second: string;
const changes = { onLineChange: jest.fn(), onSuccess: jest.fn(), log: jest.fn() };

beforeAll(async () => {
  service = await TestService.start();
  [first, second] = ['vek1', 'vek2'].map((line) => `${service.origin}/${line}`) as [string, string];
});
afterAll(() => service.stop());
beforeEach(() => {
  service.reset();
  jest.clearAllMocks();
});

function switcherOf(condition: LineGroup['condition']) {
  const switcher = new ServerLineSwitcher([{ code: 'base', name: '', lines: [], condition }], changes);
  switcher.setLinesByCode([{ domain: first }, { domain: second }], 'base');
  return switcher;
}

const failed = new KWError({ type: NetErrorType.TimeOut });
const refused = new KWError({ type: NetErrorType.BusinessError });
const offline = new KWError({ type: NetErrorType.NotInternet });
const elsewhere = new KWError({
  type: NetErrorType.TimeOut,
  config: { url: 'http://other/api.do', method: 'POST' },
});

it.each([
  ['two failures within five requests', [failed, undefined, refused, undefined, failed], 1],
  ['two failures further apart', [failed, undefined, undefined, undefined, undefined, failed], 0],
  ['refusals', [refused, refused, refused], 0],
  ['a device without a network', [offline, offline, offline], 0],
  ['failures of another server', [elsewhere, elsewhere], 0],
])('decides whether to switch line after %s', async (_, outcomes, moves) => {
  const switcher = switcherOf({ total: 5, fail: 2, dontCheckSelf: true });
  for (const error of outcomes) await switcher.dealRequestResult({ url: first, error });
  expect(changes.onLineChange.mock.calls).toEqual(Array(moves).fill(['base', second]));
});

it('retests the failing line if the group allows it', async () => {
  const switcher = switcherOf({ total: 2, fail: 1 });
  await switcher.dealRequestResult({ url: first, error: failed });
  expect(changes.onLineChange).not.toHaveBeenCalled();
  service.switchOff('vek1');
  await switcher.dealRequestResult({ url: first, error: failed });
  expect(changes.onSuccess).toHaveBeenCalledWith('base', second, undefined);
  service.switchOn('vek1');
  service.switchOff('vek2');
  await switcher.dealRequestResult({ url: second, error: failed });
  expect(changes.onSuccess).toHaveBeenLastCalledWith('base', first, second);
});

it('searches for a line again after a failed switch', async () => {
  const switcher = switcherOf({ total: 1, fail: 1, dontCheckSelf: true });
  changes.onLineChange.mockImplementationOnce(() => {
    throw new Error('no session');
  });
  await expect(switcher.dealRequestResult({ url: first, error: failed })).rejects.toThrow('no session');
  await switcher.dealRequestResult({ url: second, error: failed });
  expect(changes.onLineChange).toHaveBeenLastCalledWith('base', first);
});

it('keeps the current line when no line responds', async () => {
  service.switchOff('vek1');
  service.switchOff('vek2');
  const switcher = switcherOf({ total: 1, fail: 1, dontCheckSelf: true });
  await switcher.dealRequestResult({ url: first, error: failed });
  expect(changes.onLineChange).not.toHaveBeenCalled();
  expect(await switcher.getFastestLine('base')).toBeUndefined();
});

it("measures a line's latency, and returns -1 for a dead one", async () => {
  service.switchOff('vek2');
  const switcher = switcherOf({ total: 5, fail: 2 });
  expect(await switcher.testLineSpeed(first, 'base')).toBeGreaterThanOrEqual(0);
  expect(await switcher.testLineSpeed(second, 'base')).toBe(-1);
  expect(await switcher.getFastestLine('base')).toBe(first);
});
