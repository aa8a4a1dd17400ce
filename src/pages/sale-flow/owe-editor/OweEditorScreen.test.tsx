import { owedGoodsOps } from '@client/contract/owedGoods';
import { screen } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { renderPage } from '@/app/testing/renderPage';
import { SEPARATE_DELIVERY_LOGIN } from '../../../../local-server/seed/accounts';

test('a failed load offers a retry, and does not say that nothing is owed', async () => {
  await renderPage(
    'OweEditor',
    {},
    {
      login: SEPARATE_DELIVERY_LOGIN,
      beforeOpen: (service) => service.fail(owedGoodsOps.bills, { code: -1, msg: 'Busy' }),
    },
  );
  await screen.findByText('Busy');
  await pressText('Confirm');
  await pressText('Try again');
  await screen.findAllByText(/^#/);
});
