/*
 * Checks that pages cope with sparse answers: rows with only a few fields, bills without goods and
 * picking bills without tags. Each test alters or replaces an answer of the test service in
 * `beforeLaunch`, renders the page and looks at its texts, buttons or requests. `sendOnly` cuts a
 * list to one row and `withFields` picks its fields, so that a page which relies on another field
 * is caught. The test of voiding also follows the id from the detail request to the cancel
 * request.
 */
import { itemFinderOps } from '@client/contract/itemFinder';
import { locationOps } from '@client/contract/locations';
import type { ServerResult } from '@client/contract/operation';
import { pickingBillOps, pickingDeliveryOps } from '@client/contract/pickingBills';
import { pickingTaskOps } from '@client/contract/pickingTasks';
import { PickingBillFlag } from '@client/contract/warehouse';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { TestService } from '../../../local-server/testing';

const KEEPER = '13800000011';

type Row = Record<string, unknown>;
type RowsAnswer = ServerResult<{ rows: Row[] }>;

/**
 * Splits at single spaces. A field that the row lacks still gets a key, with undefined as its
 * value.
 */
const withFields = (row: Row, fields: string): Row =>
  Object.fromEntries(fields.split(' ').map((field) => [field, row[field]]));

/** Makes an operation answer with one row, which has only these fields. */
const sendOnly = (service: TestService, operation: { id: string }, fields: string) =>
  service.change(
    operation,
    ({ data }: RowsAnswer) => ({
      data: { rows: data!.rows.slice(0, 1).map((row) => withFields(row, fields)) },
    }),
    Number.POSITIVE_INFINITY,
  );

/**
 * Shared by the shipped list below and by the test of voiding, which opens a bill from such a row.
 */
const SENT_FIELDS =
  'id billId billNo pickingBillId billType hasLogisFlag bizOwnerId bizOwnerName invalidFlag';

test.each<{
  route: RouteName;
  params?: object;
  operation: { id: string };
  fields: string;
  /**
   * Pressed before the check, for a text that shows only afterwards.
   */
  press?: string;
  shows: string | RegExp;
  hides?: RegExp;
}>([
  {
    route: 'VAVUzo_SendGoods',
    params: { tab: 'shipped' },
    operation: pickingDeliveryOps.list,
    fields: SENT_FIELDS,
    shows: 'Unchecked',
  },
  {
    route: 'VAVUzo_PickingTasks',
    operation: pickingTaskOps.list,
    fields: 'id billIds flag billNo orderSellers planNum createoptime optime',
    press: 'More',
    shows: 'Undo merge',
  },
  {
    route: 'PositionAdmin',
    operation: locationOps.goodsLocations,
    fields: 'locationId locationName',
    shows: /^[A-Z]-/,
    hides: /Styles/,
  },
])('$route shows rows that have only the fields "$fields"', async (page) => {
  await renderPage(page.route, page.params as RouteParams<RouteName>, {
    login: KEEPER,
    // Set before the launch, so that the first request of the page already gets the cut row.
    beforeLaunch: (service) => sendOnly(service, page.operation, page.fields),
  });
  if (page.press) await pressText(page.press);
  await screen.findByText(page.shows);
  // A missing field that gets into a text can show as one of these words: a template string gives
  // `undefined`, arithmetic with it gives `NaN`.
  expect(screen.queryByText(/undefined|NaN|null|Invalid/)).toBeNull();
  if (page.hides) expect(screen.queryByText(page.hides)).toBeNull();
});

const { Picking, Picked } = PickingBillFlag;

// Each row gives the route, the operation to answer, the fields besides the id, a text that proves
// the bill is shown, and the button to check.
test.each<[RouteName, { id: string }, object, RegExp, string]>([
  [
    'VAVUzo_PickingNoLoc',
    pickingBillOps.detail,
    { flag: Picking, assignStaffId: '106' },
    /Planned: 0/,
    'Finish picking',
  ],
  [
    'VAVUzo_CheckGoodsForm',
    pickingBillOps.detail,
    { flag: Picked, bizOwnerName: 'Ann' },
    /Ann/,
    'Confirm check',
  ],
  ['CheckGoodsOnLogisticForm', pickingDeliveryOps.detail, { shopName: 'Ann' }, /Ann/, 'Confirm check'],
])(
  '%s shows a bill without a list of goods, but can not confirm it',
  async (route, operation, fields, shown, button) => {
    const params = { id: '7', pickingbillIds: '7', waveId: '8' };
    await renderPage(route, params as RouteParams<RouteName>, {
      login: KEEPER,
      beforeLaunch: (service) =>
        service.respond(operation, {
          code: 0,
          data: { id: '7', ...fields },
        }),
    });
    // Waits for the bill first, as the check for the button would also pass on a page that is
    // still empty.
    await screen.findByText(shown);
    // Passes for a disabled button as well as for none.
    expect(screen.queryByRole('button', { name: button, disabled: false })).toBeNull();
  },
);

test('a sent bill is voided by the id that it was opened with', async () => {
  const service = await renderPage(
    'VAVUzo_SendGoods',
    { tab: 'shipped' },
    {
      login: KEEPER,
      beforeLaunch(started) {
        sendOnly(started, pickingDeliveryOps.list, SENT_FIELDS);
        // The detail has neither `id` nor `billId`, so the page must keep the id that it sent when
        // opening the bill.
        started.change(pickingDeliveryOps.detail, ({ data }: ServerResult<Row>) => ({
          data: withFields(data!, 'billNo pickingBillNo bizOwnerId bizOwnerName billType'),
        }));
      },
    },
  );
  fireEvent.press((await screen.findAllByText(/^#/))[0]!);
  await screen.findByText('Delivery details');
  await pressText('Void');
  const { billId } = service.callsOf(pickingDeliveryOps.detail)[0]!.params;
  await pressText('Confirm');
  await waitFor(() => expect(service.callsOf(pickingDeliveryOps.cancel)).toHaveLength(1));
  expect(service.callsOf(pickingDeliveryOps.cancel)[0]!.params).toMatchObject({ pk: billId });
});

test('the picking bills of an order are found, also if they have no tags', async () => {
  await renderPage('LostAndFoundFind', undefined, {
    // The bill comes without any tag field and must still be listed.
    beforeLaunch: (service) =>
      service.change(itemFinderOps.searchByOrder, { data: [{ pickingBillId: '7', pickingBillNo: 'JH7' }] }),
  });
  await pressText('Order no.');
  const field = await screen.findByPlaceholderText(/order/i);
  fireEvent.changeText(field, 'XS1');
  fireEvent(field, 'submitEditing');
  await screen.findByText(/JH7/);
});
