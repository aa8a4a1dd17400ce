import { BillState } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BacklogMark, taskOps } from '@client/contract/tasks';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { master_dispatch, master_navigate } from '@/core/navigation/masterDetailNav';
import { bookOf } from '../../../../local-server/book/bookOf';
import { saleKind } from '../../../../local-server/book/kinds/sale';

test('asks only for permitted tasks, retries a failure, and counts again on return', async () => {
  const service = await renderPage('CustomerList', undefined, {
    withoutRights: [permissionMap.goodsManage.checkInv.id],
  });
  await waitFor(() => expect(service.callsOf(taskOps.backlog)).not.toEqual([]));
  service.fail(taskOps.backlog, { code: -1, msg: 'Busy' });
  await act(async () => master_navigate('TaskView'));
  fireEvent.press(await screen.findByText('Try again'));

  const held = await screen.findByTestId('task-pendingSales');
  expect(screen.queryByTestId('task-lowStock')).toBeNull();
  const needsMark = Number(service.callsOf(taskOps.backlog).at(-1)?.params['needsMark']);
  expect(needsMark & (BacklogMark.lowStock | BacklogMark.pendingSales)).toBe(BacklogMark.pendingSales);
  await act(async () => fireEvent.press(held));
  expect(currentRoute().name).toBe('SalePendingBillList');

  const book = bookOf(service.state.accountSet('7001'));
  for (const { id } of book.bills(saleKind).filter(({ state }) => state === BillState.pending))
    book.disable(id);
  await act(async () => master_dispatch(CommonActions.goBack()));
  await waitFor(() => expect(screen.getByTestId('task-pendingSales')).toHaveTextContent('Completed'));
});
