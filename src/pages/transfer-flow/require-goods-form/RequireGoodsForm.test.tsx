import { dateUtil } from '@client/base/date/dateUtil';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { requireGoodsOps } from '@client/contract/requisitions';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { masterNavigator } from '@/core/navigation/masterNavigator';
import { requisitionKind } from '../../../../local-server/book/kinds/requisition';
import { trackedLines } from '../../../../local-server/book/progress';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';

const isOn = (route: string) => waitFor(() => expect(currentRoute().name).toBe(route));
const hasClosed = () => waitFor(() => expect(currentRoute().name).not.toBe('RequireGoodsForm'));

test('a requisition asks a warehouse for goods, without amounts and codes, until it is ended', async () => {
  const announced = jest.fn();
  const subscription = DeviceEventEmitter.addListener('RequireGoodsOrderDidChangedEvent', announced);
  const skus = [testLine({ sku: `${COAT}_1_1`, num: 10, price: 100, uniCodes: 'A' })];
  let shop!: TestShop;
  const service = await renderPage(
    'RequireGoodsForm',
    { skus, isFromCopy: true },
    {
      login: ENGLISH_LOGIN,
      beforeLaunch(started) {
        shop = new TestShop(started);
      },
    },
  );
  await screen.findByTestId(`spu_${COAT}`);
  expect(screen.queryByText(/Total amount|¥|£/)).toBeNull();
  await pressText('Save');
  await screen.findByText('Please select a warehouse first');

  await pressText(/^Supplying warehouse\*?$/);
  await isOn('ShopSelect');
  await screen.findByText('Dock Warehouse');
  expect(screen.queryByText('Market Street')).toBeNull();
  await pressText('Dock Warehouse');
  await isOn('RequireGoodsForm');
  await pressText('Save');
  await hasClosed();

  const [requisition] = shop.newBills(requisitionKind);
  expect(requisition).toMatchObject({
    shopId: '1',
    totalNum: '10',
    prodate: dateUtil.currentDate(),
    lines: [{ styleId: COAT, num: '10', uniCodes: [] }],
    extra: { targetinvid: '3', actid: '28' },
  });
  expect(service.callsOf(requireGoodsOps.save)[0]?.params['jsonparam']).not.toHaveProperty('totalsum');
  const id = requisition!.id;
  expect(announced.mock.calls).toEqual([[{ pk: id }]]);

  await act(async () => masterNavigator.navigate('RequireGoodsForm', { id }));
  await screen.findByText('Dock Warehouse');
  await pressText('Save');
  await hasClosed();
  expect(shop.book.get(id)).toMatchObject({ version: 2, lines: [{ num: '10' }] });

  await act(async () => masterNavigator.navigate('RequireGoodsForm', { id }));
  await screen.findByText('Dock Warehouse');
  fireEvent.press(screen.getByLabelText('More'));
  await pressText('End');
  await pressText('Confirm');
  await hasClosed();
  expect(trackedLines(shop.book)(shop.book.get(id))).toMatchObject([{ open: '0', terminated: '10' }]);
  expect(announced).toHaveBeenCalledTimes(3);
  subscription.remove();
});
