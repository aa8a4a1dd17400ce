/*
 * Checks that the bill page recovers from a failed request: the error alert is confirmed, retry is
 * pressed, and the bill number's row must then appear.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { customerBalanceOps } from '@client/contract/balances';
import { fireEvent, screen } from '@testing-library/react-native';
import { renderPage } from '@/app/testing/renderPage';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';

test('a bill that failed to load can be loaded again', async () => {
  // Filled in by beforeOpen, which changes this same object. The pk has to be that of an existing
  // bill, so that the retry can find it.
  const params = { pk: '' };
  await renderPage('CustomerTotalCreditDetailsForm', params, {
    async beforeOpen(service) {
      const page = { curpageno: 1, pagesize: 1 };
      const { dataList } = await container
        .resolve(CustomerSumApi)
        .fetchCustomerTotalCreditAllStatisticsList(page);
      params.pk = dataList![0]!.id;
      service.fail(customerBalanceOps.bill, { code: -1, msg: 'Closed' });
    },
  });
  fireEvent.press(await screen.findByText('Confirm'));
  fireEvent.press(await screen.findByRole('button', { name: i18n.t('retry') }));
  await screen.findByText(i18n.t('billNo'));
});
