/*
 * Opens the windows that a bill can show over another page, namely the share sheet, print preview,
 * e-ticket and signing, by calling their show functions directly. The customer list is only the
 * page beneath them. Simulators of the chat app, page capture, photo album and web view record
 * what the windows send out, while the local server supplies the data and the failures.
 */
import { container } from '@client/base/container/storeContainer';
import { localStorage } from '@client/base/storage/localStorage';
import { eSignatureOps } from '@client/contract/eSignature';
import { paramOps } from '@client/contract/params';
import { permissionMap } from '@client/contract/permissions';
import { saleBillOps } from '@client/contract/saleBills';
import { userDataOps } from '@client/contract/userData';
import { PickingBillType } from '@client/contract/warehouse';
import { chatApp } from '@client/platform/chat-app/simulator';
import { pageCaptures } from '@client/platform/page-capture/simulator';
import { PageLoadError } from '@client/platform/page-capture/types';
import { photoAlbum } from '@client/platform/photo-album/simulator';
import { shownPage } from '@client/platform/web-view/simulator';
import { shareETicket } from '@client/vek-wms-modules/host/shareETicket';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BillType } from '@/billing/BillType';
import type { Navigation } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';
import { bookOf } from '../../../local-server/book/bookOf';
import { saleKind } from '../../../local-server/book/kinds/sale';
import { saleOrderKind } from '../../../local-server/book/kinds/saleOrder';
import { partners } from '../../../local-server/seed/partners';
import { eSign } from './e-signature/eSign';
import { eventType } from './e-signature/signRequest';
import { billETicketModal } from './e-ticket/BillETicketModalView';
import { previewPrint } from './preview/PreviewPrintContent';
import { showShareDocument } from './share/ShareDocument';

const press = async (text: string) => fireEvent.press((await screen.findAllByText(text)).at(-1)!);
const isGone = (text: string | RegExp) => waitFor(() => expect(screen.queryByText(text)).toBeNull());

// Both simulators are shared by the tests of this module, which read the first share and count
// shares and captures. Leftovers from an earlier test would be counted as well.
beforeEach(() => {
  chatApp.reset();
  pageCaptures.reset();
});

test('the share sheet loads again after a failure, captures once and leaves the card to its caller', async () => {
  const service = await renderPage('CustomerList', undefined);
  const onClickShareTicket = jest.fn();
  // Makes the session request fail, so the sheet first shows its message; confirming it loads the
  // page again.
  service.fail(userDataOps.userCenterSession, { code: -1, msg: 'Down' });
  act(() => showShareDocument({ billId: '7', billType: BillType.Purchase, onClickShareTicket }));
  await screen.findByText('Could not load, please try again');
  await press('Confirm');
  await screen.findByTestId('web-page');
  expect(shownPage.url).toMatch(
    /vekBillShare\?vekSessionId=[\w-]+&vekBillType=10&vekBillPk=7&hideNav=1&vekCid=local$/,
  );

  await press('Share receipt');
  expect(onClickShareTicket).toHaveBeenCalledTimes(1);
  // With a handler from the caller the sheet must not prepare a card itself, so no share
  // information is requested.
  expect(service.callsOf(saleBillOps.shareInfo)).toEqual([]);

  // The capture fails for the first press and works again once `failure` is cleared further down,
  // before the second press.
  pageCaptures.failure = new PageLoadError('empty', 'no element');
  await isGone('Could not load, please try again');
  await press('Save picture');
  await screen.findByText('Could not load, please try again');
  await press('Confirm');

  pageCaptures.failure = undefined;
  await press('Save picture');
  await screen.findByText('Saved to your photos', { includeHiddenElements: true });
  await press('Share picture');
  await waitFor(() => expect(chatApp.shares[0]?.content.images).toEqual([photoAlbum.saved.at(-1)]));
  // Saving and sharing use the same picture: after the successful save, sharing takes no second
  // capture.
  expect(pageCaptures.taken).toHaveLength(1);

  fireEvent.press(screen.getByTestId('modal-close'));
  await isGone('Share receipt');
  act(() => shareETicket({ billId: '7', billType: PickingBillType.Transfer }, false));
  await screen.findByText('Share picture');
  expect(screen.queryByText('Share receipt')).toBeNull();
});

// The number is how many receipt buttons are expected. A purchase loses its button when either
// right is denied, while a sale keeps it even without the right to purchase prices.
test.each<[string, BillType, 'isSensitivePurprice' | 'isSensitiveProvide', number]>([
  ['without the right to purchase prices', BillType.Purchase, 'isSensitivePurprice', 0],
  ['without the right to suppliers', BillType.Purchase, 'isSensitiveProvide', 0],
  ['of a sale', BillType.Sale, 'isSensitivePurprice', 1],
])('the share sheet offers no receipt with hidden facts: %s', async (_, billType, right, count) => {
  await renderPage('CustomerList', undefined);
  jest.spyOn(container.resolve(BizParamsStore), right).mockReturnValue(false);
  act(() => showShareDocument({ billId: '7', billType }));
  await screen.findByText('Share picture');
  expect(screen.queryAllByText('Share receipt')).toHaveLength(count);
  jest.restoreAllMocks();
});

test.each([
  [
    'print preview',
    'Share',
    (pk: string) => previewPrint.show('<p>Receipt</p>', { pk, type: BillType.Sale }),
  ],
  [
    'share sheet',
    'Share picture',
    async (billId: string) => showShareDocument({ billId, billType: BillType.Sale }),
  ],
])('a bill is marked as shared once the picture of its %s has gone out', async (_, button, open) => {
  const service = await renderPage('CustomerList', undefined);
  const book = bookOf(service.state.accountSet('7001'));
  // Starts from a bill that is not yet marked as shared, so the mark can only come from the share
  // in this test.
  const { id } = book.validBills(saleKind).find(({ marks }) => !marks.isShared)!;
  await act(() => open(id));
  await screen.findByTestId(/^(html|web)-page$/);
  await press(button);
  await waitFor(() => expect(chatApp.shares).toHaveLength(1));
  await waitFor(() => expect(book.get(id).marks.isShared).toBe(true));
});

test('the e-ticket of an order shows its code again after unlinking, and closes before it prints', async () => {
  const service = await renderPage('CustomerList', undefined);
  const set = service.state.accountSet('7001');
  const order = bookOf(set).validBills(saleOrderKind)[0]!;
  // Links the customer to a chat account first; otherwise there would be nothing to unlink.
  set.table(partners).change(order.partnerId, { openid: 'chat-1' });
  const handlers = { onPrintClick: jest.fn(), onShareClick: jest.fn(), onDismiss: jest.fn() };
  act(() => billETicketModal.show({ billid: order.id, billType: BillType.SaleOrder, ...handlers }));

  await press('Unlink');
  await press('Confirm');
  await screen.findByText(/scans this code/);
  // One request was made on opening and one after unlinking, both with type '2'.
  expect(service.callsOf(paramOps.billTicket).map(({ params }) => params['type'])).toEqual(['2', '2']);
  await press('Print');
  await waitFor(() => expect(handlers.onDismiss).toHaveBeenCalled());
  expect(handlers.onPrintClick).toHaveBeenCalledTimes(1);

  const rights = container.resolve(PermissionSvc);
  act(() =>
    runInAction(() => {
      // Assigns a new array without the printing right inside a MobX action, so observers react
      // once. The ticket opened next must still offer Share but no longer Print.
      rights.permissionIds = rights.permissionIds.filter((id) => id !== permissionMap.saleOrder.printer.id);
    }),
  );
  act(() => billETicketModal.show({ billid: order.id, billType: BillType.SaleOrder, ...handlers }));
  await screen.findByText(/scans this code/);
  expect(screen.queryByText('Print')).toBeNull();
  screen.getByText('Share');
});

test('a statement is signed despite a low balance and a failed attempt; a closed service opens its page', async () => {
  const service = await renderPage('CustomerList', undefined, { login: '13800000012' });
  const completeHandler = jest.fn();
  const statement = { clientid: '2002', target: 14493 };
  const param = { ...statement, sessionid: 'secret', hiddenESign: false, completeHandler };
  const request = {
    event: eventType.STATEMENT,
    param,
    navigation: {} as Navigation,
    options: { isSeprateIpad: true },
  } as const;
  await act(() => eSign.show(request));

  // Only the first attempt fails. The window must stay open after it, so that Confirm can be
  // pressed again.
  service.fail(eSignatureOps.signStatement, { code: -1, msg: 'Try later' });
  await press('Confirm');
  await screen.findByText('Try later');
  await press('Confirm');
  await isGone('Try later');
  // The button ignores a second press within a second.
  await waitFor(() => {
    // waitFor runs this block repeatedly, so it presses only while fewer than two requests were
    // made. Otherwise the statement could be signed a third time.
    if (service.callsOf(eSignatureOps.signStatement).length < 2) fireEvent.press(screen.getByText('Confirm'));
    screen.getByText('Contract created');
  });
  // Two attempts were made, but the handler may be called only once, with the document of the
  // successful one.
  expect(completeHandler.mock.calls).toEqual([[expect.stringContaining('doc-')]]);
  const key = `${container.resolve(UserStore).getUserIdentifier()}-getContractData`;
  // Only the customer and the target are stored under the user's key; the session id and the
  // handler must not be among them.
  expect(await localStorage.load({ key })).toEqual(statement);
  await press('Share with customer');
  await waitFor(() =>
    expect(chatApp.shares[0]?.content.images).toEqual([expect.stringContaining('readFile.do')]),
  );

  // With this status the same request leads to a route instead of the signing window.
  service.change(eSignatureOps.status, { data: { status: 'notOpened' } });
  await act(() => eSign.show(request));
  expect(currentRoute().name).toBe('ESignature');
});
