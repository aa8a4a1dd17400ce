import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingBillFlag } from '@client/contract/warehouse';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { UserStore } from '@/core/session/UserStore';
import type { Bill, SkuIds } from '../../../../local-server/book/Bill';
import { bookOf } from '../../../../local-server/book/bookOf';
import { locationStockOf } from '../../../../local-server/book/stock';
import { skus } from '../../../../local-server/seed/goods';
import { pickingWaves } from '../../../../local-server/seed/pickingWaves';
import type { TestService } from '../../../../local-server/testing';

const { t } = i18n;
const KEEPER = '13800000011';
const SEPARATE_DELIVERY = '13800000018';

/** The sample task of a user that waits to be picked: by location for the keeper, otherwise by rows. */
function sampleTask(service: TestService, epid: string, pickerId: string, planned: number) {
  const set = service.state.accountSet(epid);
  const book = bookOf(set);
  const billsOf = (ids: string[]) => ids.map((id) => book.get(id));
  const total = (bills: Bill[]) => bills.reduce((sum, { totalNum }) => sum + Number(totalNum), 0);
  const task = set
    .table(pickingWaves)
    .all()
    .find(({ billIds, assignStaffId }) => assignStaffId === pickerId && total(billsOf(billIds)) === planned)!;
  const codeOf = ({ styleId, colorId, sizeId }: SkuIds) =>
    set
      .table(skus)
      .all()
      .find((sku) => sku.styleid === styleId && sku.colorid === colorId && sku.sizeid === sizeId)!.barcode;
  return { task, set, book, bills: () => billsOf(task.billIds), codeOf };
}

const scan = (code: string) => act(async () => tellScan(code));
const withScanner = () => container.resolve(UserStore).setValueByCode('pda_mode', 1);

async function openLocationTask(login = KEEPER) {
  const service = await renderPage(
    'VAVUzo_PickingGoodsDetail',
    { waveId: '10', isAutoStartPicking: true },
    { login, beforeOpen: withScanner },
  );
  return { service, ...sampleTask(service, '7001', '106', 5) };
}

test('a task is picked by scans from one location to the next, and its goods leave the shelves', async () => {
  const { service, task, book, bills, codeOf } = await openLocationTask();
  expect(task.id).toBe('10');
  const { styleId, colorId, sizeId } = bills()[0]!.lines[0]!;
  const code = codeOf({ styleId, colorId, sizeId });
  const stock = () =>
    locationStockOf(book, { shopId: '3', styleId, colorId, sizeId }).reduce(
      (sum, { num }) => sum + Number(num),
      0,
    );
  const before = stock();
  await screen.findByText(t('_picking.pickAll'));
  for (let count = 0; count < 3; count += 1) await scan(code);
  await screen.findByText('B-01');
  expect(screen.queryByText('A-01')).toBeNull();

  await scan(code);
  service.fail(pickingTaskOps.confirmRows, 'disconnect', 3);
  await scan(code);
  await pressText(t('confirm'));
  // Nothing was recorded, so the row is open and keeps its count.
  const [confirmButton] = await screen.findAllByLabelText(t('_picking.confirmRow'));
  expect(bills()[1]!.marks.picking).toBe(PickingBillFlag.Picking);
  fireEvent.press(confirmButton!);
  await pressText(t('bSsZ5w'));
  await waitFor(() => expect(stock()).toBe(before - 5));
  await waitFor(() => expect(currentRoute().name).not.toBe('VAVUzo_PickingGoodsDetail'));
});

test('a colleague of the picker sees the task, but cannot count', async () => {
  const { bills, codeOf } = await openLocationTask('13800000014');
  await screen.findByText('A-01');
  await scan(codeOf(bills()[0]!.lines[0]!));
  await screen.findByText(/周大海 is picking/);
  expect(screen.queryByText(t('_picking.pickAll'))).toBeNull();
  expect(screen.queryByLabelText(t('_picking.confirmRow'))).toBeNull();
});

async function openRowTask(login?: string, epid = '7001') {
  let opened!: ReturnType<typeof sampleTask>;
  const params = { waveId: '', pickingbillIds: '', autoStartPicking: true };
  const service = await renderPage('VAVUzo_PickingNoLoc', params, {
    login,
    beforeOpen(started) {
      withScanner();
      opened = sampleTask(started, epid, '101', 6);
      Object.assign(params, { waveId: opened.task.id, pickingbillIds: opened.task.billIds[0] });
    },
  });
  return { service, ...opened };
}

test('what a finished bill left becomes a new picking bill', async () => {
  const { book, bills, codeOf } = await openRowTask();
  const [first] = bills();
  await screen.findByLabelText(t('_picking.pickAll'));
  for (let count = 0; count < 4; count += 1) await scan(codeOf(first!.lines[0]!));
  await pressText(t('ryZkGA'));
  await pressText(t('confirm'));
  await pressText(t('_picking.pickRest'));
  await screen.findByText(new RegExp(t('zyL6k4')));
  const rest = book.bills().find(({ marks }) => marks.restOf === first!.id)!;
  expect(rest.totalNum).toBe('2');
});

test('finishing names the lines that are not complete, where lines are confirmed one by one', async () => {
  const { bills, codeOf } = await openRowTask(SEPARATE_DELIVERY, '7008');
  const [first, second] = bills()[0]!.lines;
  await screen.findByLabelText(t('_picking.pickAll'));
  await scan(codeOf(first!));
  await scan(codeOf(first!));
  await waitFor(() => expect(bills()[0]!.lines[0]!.extra['isConfirmed']).toBe(true));
  expect(second).toBeDefined();
  await pressText(t('ryZkGA'));
  await screen.findByText(/0 of 2 picked/);
});
