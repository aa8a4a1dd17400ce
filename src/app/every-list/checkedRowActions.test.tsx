/*
 * Checks pages on which the user checks records of a list and books them with one button, where a
 * new search can hide records that are still checked. openPage renders a page and picks two of its
 * records; check narrows the list to one of them and checks it; booked reads from the requests
 * which of the two were sent. The pages differ in operations, texts and answers, so each is
 * described by a BookingPage. Two more tests cover printing, after which the printed records must
 * no longer be checked.
 */
import { mergedReceiptOps } from '@client/contract/mergedReceipts';
import type { Operation } from '@client/contract/operation';
import { requireGoodsPickingOps, waitingOrderOps } from '@client/contract/ordersToPick';
import { owedGoodsOps } from '@client/contract/owedGoods';
import { pickingBillOps } from '@client/contract/pickingBills';
import { saleDeliveryOps } from '@client/contract/saleDeliveries';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressLater, pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { PrintSvc } from '@/core/print/PrintSvc';
import { ENGLISH_LOGIN, SEPARATE_DELIVERY_LOGIN } from '../../../local-server/seed/accounts';
import { testRequester } from '../../../local-server/testRequester';

/**
 * The lists answer in two shapes, with the records under data.rows or in dataList.
 */
type AnyOperation = Operation<object, { data?: { rows: Row[] }; dataList?: Row[] }>;
type Row = Record<string, unknown>;

interface BookingPage {
  route: RouteName;
  login: string;
  /**
   * Unknown, because the operations have different types; openPage casts it to AnyOperation.
   */
  list: unknown;
  /** The operation of the button. */
  book: unknown;
  /** The field of a record by which the question names it. */
  name: string;
  /** What the request contains of a record. By default its name. */
  sentOf?(row: Row): string;
  placeholder: string;
  button: string | RegExp;
  /** Opens the list, if it is on a sheet of the page. */
  open?(): Promise<void>;
}

/**
 * The keys become the titles of the tests, and the printing test below finds its page by one of
 * them.
 */
const pages: Record<string, BookingPage> = {
  'a delivery of owed goods': {
    route: 'SaleDeliverNewOwe',
    login: SEPARATE_DELIVERY_LOGIN,
    list: owedGoodsOps.bills,
    book: saleDeliveryOps.deliverSales,
    name: 'dwName',
    placeholder: 'Search goods or customers',
    button: /^Deliver \(/,
  },
  'a picking list': {
    route: 'VAVUzo_WaitPicking',
    login: ENGLISH_LOGIN,
    list: waitingOrderOps.list,
    book: pickingBillOps.create,
    name: 'dwName',
    placeholder: 'Search goods or customers',
    button: 'Create picking list',
  },
  'a picking list for shops': {
    route: 'VAVUzo_RequireGoodsPicking',
    login: ENGLISH_LOGIN,
    list: requireGoodsPickingOps.list,
    book: requireGoodsPickingOps.create,
    name: 'orderNos',
    placeholder: 'Search bill no.',
    button: 'Create picking list',
  },
  'a merged delivery': {
    route: 'VAVUzo_SendGoods',
    login: ENGLISH_LOGIN,
    list: pickingBillOps.combinable,
    book: pickingBillOps.merge,
    name: 'bizOwnerName',
    // The request names a merged record by the id of its first picking bill, not by its customer.
    sentOf: ({ combineDetails }) => (combineDetails as { pickingBillId: string }[])[0]!.pickingBillId,
    placeholder: 'Enter bill no. or customer',
    button: /^Merge and deliver/,
    // The records appear after two presses: one for the sheet and one for its grouping by
    // customer.
    async open() {
      await pressText('Combine deliveries');
      await pressText('By customer');
    },
  },
  'a receipt of several orders': {
    route: 'PurchaseBillByOrderList',
    login: '13800000019',
    list: mergedReceiptOps.list,
    book: mergedReceiptOps.save,
    name: 'styleCode',
    // The skus arrive as JSON text. The id of the first detail of the first one stands for the
    // whole record.
    sentOf: ({ skus }) => JSON.parse(String(skus))[0].details[0].detId,
    placeholder: 'Search style no. or name',
    button: /^Stock in \(/,
  },
};

/**
 * Handles two kinds of search field: one that takes text, and one that opens another page when it
 * gets the focus. Which it is shows in the name of the route before and after.
 */
async function search(placeholder: string, text: string) {
  // More than one field can have this placeholder, and the last one found is used.
  const field = (await screen.findAllByPlaceholderText(placeholder)).at(-1)!;
  const { name } = currentRoute();
  await act(async () => void fireEvent(field, 'focus'));
  if (currentRoute().name === name) {
    fireEvent.changeText(field, text);
    fireEvent(field, 'submitEditing');
    return;
  }
  // The field opens a page on which the customer is chosen.
  const { onSelectCallBack } = currentRoute().params as { onSelectCallBack(chosen: object): void };
  // The callback was read from the route before going back, as the current route is then another.
  // The name also serves as the id, which is enough because check fixes the answer of the list
  // whatever the search asks for.
  await act(async () => {
    masterNavigator.dispatch({ type: 'GO_BACK' });
    onSelectCallBack({ type: 'customer', items: [{ id: text, name: text }] });
  });
}

/** Opens the page, and returns two of its records. */
async function openPage({ route, login, name, placeholder, open, sentOf, ...page }: BookingPage) {
  const list = page.list as AnyOperation;
  const service = await renderPage(route, undefined, { login });
  await open?.();
  await waitFor(() => expect(service.callsOf(list)).not.toEqual([]));
  // Repeats the page's own latest request, so the records are the ones that the page was given.
  const answer = await testRequester(service, login)(list, service.callsOf(list).at(-1)!.params);
  const records = answer.data?.rows ?? answer.dataList!;
  const nameOf = (record: Row) => String(record[name]);
  const first = records[0]!;
  // The two must differ in name, since the search, the checkbox and the question all go by the
  // name.
  const second = records.find((record) => nameOf(record) !== nameOf(first))!;
  return {
    first,
    second,
    nameOf,

    /** Finds only this record, and checks it. */
    async check(record: Row) {
      // Forgets the requests so far, so that the wait below ends with the request of this search
      // and not with an older one.
      service.reset();
      // Filled in for both shapes of answer, so the same change fits each list.
      service.change(list, { data: { rows: [record] }, dataList: [record] }, Number.POSITIVE_INFINITY);
      await search(placeholder, nameOf(record));
      await waitFor(() => expect(service.callsOf(list)).not.toEqual([]));
      await screen.findAllByText(nameOf(record), { exact: false });
      // A page with a box for the whole list is checked through that, which comes to the same with
      // one record shown. Otherwise the record's own box is pressed.
      const [box] = screen.queryAllByLabelText('Select all');
      pressLater(box ?? screen.getByLabelText(nameOf(record)));
    },

    /** Whether each of the two records was booked. */
    async booked() {
      // A function, so that waitFor reads the calls afresh on each try.
      const requests = () => service.callsOf(page.book as AnyOperation).map(({ params }) => params);
      await waitFor(() => expect(requests()).not.toEqual([]));
      const sent = JSON.stringify(requests());
      // The quotes around the value make it match as a whole: "12" isn't found in "123". It works
      // for values that are sent as strings.
      return [first, second].map((record) => sent.includes(`"${(sentOf ?? nameOf)(record)}"`));
    },
  };
}

test.each(Object.entries(pages))(
  '%s asks before it takes what a search hides, and takes only what is shown if the user says so',
  async (_, page) => {
    // Checking the second record searches again, which hides the first one while it stays checked.
    const { first, second, nameOf, check, booked } = await openPage(page);
    await check(first);
    await check(second);
    await pressText(page.button);
    // The question must name the hidden record, so the user knows what is at stake.
    await screen.findByText(`selected for ${nameOf(first)}`, { exact: false });
    await pressText('Only what is shown');
    // The first record, checked but hidden, is left out; the second is booked.
    expect(await booked()).toEqual([false, true]);
  },
);

test('owed goods whose bill was printed are not delivered with those of the next search', async () => {
  // The mock calls back at once, as if the printer had finished, because the page acts on the
  // printed records in that callback.
  jest.spyOn(PrintSvc.prototype, 'printBill').mockImplementation(({ callback }) => callback?.());
  const page = pages['a delivery of owed goods']!;
  const { first, second, check, booked } = await openPage(page);
  await check(first);
  pressLater(screen.getByLabelText('Print'));
  await pressText('Confirm');
  // The next search has to wait until the dialog is gone.
  await waitFor(() => expect(screen.queryByText('Confirm')).toBeNull());
  // They can be delivered while they are shown.
  screen.getByText(/^Deliver \([1-9]/);
  await check(second);
  // No question is answered here: the first record no longer counts as checked, so the button
  // books at once.
  await pressText(page.button);
  expect(await booked()).toEqual([false, true]);
});

// The second item is the label that starts choosing. Where it is undefined, the boxes are there
// from the beginning and printing needs no confirmation.
test.each([
  ['VAVUzo_WarehouseAdmin', 'Select several', /^Selected /, 'Print label'],
  ['PrintStorageCode', undefined, /^Selected/, 'Print'],
] as const)('%s unchecks the locations whose labels were printed', async (route, choose, count, print) => {
  jest.spyOn(PrintSvc.prototype, 'printBill').mockImplementation(({ callback }) => callback?.());
  await renderPage(route, undefined, { login: ENGLISH_LOGIN });
  if (choose) pressLater(await screen.findByLabelText(choose));
  await pressText('Select all');
  await pressText(print);
  if (choose) await pressText('Confirm');
  // The space before the 0 matters: without it, a count of 10 would match as well.
  await waitFor(() => expect(screen.getByText(count)).toHaveTextContent(/ 0$/));
});
