/*
 * Drives the task page through the rendered app against a local service. The tests cover what is
 * requested and when, whether a task's count matches the list it opens, and where the links lead.
 * They read the service's recorded calls to see which parameters the pages really sent, and change
 * its data or answers between two visits.
 */
import { send } from '@client/base/request/send';
import { BillState } from '@client/contract/bills';
import { customerOps } from '@client/contract/customers';
import { permissionMap } from '@client/contract/permissions';
import { saleOrderOps } from '@client/contract/saleOrders';
import { BacklogMark, taskOps, WHOLE_BACKLOG } from '@client/contract/tasks';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { master_dispatch, master_navigate } from '@/core/navigation/masterDetailNav';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('asks only for permitted tasks, retries a failure, and counts again on return', async () => {
  const service = await renderPage('CustomerList', undefined, {
    withoutRights: [permissionMap.goodsManage.checkInv.id],
  });
  // A count is requested while CustomerList is still open. It has to be out before the failure is
  // set up, or it would use up the failure meant for TaskView.
  await waitFor(() => expect(service.callsOf(taskOps.backlog)).not.toEqual([]));
  service.fail(taskOps.backlog, { code: -1, msg: 'Busy' });
  await act(async () => master_navigate('TaskView'));
  fireEvent.press(await screen.findByText('Try again'));

  const held = await screen.findByTestId('task-pendingSales');
  expect(screen.queryByTestId('task-lowStock')).toBeNull();
  const needsMark = Number(service.callsOf(taskOps.backlog).at(-1)?.params['needsMark']);
  // The mask keeps just these two bits, so the result equals pendingSales only if that bit was
  // requested and lowStock was not.
  expect(needsMark & (BacklogMark.lowStock | BacklogMark.pendingSales)).toBe(BacklogMark.pendingSales);
  await act(async () => fireEvent.press(held));
  expect(currentRoute().name).toBe('SalePendingBillList');

  const book = bookOf(service.state.accountSet('7001'));
  // The held sales are disabled directly in the service's data, so the client hears nothing of it.
  for (const { id } of book.bills(saleKind).filter(({ state }) => state === BillState.pending))
    book.disable(id);
  await act(async () => master_dispatch(CommonActions.goBack()));
  // The button can read "Completed" only if returning to the page has fetched the counts again.
  await waitFor(() => expect(screen.getByTestId('task-pendingSales')).toHaveTextContent('Completed'));
});

/**
 * Returns the number of rows a list reports for a filter, or for no filter if jsonparam is left
 * out. The casts let one helper serve lists with different parameter types.
 */
const countOf = async (list: object, jsonparam?: unknown) =>
  (await send(list as typeof customerOps.list, { jsonparam } as object)).count;

test('a task opens exactly the rows that it counted, and offers every birthday', async () => {
  // Two birthdays on the same day, so that the choice between them depends on the customer and not
  // on the date.
  const birthday = ['2001', '2002'].map((id) => ({ id, name: `Customer ${id}`, date: '2026-03-04' }));
  const service = await renderPage('TaskView', undefined, { login: '13800000001' });
  const { dataList: [debtor] = [] } = await send(customerOps.list, { jsonparam: { debtFlag: '1' } });
  // One debtor is disabled before the backlog is read, so the count and the list must also agree
  // on how they treat a disabled customer.
  await send(customerOps.disable, { pk: debtor!.id });
  const { data } = await send(taskOps.backlog, { needsMark: WHOLE_BACKLOG });
  const back = () => act(async () => master_dispatch(CommonActions.goBack()));

  for (const [key, list] of [
    ['debtors', customerOps.list],
    ['openOrders', saleOrderOps.list],
  ] as const) {
    const button = await screen.findByTestId(`task-${key}`);
    // The number of calls so far is also the index of the next one, which is how the page's own
    // request is picked out below.
    const sent = service.callsOf(list).length;
    await act(async () => fireEvent.press(button));
    await waitFor(() => expect(service.callsOf(list)).toHaveLength(sent + 1));
    const { jsonparam } = service.callsOf(list)[sent]!.params;
    // Sends the filter that the page used once more and compares its count with the task's.
    expect(await countOf(list, jsonparam)).toBe(data?.[key]);
    // Without the filter there must be more rows; otherwise the equality above would hold even if
    // the page sent no filter at all.
    expect(await countOf(list)).toBeGreaterThan(data![key]!);
    // Set before going back, because the return triggers the next count. From then on the answer
    // contains the two birthdays.
    service.change(taskOps.backlog, { data: { ...data, birthday } });
    await back();
  }

  await within(screen.getByTestId('task-row-birthday')).findByText('2');
  fireEvent.press(screen.getByTestId('task-birthday'));
  // Choosing the second entry shows that the sheet's index leads to the right link: a mix-up would
  // open 2001.
  const second = await screen.findByText(/^03-04\s+Customer 2002/);
  await act(async () => fireEvent.press(second));
  expect(currentRoute()).toEqual({ name: 'CustomerInfoNew2', params: { id: '2002' } });
});

test('where deliveries are separate bills, the open orders are listed all the same', async () => {
  const service = await renderPage('TaskView', undefined, { login: SEPARATE_DELIVERY_LOGIN });
  fireEvent.press(await screen.findByTestId('task-openOrders'));
  await waitFor(() => expect(currentRoute().name).toBe('SaleBillByOrderList'));
  // The page has another route than the usual order list here, yet it must still ask for the sale
  // orders, exactly once.
  await waitFor(() => expect(service.callsOf(saleOrderOps.list)).toHaveLength(1));
});
