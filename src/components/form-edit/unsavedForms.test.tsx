/*
 * Runs whole pages against the local server and checks that a page with unsaved input asks before
 * the input is lost. Most tests follow one pattern: open a page, wait until its data has arrived,
 * change something, try to leave, then answer the question with Cancel or Confirm. Cancel has to
 * keep the page, Confirm has to let it go. Helpers that visit several pages in one test start from
 * the staff list and must end there, because the next visit builds on it. The last tests cover the
 * pad, where a list and a form stand side by side.
 */
import { unboundSampleTags } from '@client/platform/rfid-reader/sampleTags';
import { act, fireEvent, screen, waitFor, within } from '@testing-library/react-native';
import { TextInput } from 'react-native';
import { pressLater, pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { showPickerPanel } from '@/components/entity-picker/openEntityPicker';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import type { RouteName, RouteParams } from '@/core/navigation/RouteParamList';
import { bookOf } from '../../../local-server/book/bookOf';
import { customerReturnNoticeKind } from '../../../local-server/book/kinds/customerReturnNotice';
import { requisitionKind } from '../../../local-server/book/kinds/requisition';
import { saleDeliveryKind } from '../../../local-server/book/kinds/saleDelivery';
import { sampleLendingKind } from '../../../local-server/book/kinds/sampleLending';
import { pricedLine } from '../../../local-server/book/lines';
import { ENGLISH_LOGIN, SEPARATE_DELIVERY_LOGIN } from '../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../local-server/TestShop';

/**
 * The tests find buttons and questions by their English words, so the account has to be one that
 * uses English.
 */
const ENGLISH = { login: ENGLISH_LOGIN };
/**
 * Matches a part of the sentence, so the rest of its wording may change.
 */
const QUESTION = /not saved/;

/**
 * The test ID belongs to the cell around the input, so the input itself has to be looked up inside
 * it.
 */
async function type(testID: string, text: string) {
  const cell = await screen.findByTestId(testID);
  fireEvent.changeText(within(cell).UNSAFE_getByType(TextInput), text);
}

/**
 * Pages beneath the current one stay mounted with their own Back buttons. The last button belongs
 * to the page on top.
 */
const goBack = () => fireEvent.press(screen.getAllByLabelText('Back').at(-1)!);

// These forms open empty for a new record, so an empty field is their unchanged state.
test.each([
  ['CustomerAdd', 'customer_form_nameshort'],
  ['ProviderAdd', 'provider_form_nameshort'],
  ['GoodsForm', 'goods_name'],
] as const)('%s asks before it drops what was typed', async (route, field) => {
  await renderPage(route, undefined, ENGLISH);
  await type(field, 'Half');
  goBack();
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Cancel'));
  expect(currentRoute().name).toBe(route);

  // With the field empty again nothing would be lost, so the second attempt to leave must pass
  // without a question.
  await type(field, '');
  goBack();
  // Leaving is awaited first. Looking for the question straight away would also succeed if it were
  // merely late.
  await waitFor(() => expect(currentRoute().name).not.toBe(route));
  expect(screen.queryByText(QUESTION)).toBeNull();
});

/**
 * Read-only inputs are left out because the testing library does not deliver typed text to them.
 */
const inputs = () => screen.UNSAFE_getAllByType(TextInput).filter(({ props }) => props.editable !== false);
/**
 * Accepts several matches, since the same text, above all an empty one, can stand in more than one
 * input.
 */
const value = (text: string) => screen.findAllByDisplayValue(text);

/**
 * Navigating from outside a component changes React state, so it runs in `act` to have the updates
 * applied before the test goes on.
 */
async function open<Name extends RouteName>(route: Name, params: RouteParams<Name>) {
  await act(async () => masterNavigator.navigate(route, params));
}

/** Types into the last input of a page that was opened from the list of staff, goes back, and undoes it. */
async function check<Name extends RouteName>(
  route: Name,
  params: RouteParams<Name>,
  loaded: () => Promise<unknown>,
) {
  await open(route, params);
  // Without this wait `former` could be read before the record arrives, and putting it back later
  // would itself be a change.
  await loaded();
  const former = inputs().at(-1)!.props.value ?? '';
  // Digits are accepted by text and number inputs alike. The former value must not be "7", or
  // nothing would change.
  fireEvent.changeText(inputs().at(-1)!, '7');
  goBack();
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Cancel'));
  expect(currentRoute().name).toBe(route);
  await screen.findAllByLabelText('Back');
  // The page has to compare contents rather than remember that something was typed: once the
  // former text is back, it must close without asking.
  fireEvent.changeText(inputs().at(-1)!, former);
  goBack();
  await waitFor(() => expect(currentRoute().name).toBe('SellerList'));
}

// All visits share one running app, so a page that fails to close also breaks the visits after it.
// Each one names a sign that its data is there: a value in an input or, where that would not do, a
// text on the page.
test('editors of records and settings ask, too, unless the former text is back', async () => {
  await renderPage('SellerList', undefined, ENGLISH);
  await check('SellerAdd', { id: '102' }, () => value('Laura Bennett'));
  await check('IncomeExpenseForm', undefined, () => screen.findByText('01'));
  await check('RechargeBillEdit', undefined, () => value(''));
  await check('CustomPropEdit', { parentid: '1', id: '2' }, () => value('Fit'));
  await check('StaffCommissionRuleConfigForm', undefined, () => value(''));
  await check('ParamValue', { code: 'sales_backmat_expiredays' }, () => screen.findByText('Save'));
});

test('so do the pages of the goods form', async () => {
  await renderPage('SellerList', undefined, ENGLISH);
  // One colour and one size give a single combination, which the barcode page receives under the
  // key "1_1".
  const axes = { colorIds: '1', colorNames: 'Red', sizeIds: '1', sizeNames: 'M' };
  // Does nothing, because these pages are left without handing over a result.
  const completeHandler = () => {};
  const price = { colorId: '1', sizeId: '1', purPrice: '40', stdPrice1: '98' };
  const sku = () => screen.findAllByTestId(/^sku_/);
  await check('GoodsBarCodeInput', { ...axes, items: [{ key: '1_1', code: 'A1' }], completeHandler }, sku);
  await check('SkuPriceEdit', { rows: [price], completeHandler }, sku);
  await check('GoodsInvCreate', { ...axes, rows: [], completeHandler }, sku);
  await check('GoodsSKUInvRemind', axes, sku);
});

// Here the change is often not a typed text, so each page brings its own `enter` step. Unlike
// `check`, the helper answers with Confirm and expects the page to close with its changes dropped.
test('so do lists with checked lines, quantities or tags', async () => {
  await renderPage('SellerList', undefined, {
    ...ENGLISH,
    // Books three lent pieces for Ann before the app starts. Without them the return register
    // would have no line to check.
    beforeLaunch(service) {
      const shop = new TestShop(service);
      const sku = { styleId: COAT, colorId: '1', sizeId: '1' };
      const lines = [pricedLine(sku, { num: '3', price: '1', cost: '1' })];
      shop.book.post(sampleLendingKind, { shopId: '1', partnerId: shop.ann, lines }, { operatorId: '101' });
    },
  });
  async function checkList<Name extends RouteName>(
    route: Name,
    params: RouteParams<Name>,
    enter: () => Promise<unknown>,
  ) {
    await open(route, params);
    await enter();
    goBack();
    await screen.findByText(QUESTION);
    fireEvent.press(screen.getByText('Confirm'));
    await waitFor(() => expect(currentRoute().name).toBe('SellerList'));
  }
  // `findAll` rejects when nothing matches, so the first element exists once it resolves.
  const press = async (testID: string | RegExp) =>
    fireEvent.press((await screen.findAllByTestId(testID))[0]!);
  await checkList('SampleClothingReturnRegister', undefined, async () => {
    await screen.findByText('Ann');
    fireEvent.press(screen.getAllByRole('checkbox', { name: 'Select all' })[0]!);
  });
  await checkList('PrintBarCodeBatch', { styleIds: ['10001'] }, () => press(/^labels_.*_plus$/));
  await checkList('BindStaff', undefined, async () => {
    fireEvent.changeText(await screen.findByPlaceholderText('Enter '), '7');
  });
  // The two tags handed over already count as unsaved, so it is enough to wait for the page.
  await checkList('RFIDBind', { scanData: unboundSampleTags(2) }, () => screen.findByText('Save'));
  await checkList('ColorSizeEdit', { editType: 0, ids: '2', callback() {} }, async () => {
    fireEvent.press(await screen.findByRole('checkbox', { name: 'Black' }));
  });
  const pictures = { images: [{ fileid: '1' }], colorDocs: [], colorIds: '1', onValueChange() {} };
  await checkList('SetGoodsColor', pictures, async () => {
    // The first press opens the choice of colours for the picture, the second picks one.
    fireEvent.press((await screen.findAllByText('Set colour'))[0]!);
    fireEvent.press((await screen.findAllByRole('radio'))[0]!);
  });
});

// The third column is the route parameter that carries the bill's id, since the delivery form
// expects it under another name than the other two.
test.each([
  ['RequireGoodsForm', requisitionKind, 'id'],
  ['SaleReturnGoodsNotiForm', customerReturnNoticeKind, 'id'],
  ['SaleDeliverBillForm', saleDeliveryKind, 'pk'],
] as const)('%s asks before it prints a bill without its changes', async (route, kind, name) => {
  // Handed to `renderPage` while still empty. `beforeLaunch` fills this same object, as the id is
  // known only once the service has its data, so it must not be replaced by a new object.
  const params = {} as NonNullable<RouteParams<typeof route>>;
  await renderPage(route, params, {
    login: SEPARATE_DELIVERY_LOGIN,
    beforeLaunch(service) {
      const { bizUnitId } = service.login(SEPARATE_DELIVERY_LOGIN).extProps;
      // Takes the first valid bill of the kind. The seed data must contain one, or reading its id
      // throws.
      const [bill] = bookOf(service.state.accountSet(bizUnitId)).validBills(kind);
      Object.assign(params, { [name]: bill!.id });
    },
  });
  await screen.findAllByTestId(/^spu_/);
  fireEvent.changeText(inputs().at(-1)!, 'Torn');
  fireEvent.press(screen.getByLabelText('More'));
  await pressText('Print');
  // A different question from `QUESTION`: it concerns printing the saved state, not leaving the
  // page.
  await screen.findByText(/as it was saved/);
});

// Data that arrives after opening must not count as a change by the user. If it did, the question
// would hold the page and the wait for another route would time out.
test('an untouched style is left without a question, also once its barcodes have loaded', async () => {
  await renderPage('GoodsForm', { id: '10003' }, ENGLISH);
  await screen.findByTestId('goods_name');
  goBack();
  await waitFor(() => expect(currentRoute().name).not.toBe('GoodsForm'));
});

test('on a pad, choosing another row asks before it replaces a changed form', async () => {
  await renderPage('GoodsList', undefined, { ...ENGLISH, pad: true });
  // Finds the styles by their numbers: a K, four digits and a hyphen at the start of the text.
  const rows = await screen.findAllByText(/^K\d{4}-/);
  fireEvent.press(rows[0]!);
  fireEvent.press(await screen.findByLabelText('Edit'));
  await type('goods_name', 'Half');
  fireEvent.press(rows[1]!);
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Cancel'));
  await screen.findByTestId('goods_name');

  // The same tap has to ask again, so one Cancel must not switch the question off.
  fireEvent.press(rows[1]!);
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Confirm'));
  await waitFor(() => expect(screen.queryByTestId('goods_name')).toBeNull());
});

test('on a pad, going back from the list asks before it closes a changed form beside it', async () => {
  await renderPage('GoodsList', undefined, { ...ENGLISH, pad: true });
  fireEvent.press((await screen.findAllByText(/^K\d{4}-/))[0]!);
  fireEvent.press(await screen.findByLabelText('Edit'));
  await type('goods_name', 'Half');
  // The first Back button is the list's, the last one belongs to the form beside it. `goBack`
  // would therefore leave the wrong pane.
  const leaveList = async () => fireEvent.press((await screen.findAllByLabelText('Back'))[0]!);
  await leaveList();
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Cancel'));
  expect(currentRoute().name).toBe('GoodsList');

  await leaveList();
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Confirm'));
  await waitFor(() => expect(currentRoute().name).not.toBe('GoodsList'));
});

test('on a pad, a tap beside the panel asks before it drops a new supplier', async () => {
  await renderPage('CustomerList', undefined, { ...ENGLISH, pad: true });
  act(() => showPickerPanel('ProviderSelect', {}));
  // Limits the search to the panel, so that an equal text on the customer list behind it cannot
  // match.
  const panel = within(await screen.findByTestId('side-panel'));
  fireEvent.press(await panel.findByText('Add'));
  await type('provider_form_nameshort', 'Half');
  const tapBeside = () => pressLater(screen.getAllByTestId('layer_mask')[0]!);
  tapBeside();
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Cancel'));
  // The field must still be inside the panel: neither the new supplier nor the picker around it
  // may have closed.
  expect(await panel.findByTestId('provider_form_nameshort')).toBeOnTheScreen();

  tapBeside();
  await screen.findByText(QUESTION);
  fireEvent.press(screen.getByText('Confirm'));
  await waitFor(() => expect(screen.queryByTestId('side-panel')).toBeNull());
});
