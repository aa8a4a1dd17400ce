/*
 * Opens a saved bill while the test server's lines are switched off, then checks that "Try again"
 * gives the same page as a normal opening. `launch` starts the app on the sales bill list and
 * returns helpers that share one test service and the book of that login's account set. The first
 * test compares all shown texts with those of an earlier online opening. The second goes on to
 * edit and save the bill, and looks for the result in the book.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import type { BillKind } from '../../local-server/book/Bill';
import { bookOf } from '../../local-server/book/bookOf';
import { customerReturnNoticeKind } from '../../local-server/book/kinds/customerReturnNotice';
import { purchaseKind } from '../../local-server/book/kinds/purchase';
import { saleKind } from '../../local-server/book/kinds/sale';
import { saleDeliveryKind } from '../../local-server/book/kinds/saleDelivery';
import { saleOrderKind } from '../../local-server/book/kinds/saleOrder';
import { stockTakeKind } from '../../local-server/book/kinds/stockTake';
import { transferInKind } from '../../local-server/book/kinds/transferIn';
import { transferOutKind } from '../../local-server/book/kinds/transferOut';
import { LINES } from '../../local-server/core/addresses';
import { ENGLISH_LOGIN, SEPARATE_DELIVERY_LOGIN } from '../../local-server/seed/accounts';
import { pressText } from './testing/pressText';
import { type PageOptions, renderPage } from './testing/renderPage';

/**
 * Collects texts of at least one character first and input values after them, so two pages are
 * equal only if both agree in content and order.
 */
const shownTexts = (): string[] => [
  ...screen.queryAllByText(/./).map(({ props }) => String(props['children'])),
  ...screen.queryAllByDisplayValue(/./).map(({ props }) => props['value']),
];

/** The texts of the page, once its requests have changed nothing for a while. */
async function textsAtRest(): Promise<string[]> {
  let texts: string[];
  // Compares two samples taken 300 ms apart and repeats until they are the same. A page that
  // changes less often than that would count as settled.
  do {
    texts = shownTexts();
    await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  } while (texts.join() !== shownTexts().join());
  return texts;
}

/**
 * Pages below the current one can stay mounted with their own Back label, so the last one in the
 * tree is pressed.
 */
const goBack = () => act(async () => fireEvent.press(screen.getAllByLabelText('Back').at(-1)!));

async function launch(options: PageOptions & { login: string }) {
  const service = await renderPage('SaleBillList', undefined, options);
  await screen.findAllByText(/XS\d/);
  await textsAtRest();
  const { epids } = service.state.logins.find(({ mobile }) => mobile === options.login)!;
  const book = bookOf(service.state.accountSet(epids[0]!));
  // Takes the last valid bill of the kind, so two calls open the same bill as long as none is
  // added in between.
  const open = (route: RouteName, kind: BillKind) => {
    const { id } = book.validBills(kind).at(-1)!;
    return act(async () => masterNavigator.navigate(route, { id, pk: id } as RouteParams<typeof route>));
  };
  return {
    book,
    open,
    async openOffline(route: RouteName, kind: BillKind) {
      // The lines go off before navigating, so that the page's own first requests fail. They come
      // back only once the error is shown, which leaves the loading to "Try again".
      for (const line of LINES) service.switchOff(line);
      await open(route, kind);
      await screen.findByText('Try again');
      // Neither a customer nor goods can be entered.
      expect(shownTexts()).toEqual([
        expect.any(String),
        expect.stringMatching(/^Network problem/),
        'Try again',
      ]);
      for (const line of LINES) service.switchOn(line);
    },
  };
}

test.each<[RouteName, BillKind, string]>([
  ['SaleBillForm', saleKind, ENGLISH_LOGIN],
  ['SaleBillByOrderForm', saleOrderKind, ENGLISH_LOGIN],
  ['PurchaseBillForm', purchaseKind, ENGLISH_LOGIN],
  ['TransferInForm', transferInKind, ENGLISH_LOGIN],
  ['InventoryFormScreen', stockTakeKind, ENGLISH_LOGIN],
  ['SaleReturnGoodsNotiForm', customerReturnNoticeKind, ENGLISH_LOGIN],
  ['SaleDeliverBillForm', saleDeliveryKind, SEPARATE_DELIVERY_LOGIN],
  ['PackageTrackDeliveryDetail', saleDeliveryKind, SEPARATE_DELIVERY_LOGIN],
])('"Try again" on %s loads a saved bill that was opened offline', async (route, kind, login) => {
  const { open, openOffline } = await launch({ login });
  await open(route, kind);
  await screen.findAllByTestId(/^spu_/);
  // These texts from the online opening are what the retry has to reproduce.
  const texts = await textsAtRest();
  await goBack();
  await openOffline(route, kind);
  await pressText('Try again');
  await waitFor(() => expect(shownTexts()).toEqual(texts));
});

test('on a pad, a bill that was opened offline takes goods and is saved after "Try again"', async () => {
  const { book, openOffline } = await launch({ login: ENGLISH_LOGIN, pad: true });
  // The total is read before anything is typed. One press on plus must raise it by exactly 1, for
  // example from 12 to 13.
  const { id, totalNum } = book.validBills(transferOutKind).at(-1)!;
  await openOffline('TransferOutForm', transferOutKind);
  await pressText('Try again');
  fireEvent.press((await screen.findAllByTestId(/^goods_/))[0]!);
  fireEvent.press((await screen.findAllByTestId(/^num_\d.*_plus$/))[0]!);
  await pressText('Add');
  await textsAtRest();
  await pressText('Save');
  await textsAtRest();
  await waitFor(() => expect(Number(book.get(id).totalNum)).toBe(Number(totalNum) + 1));
});
