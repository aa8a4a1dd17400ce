/*
 * Drives the sales form through its screens against a local service while things go wrong: lost
 * responses, dead lines, late prices, a killed app and an expired session. open() starts the app
 * and sets the shared service and shop, so it comes first in every test, and the helpers work on
 * what it has left. The tests then compare the bills in the service's book, and in places the
 * stored drafts, with what the user did. Where one bill is expected, the comparison also shows
 * that a repeated save has not sold the goods twice.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { netRequest } from '@client/base/request/netRequest';
import { localStorage } from '@client/base/storage/localStorage';
import { saleBillOps } from '@client/contract/saleBills';
import { selectMatOps } from '@client/contract/selectMats';
import { tellScan } from '@client/vek-component/scan/scanChannel';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { changeAppState } from '@/app/testing/changeAppState';
import { logIn } from '@/app/testing/logIn';
import { currentRoute, killAndRelaunch, renderPage } from '@/app/testing/renderPage';
import { BillDraft } from '@/billing/draft/BillDraft';
import { testLine } from '@/billing/lines/testLines';
import { storedDrafts } from '@/billing/testForms';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { master_dispatch, master_navigate } from '@/core/navigation/masterDetailNav';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName } from '@/core/navigation/RouteParamList';
import { endSession } from '@/core/session/endSession';
import { UserStore } from '@/core/session/UserStore';
import { saleKind } from '../../../../local-server/book/kinds/sale';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import type { TestService } from '../../../../local-server/testing';
import type { SaleBillFormParams } from './SaleBillFormParams';

/** One attempt and its two retries. */
const ATTEMPTS = 3;
const DRAFT_QUESTION = /Carry on with/;

/**
 * Two coats at 100.1 make the 200.2 that ANNS_BILL expects as total and as payment. A function, so
 * that each bill gets lines of its own.
 */
const coats = () => [testLine({ sku: `${COAT}_2_3`, num: 2, price: 100.1 })];
const ANNS_BILL = { customer: 'Ann', num: '2', total: '200.2', paid: '200.2' };

let service: TestService;
let shop: TestShop;

/** Holds a bill of two coats, and returns the parameters with which the list of held bills opens it. */
async function holdBill(dwid: string): Promise<SaleBillFormParams> {
  const { pk } = await container.resolve(SaleFlowApi).saveSalesBillForm({
    jsonparam: { action: 'add', invalidflag: '9', dwid, details: coats(), finpay_cash: 200.2 },
  });
  return { id: pk, isFromPending: true, pendingBill: true };
}

/**
 * Counts pending bills of Ann and Bob alone, so that those of other customers in the book do not
 * matter.
 */
const heldBills = () =>
  shop.book
    .bills(saleKind)
    .filter(({ isPending, partnerId }) => isPending && [shop.ann, shop.bob].includes(partnerId));

const draftTexts = () => [...storedDrafts().values()].join();

/** Opens the form, by default with two coats for Ann. */
async function open(
  prepare = async (): Promise<SaleBillFormParams> => ({
    skus: coats(),
    customerItem: { id: shop.ann, title: 'Ann' },
  }),
  pad = false,
) {
  // The page gets this object before it has any content. beforeOpen fills the same object later,
  // because prepare may need the running service, for example to hold a bill first.
  const params: SaleBillFormParams = {};
  service = await renderPage('SaleBillForm', params, {
    login: ENGLISH_LOGIN,
    pad,
    beforeLaunch(started) {
      shop = new TestShop(started);
    },
    async beforeOpen(started) {
      Object.assign(params, await prepare());
      started.reset();
    },
  });
  // Waits for Ann, so whatever prepare returns has to lead to a bill of hers.
  await screen.findByText('Ann');
}

const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));
const reach = (name: RouteName) => waitFor(() => expect(currentRoute().name).toBe(name));
const goBack = () => act(async () => master_dispatch({ type: 'GO_BACK' }));
const callCount = (operation: { id: string }) => service.callsOf(operation).length;

/** Buttons ignore a press within a second of their previous one. */
async function pressUntil(text: string, isDone: () => boolean) {
  await waitFor(() => {
    // The condition is checked before each press, so a press that has already worked is not
    // followed by another one. waitFor repeats the block until the expectation holds.
    if (!isDone()) for (const button of screen.queryAllByText(text)) fireEvent.press(button);
    expect(isDone()).toBe(true);
  });
}

/** Opens the settlement: a page on a phone, a panel on a pad. */
const settle = () => pressUntil('Settle', () => screen.queryAllByText('Save').length > 0);

async function save() {
  // The count is taken before the press. The function returns once a further request has been
  // sent, not when its response is there, so callers wait for the outcome themselves.
  const sent = callCount(saleBillOps.save);
  await pressUntil('Save', () => callCount(saleBillOps.save) > sent);
}

async function expectSaved(bill: object) {
  await save();
  await reach('BillSuccess');
  // Compares the whole list, so a second bill in the book fails the test just as a wrong amount
  // does. It cannot be used once two bills are expected.
  expect(shop.bills()).toEqual([bill]);
}

async function dismiss(message: RegExp, button = 'Confirm') {
  await screen.findByText(message);
  await press(button);
  // Waits until the message is gone, so that the next step does not meet the old dialog.
  await waitFor(() => expect(screen.queryByText(message)).toBeNull());
}

async function saveInVain() {
  await save();
  await dismiss(/network|connect/i);
}

async function leaveForm() {
  // On a phone the settlement is a page above the form and takes one more step back. On a pad it
  // is a panel, and the route is already the form.
  if (currentRoute().name === 'BillSettlement') await goBack();
  await goBack();
  await press(i18n.t('confirmButton'));
  await waitFor(() => expect(currentRoute().name).not.toBe('SaleBillForm'));
}

const openNewBill = () => act(async () => master_navigate('SaleBillForm'));

async function restoreDraft() {
  await openNewBill();
  await dismiss(DRAFT_QUESTION, 'Carry on');
  // The goods show that the draft has really been loaded, not merely that the question was closed.
  await screen.findByTestId(`spu_${COAT}`);
}

/** The form starts its timer once it has found no draft to offer. */
async function expectNoDraftOffered() {
  // The spy has to be in place before the form opens, or the call could be missed. It still runs
  // the real method.
  const start = jest.spyOn(BillDraft.prototype, 'startTimer');
  await openNewBill();
  await waitFor(() => expect(start).toHaveBeenCalled());
  start.mockRestore();
  expect([screen.queryByText(DRAFT_QUESTION), screen.queryByTestId(`spu_${COAT}`)]).toEqual([null, null]);
}

describe('a lost response', () => {
  test('is made up for by the automatic retry', async () => {
    await open();
    await settle();
    // One response is lost, so the first retry can already bring the answer.
    service.loseAnswer(saleBillOps.save);
    await expectSaved(ANNS_BILL);
  });

  test('makes the next save say that the bill is stored, and its draft is not offered again', async () => {
    await open();
    await settle();
    service.loseAnswer(saleBillOps.save, ATTEMPTS);
    await saveInVain();
    // Makes the next save differ from the one that the service has stored. The service then has to
    // report the stored bill, which keeps its payment of 200.2 and does not take over the 50.05.
    fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '50.05');
    await save();
    await dismiss(/already been saved/);
    await leaveForm();
    await expectNoDraftOffered();
    expect(shop.bills()).toEqual([ANNS_BILL]);
  });

  test('does not matter if the same bill is saved once more', async () => {
    await open();
    await settle();
    service.loseAnswer(saleBillOps.save, ATTEMPTS);
    await saveInVain();
    // Nothing was changed since the lost responses, so the save succeeds as a repeat of the first
    // one, and the book still has one bill.
    await expectSaved(ANNS_BILL);
    await screen.findByText(shop.book.validBills(saleKind).at(-1)!.billno);
  });

  test('does not let the draft of a pending bill become a second bill', async () => {
    await open(() => holdBill(shop.ann));
    await settle();
    service.loseAnswer(saleBillOps.save, ATTEMPTS);
    await saveInVain();
    // Goes home without leaving the form by the back button, so the draft is not given up and can
    // be restored.
    await act(async () => master_navigate('HomeTab'));
    await restoreDraft();
    await settle();
    await expectSaved(ANNS_BILL);
  });
});

describe('a held bill that is taken up', () => {
  test('and changed before the app is killed comes back with the changes, and is sold once', async () => {
    let held: SaleBillFormParams = {};
    await open(async () => {
      // Keeps the parameters, because the same held bill has to be opened again after the
      // relaunch.
      held = await holdBill(shop.ann);
      return held;
    });
    await settle();
    fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '50.05');
    // The draft has to be in storage before the app is killed, or the changed payment would be
    // lost with it.
    await waitFor(() => expect(draftTexts()).toContain('50.05'));
    await killAndRelaunch(ENGLISH_LOGIN);
    await act(async () => master_navigate('SaleBillForm', held));
    await dismiss(DRAFT_QUESTION, 'Carry on');
    await settle();
    await expectSaved({ ...ANNS_BILL, paid: '50.05' });
    // The held bill has become the sold one. If it were still pending, its goods could be sold a
    // second time.
    expect(heldBills()).toEqual([]);
  });

  test.each([
    ['phone', false],
    ['pad', true],
  ])(
    'leaves the draft of a new bill alone, which the form offers when it is in front again (%s)',
    async (_, pad) => {
      await open(undefined, pad);
      await waitFor(() => expect(draftTexts()).toContain(COAT));
      await killAndRelaunch(ENGLISH_LOGIN);
      // Held only after the relaunch, when the draft of Ann's new bill is already stored. The two
      // bills must not be mixed up.
      const held = await holdBill(shop.bob);
      await act(async () => master_navigate('SaleBillForm', held));
      await screen.findByText('Bob');
      await settle();
      await expectSaved({ ...ANNS_BILL, customer: 'Bob' });
      await screen.findByText('Bill saved');
      // A request that is sent after the form behind the page was emptied.
      await act(() => container.resolve(SaleFlowApi).fetchSalesPendingList({}));
      // Ann's draft is still waiting, but the success page is in front, so the question must not
      // appear yet.
      expect(screen.queryByText(DRAFT_QUESTION)).toBeNull();

      await goBack();
      await dismiss(DRAFT_QUESTION, 'Carry on');
      await screen.findByText('Ann');
      await settle();
      // expectSaved would fail here, since Bob's bill is in the book as well. The length is
      // awaited instead, and Ann's bill is then the second entry.
      await save();
      await waitFor(() => expect(shop.bills()).toHaveLength(2));
      expect([shop.bills()[1], heldBills(), draftTexts()]).toEqual([ANNS_BILL, [], '']);
    },
  );
});

test('with both lines down nothing is stored, and the save goes through when the other line is back', async () => {
  await open();
  await settle();
  expect(netRequest.getBaseUrl()).toContain('vek1');
  service.switchOff('vek1');
  service.switchOff('vek2');
  await press('Save');
  await dismiss(/network|connect/i);
  expect(shop.bills()).toEqual([]);

  // The first line stays down, so the save can succeed only by way of the other one. The base
  // address at the end confirms the change.
  service.switchOn('vek2');
  await expectSaved(ANNS_BILL);
  expect(netRequest.getBaseUrl()).toContain('vek2');
});

describe('price responses in reverse order', () => {
  async function chooseCustomer(name: string) {
    // Presses whichever of the two names the form shows at the moment, so it works from either
    // customer.
    await press(/^(Ann|Bob)$/);
    await reach('CustomerSelect');
    await pressUntil(name, () => currentRoute().name === 'SaleBillForm');
  }

  /** Releases a held response, and waits for a request that was sent after it. */
  async function deliver(release: () => void) {
    release();
    await act(() => container.resolve(SaleFlowApi).fetchSalesPendingList({}));
  }

  async function repriceFor(name: string) {
    const sent = callCount(selectMatOps.lastPriceBatch);
    await chooseCustomer(name);
    // Waits for exactly one more request before the next customer is chosen. This keeps the order
    // of the requests the same as that of the held responses.
    await waitFor(() => expect(callCount(selectMatOps.lastPriceBatch)).toBe(sent + 1));
  }

  const lastPrice = (price: string) => ({ dataList: [{ styleid: COAT, price }] });

  test('leave the lines at the prices of the last request', async () => {
    await open();
    const releases = ['11', '22', '33'].map((price) =>
      service.hold(selectMatOps.lastPriceBatch, lastPrice(price)),
    );
    for (const name of ['Bob', 'Ann', 'Bob']) await repriceFor(name);
    // Delivers 33 first, then 22 and 11. If late responses were applied, the lines would end at 11
    // and the total at 22; the last request gives 2 × 33 = 66.
    for (const release of releases.reverse()) await deliver(release);
    await dismiss(/prices have been updated/);
    await settle();
    await expectSaved({ customer: 'Bob', num: '2', total: '66', paid: '66' });
  });

  test("do not give a scanned line the previous customer's price", async () => {
    await open(async () => {
      await container.resolve(UserStore).setValueByCode('pda_mode', 1);
      return { customerItem: { id: shop.ann, title: 'Ann' } };
    });
    const release = service.hold(selectMatOps.lastSalePrice, { price: '11' });
    await act(async () => tellScan(shop.barcodeOf(COAT)));
    // The price request for Ann has to be on its way before the customer changes, or there would
    // be no outdated response to deliver.
    await waitFor(() => expect(callCount(selectMatOps.lastSalePrice)).toBe(1));
    await chooseCustomer('Bob');
    await deliver(release);
    await screen.findByTestId(`spu_${COAT}`);
    await settle();
    // One piece at 185, not at the 11 that was held back for Ann.
    await expectSaved({ customer: 'Bob', num: '1', total: '185', paid: '185' });
  });
});

test('the draft is written as soon as the app goes to the background', async () => {
  await open();
  await settle();
  const write = jest.spyOn(localStorage, 'save');
  fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '50.05');
  // Nothing is awaited between the change of state and the check, so the draft has to be handed to
  // storage at once. A write that waits for a timer would fail here.
  changeAppState('background');
  expect(JSON.stringify(write.mock.calls)).toContain('50.05');
  write.mockRestore();
});

test('a session that expires before the save keeps the bill and its part payment for the next login', async () => {
  await open();
  await settle();
  fireEvent.changeText(await screen.findByTestId('amount_finpay_cash'), '50.05');
  // Ends the session at the service while the app still holds it, so the app learns of it only
  // from the save.
  service.state.endSession(String(container.resolve(UserStore).user?.sessionid));
  await save();
  // The form has to be gone from the navigator before the login, so that what appears afterwards
  // comes from the stored draft.
  await waitFor(() => expect(masterNavigator.knows('SaleBillForm')).toBe(false));
  await dismiss(/登录已失效|session has ended/);
  expect(shop.bills()).toEqual([]);

  await logIn(ENGLISH_LOGIN);
  await restoreDraft();
  await settle();
  await expectSaved({ ...ANNS_BILL, paid: '50.05' });
});

test('a draft is not offered in another shop or company, but to a colleague of the same shop', async () => {
  await open();
  const [otherShop, colleague] = ['105', '102'].map((staffId) => shop.addLogin(staffId));
  for (const mobile of [otherShop!, '13800000001']) {
    await act(endSession);
    await logIn(mobile);
    // Both logins must leave the draft where it is, since the colleague restores it after them.
    await expectNoDraftOffered();
  }

  await act(endSession);
  await logIn(colleague!);
  await restoreDraft();
  await settle();
  await expectSaved(ANNS_BILL);
});
