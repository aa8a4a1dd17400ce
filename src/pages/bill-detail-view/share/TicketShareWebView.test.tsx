import '@/app/start-up/catalogues';
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toastMessage } from '@client/base/dialogs/toast';
import { saleBillOps } from '@client/contract/saleBills';
import { chatApp } from '@client/platform/chat-app/simulator';
import { pageCaptures } from '@client/platform/page-capture/simulator';
import { PageLoadError } from '@client/platform/page-capture/types';
import { render, waitFor } from '@testing-library/react-native';
import { BillType } from '@/billing/BillType';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import type { Bill } from '../../../../local-server/book/Bill';
import type { Book } from '../../../../local-server/book/Book';
import { bookOf } from '../../../../local-server/book/bookOf';
import { purchaseKind } from '../../../../local-server/book/kinds/purchase';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../../../local-server/book/kinds/saleDelivery';
import { saleOrderKind } from '../../../../local-server/book/kinds/saleOrder';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';
import { TestService } from '../../../../local-server/testing';
import { TicketShareWebView } from './TicketShareWebView';

let service: TestService;
let book: Book;
let sales: [Bill, Bill];
const alert = jest.spyOn(alertHelper, 'alert').mockReturnValue();
const reset = jest.fn();

beforeAll(async () => {
  service = await TestService.start();
  book = bookOf(await startLoadedTestSession(service, { mobile: SEPARATE_DELIVERY_LOGIN }));
  sales = book.validBills(saleKind) as [Bill, Bill];
  // Toasts are only kept while something shows them.
  toastMessage.subscribe(() => {});
}, 60_000);
afterAll(() => service.stop());
beforeEach(() => {
  for (const recorder of [service, chatApp, pageCaptures]) recorder.reset();
  jest.clearAllMocks();
});

const view = (billType: BillType, pk: string, visible = true) => (
  <TicketShareWebView {...{ billType, pk, visible, reset }} />
);

async function cardsAfterShare() {
  await waitFor(() => expect(reset).toHaveBeenCalled());
  await waitFor(() => expect(chatApp.cards).not.toEqual([]));
  expect(toastMessage.getSnapshot()).toBeUndefined();
  return chatApp.cards;
}

test.each([
  ['sales bill', BillType.Sale, saleKind, / – sales bill #XS\S+ \d{4}-/, '&type=1'],
  ['delivery', BillType.SaleDeliver, saleDeliveryKind, /^Delivery - .+\n#FH/, '&type=1'],
  ['sale order', BillType.SaleOrder, saleOrderKind, / – sales order #XD/, '&type=2'],
  [
    'purchase',
    BillType.Purchase,
    purchaseKind,
    /^#CG\S+ \w.* – purchase bill {2}\d/,
    '&type=1&hasPurprice=1&hasProvider=1',
  ],
])(
  'a %s goes out as one card with its ticket, and is marked as shared',
  async (_, billType, kind, title, query) => {
    const { id, billno } = book.validBills(kind).at(-1)!;
    render(view(billType, id));
    const [card, ...others] = await cardsAfterShare();
    expect(others).toEqual([]);
    expect(card?.title).toMatch(title);
    expect(card?.path?.split('&pk=')[1]).toBe(id + query);
    expect(pageCaptures.taken).toMatchObject([
      { source: { html: expect.stringContaining(billno) }, width: 420, height: 336 },
    ]);
    expect(book.get(id).marks.isShared).toBe(true);
  },
);

test('a bill is not marked as shared if the user closes the share sheet', async () => {
  chatApp.failure = new Error('User did not share');
  render(view(BillType.Sale, sales[0].id));
  await waitFor(() => expect(reset).toHaveBeenCalled());
  expect(service.callsOf(saleBillOps.shareInfo)).toEqual([]);
});

test('where cards cannot be opened, the whole ticket goes out as a sharp picture', async () => {
  chatApp.opensCards = false;
  render(view(BillType.Sale, sales[0].id));
  expect(await cardsAfterShare()).toHaveLength(1);
  expect(pageCaptures.taken).toMatchObject([{ width: 420, quality: 0.9 }]);
  expect(pageCaptures.taken[0]).not.toHaveProperty('height');
});

test('a purchase card hides the provider from a user who may not see it', async () => {
  const params = container.resolve(BizParamsStore);
  const right = jest.spyOn(params, 'isSensitiveProvide').mockReturnValue(false);
  render(view(BillType.Purchase, book.validBills(purchaseKind)[0]!.id));
  expect(await cardsAfterShare()).toMatchObject([
    { title: expect.stringContaining(' *** '), path: expect.stringMatching(/hasProvider=0$/) },
  ]);
  right.mockRestore();
});

test('a merged delivery reads no bill and records no share', async () => {
  const deliveries = book.validBills(saleDeliveryKind).slice(0, 2);
  render(view(BillType.SaleDeliver, deliveries.map(({ id }) => id).join(',')));
  expect(await cardsAfterShare()).toMatchObject([{ title: 'Delivery' }]);
  expect([...service.callsOf(saleBillOps.load), ...service.callsOf(saleBillOps.shareInfo)]).toEqual([]);
});

test('a share during the preparation waits for it, and is recorded once', async () => {
  const release = service.hold(saleBillOps.ticketPage);
  const { rerender } = render(view(BillType.Sale, sales[0].id, false));
  rerender(view(BillType.Sale, sales[0].id));
  expect(toastMessage.getSnapshot()?.mark).toBe('loading');
  release();
  expect(await cardsAfterShare()).toHaveLength(1);
  expect(service.callsOf(saleBillOps.load)).toHaveLength(1);
  expect(service.callsOf(saleBillOps.shareInfo)).toHaveLength(1);
});

test('a late ticket of the previous bill is dropped', async () => {
  const release = service.hold(saleBillOps.ticketPage);
  const { rerender } = render(view(BillType.Sale, sales[0].id, false));
  rerender(view(BillType.Sale, sales[0].id));
  await waitFor(() => expect(service.callsOf(saleBillOps.ticketPage)).toHaveLength(1));
  rerender(view(BillType.Sale, sales[1].id, false));
  release();
  await waitFor(() => expect(service.callsOf(saleBillOps.ticketPage)).toHaveLength(2));
  rerender(view(BillType.Sale, sales[1].id));
  expect(await cardsAfterShare()).toMatchObject([{ title: expect.stringContaining(sales[1].billno) }]);
  expect(pageCaptures.taken).toMatchObject([{ source: { html: expect.stringContaining(sales[1].billno) } }]);
});

test.each([
  ['the code -11', () => service.fail(saleBillOps.ticketPage, { code: -11, msg: 'No template' }, 2)],
  [
    'an empty page with a message',
    () => service.change(saleBillOps.ticketPage, { data: { val: '' }, msg: 'No template' }, 2),
  ],
])('%s still sends the card, with a blank picture', async (_, arrange) => {
  arrange();
  render(view(BillType.Sale, sales[0].id));
  expect(await cardsAfterShare()).toHaveLength(1);
  expect(pageCaptures.taken).toMatchObject([{ source: { html: '<div/>' } }]);
});

test.each<[string, BillType, RegExp, Error | undefined]>([
  ['a refused read', BillType.SaleOrder, /./, undefined],
  ['a kind without a ticket', BillType.transferOut, /no receipt/, undefined],
  ['a page that does not load', BillType.Sale, /could not be loaded/, new PageLoadError(-2, 'offline')],
  ['a failed capture', BillType.Sale, /picture couldn't be made/, new Error('out of memory')],
])('%s ends the share and tells the user', async (_, billType, message, failure) => {
  pageCaptures.failure = failure;
  render(view(billType, sales[0].id));
  await waitFor(() => expect(reset).toHaveBeenCalled());
  await waitFor(() => expect(toastMessage.getSnapshot()).toBeUndefined());
  expect(alert).toHaveBeenCalledWith(expect.objectContaining({ message: expect.stringMatching(message) }));
  expect([...chatApp.cards, ...service.callsOf(saleBillOps.shareInfo)]).toEqual([]);
});
