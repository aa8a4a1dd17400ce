/*
 * Opens the spread of colours and sizes inside a rendered dialog host, while the test session's
 * service returns stock rows without names. The texts on screen then have to come from the record
 * of the style.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { waitingOrderOps } from '@client/contract/ordersToPick';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { act, render, screen } from '@testing-library/react-native';
import { WmsApi } from '../WmsApi';
import { GoodsInvApi } from './GoodsInvApi';
import { showChangeSkuModal } from './showChangeSkuModal';

const session = withKitSession();

test('colours that the stock does not name are named as in the record of their style', async () => {
  const jsonParam = { targetInvId: '3', orderType: 1 };
  const line = (await WmsApi.findWaitPickingOrders({ jsonParam })).data!.rows[0]!.items[0]!;
  const { data } = await GoodsInvApi.fetchAllGoodsInvNum({ styleid: line.styleId, invid: '3' });
  const stock = data!.dataList;
  // Dropping both names makes the completeness check in `loadStock` fail, so that it looks the
  // names up by `colorid` and `sizeid`.
  const nameless = stock.map(({ color, size, ...sku }) => sku);
  session.service.change(waitingOrderOps.stock, { data: { dataList: nameless } });
  render(
    <LocalizationProvider>
      <DialogHost />
    </LocalizationProvider>,
  );
  await act(() => showChangeSkuModal({ line, num: 1, invId: '3', onConfirm: jest.fn() }));
  // `stock` still has the names read before the service was changed.
  for (const { color } of stock) await screen.findAllByText(`${color} / ${line.size}`);
});
