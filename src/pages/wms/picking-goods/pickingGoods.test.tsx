/*
 * Runs both picking pages against a local server and checks what the user sees as well as what the
 * server's book records. Each test opens a sample task through `openLocationTask` or
 * `openRowTask`, then counts pieces by simulated scans or presses. The helpers hand back the
 * service and live access to the bills, so a test can make calls fail, hold them, or change data
 * behind the page's back. Scans come after a wait for some text or label of the page, so that it
 * has loaded.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingBillFlag } from '@client/contract/warehouse';
import { soundPlayer } from '@client/platform/sound/simulator';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, killAndRelaunch, renderPage } from '@/app/testing/renderPage';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import type { SkuIds } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { confirmLines } from '../../../../local-server/book/picking/pickGoods';
import { locationStockOf } from '../../../../local-server/book/stock';
import { skus } from '../../../../local-server/seed/goods';
import { pickingWaves } from '../../../../local-server/seed/pickingWaves';
import { samplePickingTask } from '../../../../local-server/seed/samplePickingTask';
import type { TestService } from '../../../../local-server/testing';

const { t } = i18n;
type RenderOptions = Parameters<typeof renderPage>[2];
/**
 * The login that `openLocationTask` uses unless a test names another.
 */
const KEEPER = '13800000011';
/**
 * Used with account set 7008, where a completed line is confirmed by itself.
 */
const SEPARATE_DELIVERY = '13800000018';

/**
 * Gathers what the tests need from the server's side of one sample task.
 */
function openedTask(service: TestService, epid: string, kind: 'location' | 'rows') {
  const set = service.state.accountSet(epid);
  const book = bookOf(set);
  const task = samplePickingTask(set, kind);
  const codeOf = ({ styleId, colorId, sizeId }: SkuIds) =>
    set
      .table(skus)
      .all()
      .find((sku) => sku.styleid === styleId && sku.colorid === colorId && sku.sizeid === sizeId)!.barcode;
  // `bills` is a function so that every call reads the book afresh and sees what the page has
  // changed since.
  return { set, task, book, bills: () => task.billIds.map((id) => book.get(id)), codeOf };
}

/**
 * The async `act` lets the updates of one scan settle before the next is sent.
 */
const scan = (code: string) => act(async () => tellScan(code));
const withScanner = () => container.resolve(UserStore).setValueByCode('pda_mode', 1);

async function openLocationTask(login = KEEPER, options: RenderOptions = {}) {
  // Assigned in `beforeOpen`, which has to run before `renderPage` resolves; the `!` relies on
  // that.
  let opened!: ReturnType<typeof openedTask>;
  // The wave id isn't known until the server has started, so `beforeOpen` fills it into this same
  // object. Passing a copy to `renderPage` would open the page with an empty id.
  const params = { waveId: '', isAutoStartPicking: true };
  const service = await renderPage('VAVUzo_PickingGoodsDetail', params, {
    ...options,
    login,
    beforeOpen(started) {
      withScanner();
      opened = openedTask(started, '7001', 'location');
      params.waveId = opened.task.waveId;
    },
  });
  return { service, ...opened };
}

// The row at A-01 takes three pieces and the one at B-01 takes two, both of the same goods. One
// barcode therefore serves for all scans.
test('a task is picked by scans from one location to the next, and its goods leave the shelves', async () => {
  const { service, book, bills, codeOf } = await openLocationTask();
  const { styleId, colorId, sizeId } = bills()[0]!.lines[0]!;
  const code = codeOf({ styleId, colorId, sizeId });
  // Adds up the goods over all their locations, as the task takes them from two. It is a function
  // because the stock is compared before and after.
  const stock = () =>
    locationStockOf(book, { shopId: '3', styleId, colorId, sizeId }).reduce(
      (sum, { num }) => sum + Number(num),
      0,
    );
  const before = stock();
  await screen.findByText(t('_picking.pickAll'));
  for (let count = 0; count < 3; count += 1) await scan(code);
  await screen.findByText('B-01');
  // Shows that the page has moved on and doesn't just list both locations.
  expect(screen.queryByText('A-01')).toBeNull();

  await scan(code);
  // Has to be set before the second scan at B-01, because that scan completes the row and sends
  // the confirmation.
  service.fail(pickingTaskOps.confirmRows, 'disconnect', 3);
  await scan(code);
  await pressText(t('confirm'));
  // Nothing was recorded, so the row is open and keeps its count.
  const [confirmButton] = await screen.findAllByLabelText(t('_picking.confirmRow'));
  // The server still has the second bill in picking, so the failed call left no trace there.
  expect(bills()[1]!.marks.picking).toBe(PickingBillFlag.Picking);
  fireEvent.press(confirmButton!);
  await pressText(t('deliverGoods'));
  // Three pieces from A-01 and two from B-01 make the 5.
  await waitFor(() => expect(stock()).toBe(before - 5));
  await waitFor(() => expect(currentRoute().name).not.toBe('VAVUzo_PickingGoodsDetail'));
});

// Two of three pieces are counted when the question opens. The third scan is refused, and the same
// scan after cancelling completes the row and leads to B-01.
test('the last piece of a row is refused while the page asks about the row', async () => {
  const { bills, codeOf } = await openLocationTask();
  const code = codeOf(bills()[0]!.lines[0]!);
  await screen.findByText(t('_picking.pickAll'));
  for (const _ of [1, 2]) await scan(code);
  fireEvent.press((await screen.findAllByLabelText(t('_picking.confirmRow')))[0]!);
  await screen.findByText(/2 of 3 picked/);
  await scan(code);
  // Hidden elements are included because the question is still open over the page when this
  // message appears.
  await screen.findByText(t('scanCovered'), { includeHiddenElements: true });
  await pressText(t('cancel'));
  await scan(code);
  await screen.findByText('B-01');
});

test('the label of a picking list whose goods are not shown is refused with the reason', async () => {
  const { task, set } = await openLocationTask();
  await screen.findByText('A-01');
  const other = samplePickingTask(set, 'rows').billIds[0]!;
  // The first label belongs to another task. The second belongs to this one, but its goods lie at
  // B-01 while the page shows A-01.
  for (const [id, text] of [
    [other, t('noPickingGoodsForCode')],
    [task.billIds[1]!, t('_picking.atOtherLocation', { names: 'B-01' })],
  ]) {
    // Emptied for each label, so that the check below sees just the sound of this scan.
    soundPlayer.played = [];
    await scan(`JHD:${id}`);
    await screen.findByText(text!);
    expect(soundPlayer.played).toEqual(['add_mat_failure.mp3']);
  }
});

test('a colleague of the picker sees the task, but cannot count', async () => {
  const { bills, codeOf } = await openLocationTask('13800000014');
  await screen.findByText('A-01');
  await scan(codeOf(bills()[0]!.lines[0]!));
  await screen.findByText(/周大海 is picking/);
  // Checked after the refusal has appeared; on a page still loading, the missing button would
  // prove nothing.
  expect(screen.queryByText(t('_picking.pickAll'))).toBeNull();
  expect(screen.queryByLabelText(t('_picking.confirmRow'))).toBeNull();
});

test('"All picked" names the locations and a row of which less was counted, and only users with the right deliver afterwards', async () => {
  const { bills } = await openLocationTask(KEEPER, {
    withoutRights: [permissionMap.warehouse.sending.send.id],
  });
  await screen.findByText(t('_picking.pickAll'));
  // Counts one piece on the first row, which makes it the "1 of 3" in the question.
  fireEvent.press(screen.getAllByTestId(/^pick_.*_plus$/)[0]!);
  await pressText(t('_picking.pickAll'));
  // The `s` flag lets the dot cross the line break between the named rows and the question.
  await screen.findByText(/: 1 of 3 picked.*A-01, B-01/s);
  await pressText(t('confirm'));
  await screen.findByText(t('_picking.toDeliver'));
  expect(bills().map(({ marks }) => marks.picking)).toEqual(bills().map(() => PickingBillFlag.Picked));
  expect(screen.queryByText(t('deliverGoods'))).toBeNull();
});

/**
 * The counterpart for the page that lists rows without going by location. It needs the bill ids
 * besides the wave id, joined by commas.
 */
async function openRowTask(login?: string, epid = '7001', options: RenderOptions = {}) {
  let opened!: ReturnType<typeof openedTask>;
  const params = { waveId: '', pickingbillIds: '', autoStartPicking: true };
  const service = await renderPage('VAVUzo_PickingNoLoc', params, {
    ...options,
    login,
    beforeOpen(started) {
      withScanner();
      opened = openedTask(started, epid, 'rows');
      Object.assign(params, { waveId: opened.task.waveId, pickingbillIds: opened.task.billIds.join() });
    },
  });
  return { service, ...opened };
}

test('a picking that ends with nothing counted reserves nothing', async () => {
  const { bills } = await openRowTask(undefined, '7001', {
    // Set before the launch, so the parameter is in place when the app starts.
    beforeLaunch: ({ state }) => void state.accountSet('7001').params.set('wms_reserve_picked_bill', '2'),
  });
  await pressText(t('finishPicking'));
  await pressText(t('confirm'));
  await screen.findByText(t('_picking.nothingPicked'));
  expect(screen.queryByText(t('goodsReserved'))).toBeNull();
  // Accepts a mark that was never set as well as one that is false.
  expect(bills()[0]!.marks.isReserved).toBeFalsy();
});

// Four pieces are counted and the new bill holds two, so the first bill planned six.
test('what a finished bill left becomes a new picking bill', async () => {
  const { book, bills, codeOf } = await openRowTask();
  const [first] = bills();
  await screen.findByLabelText(t('_picking.pickAll'));
  for (let count = 0; count < 4; count += 1) await scan(codeOf(first!.lines[0]!));
  await pressText(t('finishPicking'));
  await pressText(t('confirm'));
  await pressText(t('_picking.pickRest'));
  await screen.findByText(new RegExp(t('newPickingListCreated')));
  const rest = book.bills().find(({ marks }) => marks.restOf === first!.id)!;
  expect(rest.totalNum).toBe('2');
});

// The scan raises the count from 1 to 2 behind the open dialog. Confirming the untouched dialog
// must not write the old 1 back.
test('a piece that is scanned while the quantity of its line is open stays counted', async () => {
  const { bills, codeOf } = await openRowTask();
  await screen.findByLabelText(t('_picking.pickAll'));
  const code = codeOf(bills()[0]!.lines[0]!);
  await scan(code);
  fireEvent.press(await screen.findByText('1'));
  await screen.findByText(t('pickedQuantity'));
  await scan(code);
  await pressText(t('confirm'));
  await screen.findByText('2');
});

test('a piece that is scanned while the picking is being finished is refused', async () => {
  const { service, bills, codeOf } = await openRowTask();
  await screen.findByLabelText(t('_picking.pickAll'));
  const code = codeOf(bills()[0]!.lines[0]!);
  await scan(code);
  // Keeps the finishing call unanswered until `release` is called, which gives the scan a moment
  // to fall into.
  const release = service.hold(pickingTaskOps.finish);
  await pressText(t('finishPicking'));
  await pressText(t('confirm'));
  // Without this wait the scan could arrive before finishing has begun and be counted as usual.
  await waitFor(() => expect(service.callsOf(pickingTaskOps.finish)).toHaveLength(1));
  await scan(code);
  await screen.findByText(t('scanTooEarly'), { includeHiddenElements: true });
  // Lets the call complete, and the page then offers to pick the rest.
  release();
  await screen.findByText(t('_picking.pickRest'));
});

test('finishing names the lines that are not complete, where lines are confirmed one by one', async () => {
  const { bills, codeOf } = await openRowTask(SEPARATE_DELIVERY, '7008');
  const [first, second] = bills()[0]!.lines;
  await screen.findByLabelText(t('_picking.pickAll'));
  await scan(codeOf(first!));
  await scan(codeOf(first!));
  // Waits until the server has the first line as confirmed, which happens here without a press on
  // any button.
  await waitFor(() => expect(bills()[0]!.lines[0]!.extra['isConfirmed']).toBe(true));
  expect(second).toBeDefined();
  await pressText(t('finishPicking'));
  // The second line was never scanned, so it is the one named with 0 of 2.
  await screen.findByText(/0 of 2 picked/);
});

type Opened = Awaited<ReturnType<typeof openLocationTask>>;

/** Records the first line as another device of the picker does. */
function confirmFirst({ book, bills }: Opened, num: string) {
  // Writes straight to the book and bypasses the page, which therefore can't know of it until it
  // loads again.
  const [bill] = bills();
  confirmLines(book, [bill!], [{ lineId: bill!.lines[0]!.id, num }], { operatorId: '106' });
}

/**
 * One case of the table below: what happens while the app is closed, and what the page must show
 * afterwards.
 */
interface Ended {
  kind?: 'location' | 'rows';
  /** Done while the app is closed, after two pieces were counted. */
  meanwhile?(opened: Opened): unknown;
  /** Who uses the device next. */
  login?: string;
  /**
   * The count expected after the relaunch, where two pieces had been counted before.
   */
  picked: number;
  /**
   * The notice that the count has changed. Without it, the test expects no such notice.
   */
  message?: RegExp;
}

test.each<[string, Ended]>([
  ['a task keeps them', { picked: 2 }],
  ['a bill keeps them', { kind: 'rows', picked: 2 }],
  ['just these were recorded', { meanwhile: (opened) => confirmFirst(opened, '2'), picked: 2 }],
  [
    'another device has recorded three',
    { meanwhile: (opened) => confirmFirst(opened, '3'), picked: 3, message: /changed since.*: 2 → 3/s },
  ],
  [
    'a colleague is the picker now',
    {
      // Gives the wave to another member of staff, so the two counted pieces no longer apply and
      // the count goes from 2 to 0.
      meanwhile: ({ set, task }) => set.table(pickingWaves).change(task.waveId, { assignStaffId: '110' }),
      picked: 0,
      message: /changed since.*: 2 → 0/s,
    },
  ],
  ['a colleague uses the device', { login: '13800000014', picked: 0 }],
])('counted pieces after the system has ended the app: %s', async (_, ended) => {
  const { kind = 'location', meanwhile, login = KEEPER, picked, message } = ended;
  const opened = await (kind === 'location' ? openLocationTask() : openRowTask());
  const { task, bills, codeOf } = opened;
  // This label is found on both pages, so one wait serves either kind.
  await screen.findByLabelText(t('_scan.title'));
  for (const _ of [1, 2]) await scan(codeOf(bills()[0]!.lines[0]!));
  await screen.findAllByText('Picked: 2');
  // The app goes to the background before it is killed, and the counts have to survive from there.
  changeAppState('background');

  // Comes after the app has left the foreground, so the change is met on the next opening.
  meanwhile?.(opened);
  // The rows case was opened without a login, so it is relaunched without one too.
  await killAndRelaunch(kind === 'location' ? login : undefined);
  await act(async () =>
    kind === 'location'
      ? master_navigate('VAVUzo_PickingGoodsDetail', { waveId: task.waveId })
      : master_navigate('VAVUzo_PickingNoLoc', { waveId: task.waveId, pickingbillIds: task.billIds.join() }),
  );
  if (message) {
    await screen.findByText(message);
    await pressText(t('confirm'));
  }
  // Read after the notice is confirmed, so it checks the count the page goes on with.
  await screen.findAllByText(`Picked: ${picked}`);
  // Covers both kinds of case: a confirmed notice is gone, and where none was expected none has
  // appeared.
  expect(screen.queryByText(/changed since/)).toBeNull();
});
