/*
 * Follows print tasks from the call through the queue to paper, callback codes, task list and
 * reports, including what a later session does with tasks left over. Each test starts with a fresh
 * session, two configured printers and a frozen clock, and moves time with `pass`. Questions to
 * the user are captured instead of shown, and `answer` presses their buttons. Calling `start`
 * again within a test plays the next run of the app, which finds what earlier runs stored, while
 * the simulated printers keep their paper and state.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { Alert, type AlertOptions } from '../alert/Alert';
import { TaskState } from '../sdk/constants';
import { billOf, eventually, labelOf, paperOf, printers } from '../testing/printBench';
import { configOf, freezeTime, launch, listener, sessionOptions, testServer } from '../testing/serviceBench';
import type { PrintBleSvc } from './PrintBleSvc';
import type { CloudTaskState, PrintBleOptions } from './types';

const TICKET = { sceneId: '1' };
const LABEL = { sceneId: '2' };

let service: PrintBleSvc;
let questions: AlertOptions[];

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const states = () => service.printerTasks.map(({ billNo, state }) => `${billNo} ${state}`);
const numbered = (billNo: string) => billOf(billNo, `billNo="${billNo}"`);
/**
 * Takes the newest question off the list, so an empty list after a later start proves that nothing
 * was asked again. Button 0 declines and button 1 retries.
 */
const answer = (button: number) => questions.pop()?.buttons?.[button]?.onPress?.();

/** Tickets print on `plain` and labels on `locked`, both cached for their scenes. */
async function start(options?: PrintBleOptions, epid?: string) {
  // A test may call this while its clock is frozen, and the launch needs running timers.
  jest.useRealTimers();
  service = await launch(options, epid);
  service.printerList = [
    configOf(printers.plain),
    configOf(printers.locked, { id: 2, scene: 2, printerTypeId: 190 }),
  ];
  for (const [scene, printer, id] of [
    [1, printers.plain, 300],
    [2, printers.locked, 190],
  ] as const) {
    // The selected type is cached together with the scene's printer, so it must be set before the
    // call below.
    service.selectDefaultPrinterType({ id });
    await service.setBleDeviveIdByScene(scene, printer.name, printer.id);
  }
  freezeTime();
}

beforeEach(async () => {
  questions = [];
  // Replaced before `start`, because the launch itself may ask about failed bills.
  jest.spyOn(Alert, 'alert').mockImplementation((options) => void questions.push(Object(options)));
  await start();
});

test('prints the non-empty bills of a call and reports 0 once, after the last', async () => {
  const callback = listener();
  await service.printBills(
    [numbered('A'), '', billOf('B', 'billNo="B" globalId="own"'), numbered('C')],
    callback,
    {
      ...TICKET,
      globalIds: 'g1,g2',
    },
  );
  // Still silent at 300 ms, with the batch under way; by 600 ms the single outcome has come.
  await pass(300);
  expect(callback.codes()).toEqual([]);
  await pass(300);
  expect(callback.outcomes).toEqual([{ code: 0, message: 'Printed' }]);
  expect(paperOf(printers.plain)).toEqual([['A'], ['B'], ['C']]);
  // The list of ids is used up only by bills that need one: A takes g1, B keeps its own, C takes
  // g2. The empty string takes none.
  expect(service.printerTasks.map(({ globalId, sceneName }) => [globalId, sceneName])).toEqual(
    ['g1', 'own', 'g2'].map((id) => [id, 'Print receipt']),
  );
});

test('overlapping calls each hear of their own tasks, and an old failure does not silence a success', async () => {
  const [bills, labels, later] = [listener(), listener(), listener()];
  printers.plain.switchOff();
  await Promise.all([
    service.printBills([numbered('A'), numbered('B')], bills, TICKET),
    service.printCommand([labelOf('one'), labelOf('two')], labels, LABEL),
  ]);
  await pass(2000);
  printers.plain.switchOn();
  await service.printBills([numbered('C')], later, TICKET);
  await pass(100);

  // The call with two failed bills hears -9 twice, while two printed labels give a single 0. C
  // reports success although A and B are still listed as failed.
  expect([bills.codes(), labels.codes(), later.codes()]).toEqual([[-9, -9], [0], [0]]);
  expect(bills.outcomes[0]?.message).toContain("Can't connect");
  expect(paperOf(printers.locked)).toEqual([['one'], ['two']]);
  expect(states()).toEqual(['A fail', 'B fail', 'C success']);
});

test('a call without a printer reports -1, also when only one of its bills finds none', async () => {
  const [none, partly] = [listener(), listener()];
  await service.printCommand(labelOf('x'), none, { sceneId: '4' });

  // The event comes while the batch is being queued. Emptying the list then lets A find its
  // printer and leaves B without one, so A prints and the call still ends with -1.
  const stop = DeviceEventEmitter.addListener('reloadTaskInfoData', () => {
    service.printerList = [];
  });
  await service.printBills([numbered('A'), numbered('B')], partly, { ...TICKET, printerId: 1 });
  await pass(1000);
  stop.remove();
  expect([none.codes(), partly.codes(), paperOf(printers.plain)]).toEqual([[-1], [-1], [['A']]]);
});

// The stages wait 900 ms after a print, just short of the release, before queuing something new.
// The damaged bill cannot print, yet retrying it restarts the delay too: the printer is still
// connected after 900 ms and released by 1100 ms. A connectCount of 1 shows that one connection
// served all of it.
test("the printer is released after the model's delay, which each newly queued task cancels", async () => {
  await service.printBills([numbered('A'), '<broken'], undefined, TICKET);
  await pass(300 + 900);
  printers.plain.writeDelayMs = 500;
  await service.printBills([numbered('B')], undefined, TICKET);
  await pass(500 + 900);
  await service.retryPrintTask(service.failePrinterTasks[0] ?? {});
  await pass(900);
  expect(printers.plain).toMatchObject({ isConnected: true, connectCount: 1 });
  await pass(200);
  expect(printers.plain.isConnected).toBe(false);

  // Outside the one-to-many model there is no release, even after 10 s.
  await service.setBleOne2MoreModel(false);
  await service.printBills([numbered('C')], undefined, TICKET);
  await pass(10_000);
  expect(printers.plain.isConnected).toBe(true);
});

test('of several tries to print a statement, which has no bill number, only the last one is listed', async () => {
  const tries: string[] = [];
  for (const globalId of ['1', '2', '3']) {
    if (globalId === '3') printers.plain.switchOn();
    else printers.plain.switchOff();
    await service.printBills([billOf('Statement', `globalId="${globalId}"`)], undefined, TICKET);
    await pass(100);
    // A second listed entry would show up as 'fail,fail', so a single word proves that the new try
    // replaced the old one.
    tries.push(service.printerTasks.map(({ state }) => state).join());
  }
  expect(tries).toEqual(['fail', 'fail', 'success']);
});

test('a host that keeps no failed tasks gets an alert, and the rest of the batch is dropped and reported', async () => {
  await start({ keepFailedTaskOnPrintFail: false });
  const alert = jest.spyOn(alertHelper, 'alert');
  const callback = listener();
  printers.plain.connectDelayMs = 100;
  await service.printBills(['<broken', numbered('B')], callback, TICKET);
  await pass(1000);
  // B is not tried after the damaged bill, but the caller hears -9 for it as well. The alert
  // appears once for the batch.
  expect([callback.codes(), states(), paperOf(printers.plain)]).toEqual([[-9, -9], [], []]);
  expect(alert.mock.calls).toEqual([[expect.stringContaining('damaged')]]);
});

test('the device module hears of added, finished and failed tasks, and of a changed cloud summary', async () => {
  const updateTaskList = jest.fn();
  await start({ needQueue: true, KWRNDeviceModule: { updateTaskList } });
  for (const bill of [numbered('A'), '<broken']) {
    await service.printBills([bill], undefined, TICKET);
    await pass(100);
  }
  // The one failed local task and the 2 cloud tasks add up to the reported 3. The second call
  // brings the same count as text, which is no change and sends nothing.
  service.setCloudTaskSummary({ unfinishedCount: 2 });
  service.setCloudTaskSummary({ unfinishedCount: '2' });
  // A gives 0 when added and 3 when finished; the damaged bill gives 0 and then -1, with one task
  // left unfinished.
  expect(
    updateTaskList.mock.calls.map(
      ([{ showCode, unfinishedCount, syncOnly }]) => `${showCode} ${unfinishedCount} ${syncOnly}`,
    ),
  ).toEqual(['0 0 false', '3 0 false', '0 0 false', '-1 1 false', '-1 3 true']);
});

test('posts a print-log event when a task is added and when it has printed', async () => {
  jest.useRealTimers();
  await service.printBills([billOf('A', 'billNo="007" globalId="logged"')], undefined, TICKET);
  // Other posts reach the same server, so the bill's global id picks out its events. They are
  // sorted because their order of arrival is not part of the check.
  const events = () =>
    testServer().state.trackingPosts.filter((post) => post.data && JSON.stringify(post).includes('logged'));
  await eventually(() =>
    expect(
      events()
        .map(({ eventName }) => eventName)
        .sort(),
    ).toEqual(['add', 'success']),
  );
  expect(events().find(({ eventName }) => eventName === 'success')?.data).toMatchObject({
    user: { sn: '77' },
    printer: { name: 'CC3-0003', type: 300 },
    printData: { globalId: 'logged', billNo: '007' },
  });
  expect(JSON.stringify(events())).not.toContain('secret-session');
});

describe('bills that failed in an earlier run', () => {
  // Leaves one printed and one failed bill behind, so an offer of exactly one shows that printed
  // bills are not offered. The printer is switched on again so that a retry can succeed.
  beforeEach(async () => {
    await service.printBills([numbered('done')], undefined, TICKET);
    await pass(100);
    printers.plain.switchOff();
    await service.printBills([numbered('A')], undefined, TICKET);
    await pass(100);
    printers.plain.switchOn();
  });

  // The other account set sees neither the question nor the failed bill. Back in the first set the
  // retry prints A, and the third start finds nothing left to offer.
  test('are offered only in their own account set, and print once', async () => {
    await start({}, 'set-2');
    await service.printBills([numbered('other')], undefined, TICKET);
    await pass(100);
    expect([questions, states()]).toEqual([[], ['other success']]);

    await start();
    expect(questions[0]?.message).toContain('failed to print: 1');
    await answer(1);
    await pass(1000);
    await start();
    expect([questions, paperOf(printers.plain)]).toEqual([[], [['done'], ['other'], ['A']]]);
  });

  test('are not offered if a second try has printed', async () => {
    // Different content under the same bill number: the number is what links this print to the
    // failed one.
    await service.printBills([billOf('A again', 'billNo="A"')], undefined, TICKET);
    await pass(100);
    await start();
    expect([questions, states()]).toEqual([[], []]);
  });

  test('are not offered again after "Cancel"', async () => {
    await start();
    await answer(0);
    await start();
    expect([questions, states()]).toEqual([[], []]);
  });
});

test('a logout lets the running bill finish, and keeps the waiting one for that account set alone', async () => {
  printers.plain.writeDelayMs = 200;
  await service.printBills([numbered('A'), numbered('B')], undefined, TICKET);
  await pass(100);
  // A needs 200 ms to write and is halfway through here, while B is still queued. The next session
  // begins before A has ended, yet A reaches the paper, B does not, and the printer is released.
  service.endSession();
  await service.startSession(sessionOptions({}, 'set-2'));
  await pass(2000);
  expect([states(), paperOf(printers.plain), printers.plain.isConnected]).toEqual([[], [['A']], false]);

  // Back in the first account set, B is listed as failed rather than printed unasked.
  await start();
  expect(states()).toEqual(['B fail']);
});

describe('cloud package tasks', () => {
  let rows: CloudTaskState[];
  // Reads `rows` at the time of the call, so a test sets the server's next answer by assigning it
  // between polls.
  const queryPrintState = jest.fn(async (_: string[]) => ({ data: { rows } }));
  const doPrintData = jest.fn(async (_: Record<string, unknown>): Promise<{ error?: string }> => ({}));

  beforeEach(async () => {
    // Both mocks are shared by the tests of this group, so their recorded calls must be cleared
    // before each one.
    jest.clearAllMocks();
    await start({ queryPrintState, doPrintData });
    for (const pk of ['1', '2', '3']) {
      service.addPrinterTasks({
        taskId: `t${pk}`,
        pk,
        state: TaskState.add,
        sceneId: 4,
        connectTypeIds: '3',
        params: { shop: pk },
      });
    }
  });

  test('are polled until none is pending, and then leave the list', async () => {
    const progress: unknown[] = [];
    const subscription = DeviceEventEmitter.addListener('updatePrintProcess', (event) =>
      progress.push(event),
    );
    rows = [
      { taskId: 't1', status: 'success' },
      { taskId: 't2', status: 'waiting' },
    ];
    // The first answer reports t1 as printed, t2 as waiting and leaves out t3. A task missing from
    // the answer stays pending, so the second poll asks for t2 and t3.
    service.startQueryPrintTask();
    await pass(0);
    rows = ['t2', 't3'].map((taskId) => ({ taskId, status: 'success' }));
    await pass(20_000);
    subscription.remove();
    expect(queryPrintState.mock.calls).toEqual([[['t1', 't2', 't3']], [['t2', 't3']]]);
    // The closing undefined marks the end of the progress display.
    expect(progress).toEqual([{ current: 1, total: 3 }, { current: 3, total: 3 }, undefined]);
    expect([service.printerTasks, questions]).toEqual([[], []]);
  });

  test.each([
    [{}, 'add', 1],
    [{ error: 'refused' }, 'fail', 0],
  ])(
    'that failed are sent again as one batch; the response %j leaves them in "%s"',
    async (response, state, polls) => {
      rows = [];
      doPrintData.mockResolvedValueOnce(response);
      // t1 and t3 fail and t2 succeeds, which gives the counts 3, 1 and 2 in the question.
      service.updatePrintTaskSate(
        ['fail', 'success', 'fail'].map((status, index) => ({ taskId: `t${index + 1}`, status })),
      );
      expect(questions[0]?.message).toContain('Bills: 3, printed: 1, failed: 2');
      await answer(1);

      const taskId = expect.stringMatching(/^[0-9a-f-]{36}$/);
      const printTasks = ['1', '3'].map((billId) => ({ billId, taskId }));
      // One request carries both bills under new task ids, with the parameters of the last failed
      // task, hence shop '3'. If it is accepted the tasks wait again and are polled; if refused
      // they stay failed without a poll.
      expect(doPrintData.mock.calls).toEqual([[{ shop: '3', jsonparam: { async: '1', printTasks } }]]);
      expect(service.printerTasks).toMatchObject([{ state }, { state }]);
      expect(queryPrintState).toHaveBeenCalledTimes(polls);
    },
  );

  // The previous run left three tasks pending. The server reports two as printed, so t3 alone is
  // offered.
  test('that the server has finished since the last run are not offered', async () => {
    rows = ['t1', 't2'].map((taskId) => ({ taskId, status: 'success' }));
    await start({ queryPrintState });
    expect(questions[0]?.message).toContain('failed to print: 1');
  });
});
