import { permissionMap } from '@client/contract/permissions';
import { saleBillOps } from '@client/contract/saleBills';
import { saleOrderOps } from '@client/contract/saleOrders';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { testLine } from '@/billing/lines/testLines';
import { master_dispatch } from '@/core/navigation/masterDetailNav';
import type { TestService } from '../../../local-server/testing';
import { testRequester } from '../../../local-server/testRequester';
import { BillCenterItemType } from './BillCenterItemType';

const { sale, saleOrder, billCenter } = permissionMap;

const press = async (text: string | RegExp) => fireEvent.press((await screen.findAllByText(text))[0]!);

const order = (service: TestService, num: number, pk?: string) =>
  testRequester(service)(saleOrderOps.save, {
    jsonparam: {
      ...(pk ? { action: 'edit', pk } : { action: 'add' }),
      clientid: '2002',
      details: [testLine({ sku: '10001_1_1', num })],
    },
  });

test('checked orders are approved in one request, in the order in which they were checked', async () => {
  const saved: { pk: string; billno: string }[] = [];
  const service = await renderPage(
    'BillCenter',
    { type: BillCenterItemType.saleOrder },
    {
      async beforeOpen(started) {
        for (const num of [3, 4]) saved.push(await order(started, num));
      },
    },
  );
  await screen.findByText(new RegExp(saved[1]!.billno));
  // Tells the page from the plain list of sales orders.
  screen.getByText('Bill centre');
  fireEvent.press(screen.getByLabelText('Batch actions'));
  const boxes = await screen.findAllByRole('checkbox');
  // The newest order is the first row.
  fireEvent.press(boxes[1]!);
  fireEvent.press(boxes[0]!);
  await press('Approve');
  await press('Confirm');
  await waitFor(() => expect(screen.getAllByText('Approved')).toHaveLength(2));
  expect(service.callsOf(saleOrderOps.audit)).toMatchObject([
    { params: { pk: `${saved[0]!.pk},${saved[1]!.pk}` } },
  ]);
  expect(screen.queryByRole('checkbox')).toBeNull();
});

test('voiding a bill shows the one that it had offset as unpaid again', async () => {
  const details = [testLine({ sku: '10001_1_1', num: 3, price: 100 })];
  const customer = { action: 'add', dwid: '2002' } as const;
  await renderPage('BillCenter', undefined, {
    async beforeOpen(service) {
      const send = testRequester(service);
      const { pk } = await send(saleBillOps.save, { jsonparam: { ...customer, details, rem: 'Earlier' } });
      const offset = { finpay_cash: 600, finpay_verifysum: -300, finpay_verifybillids: pk };
      await send(saleBillOps.save, { jsonparam: { ...customer, details, ...offset } });
    },
  });
  await screen.findAllByText(/^#XS/);
  const unpaid = screen.queryAllByText('(Unpaid)').length;
  fireEvent.press(screen.getAllByLabelText('Void')[0]!);
  await press('Confirm');
  await waitFor(() => expect(screen.queryAllByText('(Unpaid)')).toHaveLength(unpaid + 1));
});

test('the tabs and actions are those that the user has a right to', async () => {
  await renderPage('BillCenter', undefined, {
    withoutRights: [billCenter.sale.byBill.id, sale.pending.id, sale.detail.id, saleOrder.audit.id],
  });
  // With one tab left there is no choice.
  fireEvent.press((await screen.findAllByText(/^#XS/))[0]!);
  await screen.findByText(/permission/);
  expect(screen.queryByRole('tab')).toBeNull();
  expect(currentRoute().name).toBe('BillCenter');
});

test('the number of a line opens its bill, the rest of the row all its fields', async () => {
  let saved = { pk: '', billno: '' };
  await renderPage(
    'BillCenter',
    { type: BillCenterItemType.saleOrder, tab: 'byDetails' },
    {
      async beforeOpen(service) {
        saved = await order(service, 7);
      },
    },
  );
  await press(`#${saved.billno}`);
  await waitFor(() =>
    expect(currentRoute()).toMatchObject({ name: 'NewBillDetail', params: { id: saved.pk } }),
  );
  await act(async () => master_dispatch({ type: 'GO_BACK' }));
  await press('Delivered quantity');
  await waitFor(() => expect(currentRoute().name).toBe('TableDetailForm'));
  await screen.findByText(saved.billno);
});

test('on a pad, the bill of a line stays open beside the lines after it was changed', async () => {
  let saved = { pk: '', billno: '' };
  const service = await renderPage(
    'BillCenter',
    { type: BillCenterItemType.saleOrder, tab: 'byDetails' },
    {
      pad: true,
      async beforeOpen(started) {
        saved = await order(started, 7);
      },
    },
  );
  await press(`#${saved.billno}`);
  await screen.findByTestId('bill_detail_share_btn');
  await order(service, 987, saved.pk);
  act(() => saleOrderKind.event?.emit({ pk: saved.pk }));
  // Both the line and the bill beside it show the new quantity.
  await waitFor(() => expect(screen.getAllByText('987').length).toBeGreaterThan(2));
  screen.getByTestId('bill_detail_share_btn');
});

test('on a pad, the warehouse application splits only the list of lines', async () => {
  await renderPage('BillCenter', undefined, { login: '13800000011', pad: true });
  const emptyPane = 'Choose an item on the left to see its details';
  await screen.findAllByText(/^#XS/);
  expect(screen.queryByText(emptyPane)).toBeNull();
  fireEvent.press(screen.getByText('By item'));
  await screen.findByText(emptyPane);
});

test('the first request has the filters of the route', async () => {
  const service = await renderPage('BillCenter', {
    hideSwitch: true,
    filterParams: {
      prodate: { start: '2026-01-01', end: '2026-01-31' },
      shopid: { value: 'Second', paramValue: '2' },
      deliver: { value: 'Ann', paramValue: '101' },
    },
  });
  await waitFor(() => expect(service.callsOf(saleBillOps.list)).not.toHaveLength(0));
  expect(service.callsOf(saleBillOps.list)[0]?.params.jsonparam).toMatchObject({
    prodate1: '2026-01-01',
    prodate2: '2026-01-31',
    shopid: '2',
    deliver: '101',
  });
});
