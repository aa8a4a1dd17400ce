import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';

const SECOND_SHOP_MANAGER = '13800000016';

test.each(['TransferInList', 'TransferDetailIn'] as const)(
  'a user of one shop can filter %s by the shop that sent the goods',
  async (route) => {
    await renderPage(route, undefined, { login: SECOND_SHOP_MANAGER });
    fireEvent.press((await screen.findAllByLabelText(/^Filter/))[0]!);
    expect(screen.queryByText('Receiving shop')).toBeNull();
    await pressText(/^Select (the sending )?shop$/);
    await waitFor(() => expect(currentRoute().name).toBe('ShopSelect'));
    await screen.findByText('Market Street');
  },
);
