import { container } from '@client/base/container/storeContainer';
import { requisitionTransferOps } from '@client/contract/requisitions';
import { act, screen, waitFor } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { requisitionKind } from '../../../../local-server/book/kinds/requisition';
import { pricedLine } from '../../../../local-server/book/lines';
import { ENGLISH_LOGIN } from '../../../../local-server/seed/accounts';
import { COAT, TestShop } from '../../../../local-server/TestShop';
import { TransferOutByRequireFormStore } from './TransferOutByRequireFormStore';

test('a requisition that was answered leaves the list, also if the response was lost', async () => {
  let shop!: TestShop;
  const service = await renderPage('TransferOutByRequireGoods', undefined, {
    login: ENGLISH_LOGIN,
    beforeLaunch(started) {
      shop = new TestShop(started);
      const line = pricedLine(
        { styleId: COAT, colorId: '1', sizeId: '1' },
        { num: '4', price: '0', cost: '0' },
      );
      const head = { shopId: '2', lines: [line], extra: { targetinvid: '1' } };
      shop.book.post(requisitionKind, head, { operatorId: '105' });
    },
  });
  const { id, billno } = shop.newBills(requisitionKind)[0]!;
  await screen.findByText(`#${billno}`);
  const form = container.resolve(TransferOutByRequireFormStore);
  form.setID(id);
  await act(() => form.loadForm());
  form.counter.matchAll();
  service.loseAnswer(requisitionTransferOps.save, 20);
  await act(() => expect(form.save()).rejects.toThrow());
  await waitFor(() => expect(screen.queryByText(`#${billno}`)).toBeNull());
});
