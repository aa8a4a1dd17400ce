import { container } from '@client/base/container/storeContainer';
import { orderNeedOps } from '@client/contract/purchaseOrders';
import { saleOrderOps } from '@client/contract/saleOrders';
import { AppMode } from '@client/contract/values';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { runInAction } from 'mobx';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { testLine } from '@/billing/lines/testLines';
import { AppStore } from '@/core/app/AppStore';
import { emptyBookOf } from '../../../../local-server/book/bookOf';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { styles } from '../../../../local-server/seed/goods';
import { partners } from '../../../../local-server/seed/partners';
import { testRequester } from '../../../../local-server/testRequester';

test('a warehouse orders from the provider what a sale order needs, with or without the stock', async () => {
  let provider = '';
  const service = await renderPage('PurchaseOrderBySaleOrderList', undefined, {
    login: ENGLISH_LOGIN,
    async beforeLaunch(started) {
      const set = started.state.accountSet('7007');
      emptyBookOf(set);
      provider = set.table(partners).get(set.table(styles).get('10003').dwid).name;
      const details = [testLine({ sku: '10003_2_3', num: 10 })];
      await testRequester(started, ENGLISH_LOGIN)(saleOrderOps.save, {
        jsonparam: { action: 'add', clientid: '2002', details },
      });
    },
    beforeOpen: () =>
      runInAction(() => {
        container.resolve(AppStore).currentMode = AppMode.WMS_PRO;
      }),
  });
  await pressText(provider);
  await screen.findByTestId('spu_10003');
  fireEvent(screen.getByTestId('provider_order_deduct_inventory_switch'), 'valueChange', true);
  await pressText('Save');
  await waitFor(() => expect(currentRoute().name).toBe('BillSuccess'));
  const sent = service.callsOf(orderNeedOps.save).at(-1)?.params['jsonparam'];
  expect(sent).toMatchObject({ details: [{ num: 10 }] });
});
