/*
 * Drives a rendered sale bill form against a local service, from the camera button to what the
 * user sees on the bill. Each test opens the picture search and then calls the `onGoodsSelect`
 * found in its route parameters, so no picture is needed. The first goes through the quick order
 * for several styles, the second through the entry page for one.
 */
import { i18n } from '@client/base/i18n/i18n';
import { selectMatOps } from '@client/contract/selectMats';
import type { GoodsChoice } from '@client/vek-component/picture-search/SearchGoodsByPic';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import type { RouteParams } from '@/core/navigation/RouteParamList';
import { ENGLISH_LOGIN } from '../../../local-server/seed/accounts';
import { styles } from '../../../local-server/seed/goods';
import type { SelectMatDetailParams } from '../goods/pickingParams';
import { testLine } from '../lines/testLines';

const press = async (testID: string) => void fireEvent.press(await screen.findByTestId(testID));

test('a quick order needs a quantity, asks about merging, and is added once after two presses', async () => {
  const service = await renderPage(
    'SaleBillForm',
    { skus: [testLine({ sku: '10003_16_5', num: 40 })], customerItem: { id: '2002', title: 'Ann' } },
    {
      login: ENGLISH_LOGIN,
      // With a return period and a customer, `checkSaleReturnExpire` requests the purchases even
      // when nothing is returned. That gives the test a request to hold back.
      beforeLaunch: ({ state }) => state.accountSet('7007').params.set('sales_backmat_expiredays', '30'),
    },
  );
  await press('bill_picture_search');
  await waitFor(() => expect(currentRoute().name).toBe('SearchGoodsByPic'));
  const style = service.state.accountSet('7007').table(styles).get('10003');
  const goods: GoodsChoice['goods'] = [{ ...style, imgUrl: '', __selected: true }];
  const search = currentRoute().params as RouteParams<'SearchGoodsByPic'>;
  act(() => search?.onGoodsSelect?.({ goods, isMultiSelect: true }));

  await press('order_confirm');
  await screen.findByText(i18n.t('enterQuantityAboveZero'), { includeHiddenElements: true });
  await press('order_all_plus');
  await press('order_row_0_plus');
  const release = service.hold(selectMatOps.returnCheck);
  // `waitFor` runs the whole callback again until the second request is out, so the button may be
  // pressed more than once here.
  await waitFor(() => {
    fireEvent.press(screen.getByTestId('order_confirm'));
    expect(service.callsOf(selectMatOps.returnCheck)).toHaveLength(2);
  });
  // Pressed while the answers are still held. It must not start another check, which the unchanged
  // count of two at the end proves.
  await press('order_confirm');
  release();
  fireEvent.press(await screen.findByText(i18n.t('merge'), { includeHiddenElements: true }));

  // The two plus buttons gave the row 2 pieces, and merging adds them to the 40 on the bill.
  await screen.findAllByText('42');
  expect(currentRoute().name).toBe('SaleBillForm');
  expect(service.callsOf(selectMatOps.returnCheck)).toHaveLength(2);
});

test('one style that is found by its picture is added with a message, while the search stays open', async () => {
  const service = await renderPage('SaleBillForm', undefined, { login: ENGLISH_LOGIN });
  await press('bill_picture_search');
  await waitFor(() => expect(currentRoute().name).toBe('SearchGoodsByPic'));
  const style = service.state.accountSet('7007').table(styles).get('10003');
  const search = currentRoute().params as RouteParams<'SearchGoodsByPic'>;
  act(() =>
    search?.onGoodsSelect?.({ goods: [{ ...style, imgUrl: '', __selected: true }], isMultiSelect: false }),
  );
  await waitFor(() => expect(currentRoute().name).toBe('SelectMatDetail'));
  const { completeHanlder } = currentRoute().params as SelectMatDetailParams;
  // Stands for the user confirming 3 pieces on the entry page, and the count comes back in the
  // message.
  act(() => completeHanlder?.([testLine({ sku: '10003_16_5', num: 3 })], false, {}));
  await screen.findByText(`${style.name}: 3 pcs added`, { includeHiddenElements: true });
});
