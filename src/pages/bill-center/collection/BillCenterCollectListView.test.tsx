/*
 * Opens the bill centre on its collections with one collection already posted to the local
 * server's book, presses the first void button and reads the question that appears.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { bookOf } from '../../../../local-server/book/bookOf';
import { collectionKind } from '../../../../local-server/book/kinds/collection';
import { BillCenterItemType } from '../BillCenterItemType';

test('the question before a collection is voided leaves out what a logistics company still has to pay over', async () => {
  await renderPage(
    'BillCenter',
    { type: BillCenterItemType.collection },
    {
      beforeOpen(service) {
        // The collection settles 50 in all, but the question may name only the 30 paid by WeChat.
        // The 20 under `finpay_agency` must not appear in it.
        const payments = [
          { way: 'finpay_weixinpay' as const, accountId: '', amount: '30' },
          { way: 'finpay_agency' as const, accountId: '', amount: '20' },
        ];
        const collection = { shopId: '1', partnerId: '2002', payments };
        bookOf(service.state.accountSet('7001')).post(collectionKind, collection, { operatorId: '101' });
      },
    },
  );
  fireEvent.press((await screen.findAllByLabelText('Void'))[0]!);
  // The whole text has to match, so an added mention of ¥20 would fail the test as well.
  await screen.findByText('Void this bill? ¥30 goes back to the customer by WeChat Pay');
});
