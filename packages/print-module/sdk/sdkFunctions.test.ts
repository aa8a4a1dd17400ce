/*
 * Checks the small pure helpers of the print module with tables of inputs and expected results:
 * reading and assigning global ids, dropping empty values, splitting commands, decoding a status
 * byte and working out the task badge. The cases share no changing state, so their order doesn't
 * matter. The tables fix mainly the edges, such as broken markup, places outside a list, sizes
 * around a limit and counts that aren't plain numbers.
 */
import { type Command, PrinterCommandSvc } from './commands/PrinterCommandSvc';
import { printerStateCheck } from './commands/printerStateCheck';
import { TaskState } from './constants';
import {
  checkGlobalIdAlignment,
  parseGlobalIdFromContent,
  resolveGlobalId,
  splitGlobalIds,
} from './globalIds';
import { filterEmptyValue } from './printMd';
import {
  collectPendingCloudTaskIds,
  computePrintTaskBadge,
  resolveTaskNotifyFromBadge,
} from './printTaskBadge';

// The attribute name must match in full and in case, and its value must be quoted; the other kind
// of quote may occur inside. A leading XML declaration or a tag without its closing bracket gives
// an empty id.
test.each([
  [`<main billNo='7' globalId = "g1">`, 'g1'],
  [`text <main globalId='g"2'/>`, 'g"2'],
  ['<main myglobalId="g" globalid="g" globalId=g>', ''],
  ['<?xml version="1.0"?><main globalId="g">', ''],
  ['<main globalId="g"', ''],
])('the global id of %s is %j', (content, globalId) => {
  expect(parseGlobalIdFromContent(content)).toBe(globalId);
});

// An id in the content wins. Otherwise the list decides after blanks are trimmed and empty entries
// dropped, so place 1 of " a , , b" is "b". A place outside the list, even -1, takes the last id.
test.each([
  ['<main globalId="own">', 'a', 0, 'own', 'content'],
  ['<main>', '', 0, '', 'none'],
  ['<main>', ' a , , b', 1, 'b', 'index'],
  ['<main>', 'a,b', 5, 'b', 'lastIndex'],
  ['<main>', 'a,b', -1, 'b', 'lastIndex'],
])('%s with the ids %j at place %i gets %j from %s', (content, ids, index, globalId, source) => {
  const degraded = source !== 'content';
  expect(resolveGlobalId(content, splitGlobalIds(ids), index)).toEqual({ globalId, source, degraded });
});

test('warns only when there are global ids and their number differs from that of the bills', () => {
  const warnings = [0, 3, 2].map((count) => checkGlobalIdAlignment(count, 3));
  expect(warnings).toEqual([undefined, undefined, expect.stringContaining('content=3 globalIds=2')]);
});

test('0 and false are not empty values', () => {
  expect(filterEmptyValue({ a: '', b: 0, c: null, d: false, e: undefined })).toStrictEqual({
    b: 0,
    d: false,
  });
});

const { split, splitFirmwarmCommand, hexStrToBase64Arr } = PrinterCommandSvc;
/**
 * Base64 of one-byte characters, so `length` is the size after decoding.
 */
const data = (length: number) => btoa('x'.repeat(length));

// A firmware command of 19 bytes gives no pieces. From 20 bytes on, the first 20 form their own
// piece: 300 becomes 20 + 128 + 128 + 24. A piece size of -1 leaves the bytes whole.
test.each<[Command[], number[]]>([
  [split(data(300)), [120, 120, 60]],
  [split(data(120)), [120]],
  [split(''), []],
  [splitFirmwarmCommand(data(19)), []],
  [splitFirmwarmCommand(data(20), 128, true), [20]],
  [splitFirmwarmCommand(data(300), 128, true), [20, 128, 128, 24]],
  [hexStrToBase64Arr('010203', -1), [3]],
  [hexStrToBase64Arr('010203', 2), [2, 1]],
])('splitting case %# gives the expected piece sizes', (pieces, sizes) => {
  expect(pieces.map((piece) => atob(piece).length)).toEqual(sizes);
});

// Two set bits give two messages but a single state: 0C is binary 1100. Bit 10 has no message, and
// text that isn't hexadecimal counts as no error.
test.each([
  ['0C', 4, '打印机 有不可恢复错误\n打印头过热\n'],
  ['03', 2, '打印机 开盖\n缺纸\n'],
  ['10', 0, ''],
  ['zz', 0, ''],
])('the status byte %s is state %i', (hex, state, val) => {
  expect(printerStateCheck(hex)).toEqual({ state, val });
});

const everyState = Object.values(TaskState).map((state) => ({ state }));

// A count of 120 is capped, "5.7" is cut to 5 and -2 counts as 0. A task without a state adds to
// the cloud's one failure, which makes 2.
test.each([
  [everyState, undefined, '3', '-1', true],
  [[], { unfinishedCount: 120 }, '99+', '0', true],
  [[], { unfinishedCount: '5.7', failCount: -2 }, '5', '0', true],
  [[{}], { failCount: 1 }, '2', '-1', true],
  [[], { recentDoneCount: 2 }, '', '3', true],
  [undefined, {}, '', '3', false],
])('tasks %j with the cloud summary %j give the badge %j', (tasks, cloud, badgeText, showCode, task) => {
  const badge = computePrintTaskBadge(tasks, cloud);
  expect({ ...badge, ...resolveTaskNotifyFromBadge(badge) }).toMatchObject({ badgeText, showCode, task });
});

test('only unfinished cloud tasks with an id are pending', () => {
  const tasks = [
    { taskId: 'a', connectTypeIds: [1, 3] },
    { taskId: '', connectTypeIds: 3 },
    { taskId: 'b', connectTypeIds: 1 },
    { taskId: 'c', connectTypeIds: '3', state: TaskState.fail },
  ];
  expect(collectPendingCloudTaskIds(tasks)).toEqual(['a']);
});
