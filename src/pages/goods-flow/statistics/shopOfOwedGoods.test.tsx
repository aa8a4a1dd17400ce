/*
 * Renders the statistics page and reads from the recorded service calls which shop the owed goods
 * were asked for. A shop chosen on a page above must cause no call; the same choice on the style's
 * page must cause one.
 */
import { owedGoodsOps } from '@client/contract/owedGoods';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { act, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { masterNavigator } from '@/core/navigation/masterNavigator';

test("the owed goods follow the shop that is chosen on the style's page, but not that of the total stock", async () => {
  // Separate deliveries must be on, or the page shows no owed list and sends no such request.
  const service = await renderPage(
    'GoodsStatisticsScreen',
    { param: { id: '10001' } },
    { beforeLaunch: ({ state }) => state.accountSet('7001').params.set('sales_deliver_separate_mode', '1') },
  );
  const shopsAsked = () =>
    service
      .callsOf(owedGoodsOps.saleGroups)
      .map(({ params }) => (params['jsonParam'] as { shopId?: string }).shopId);
  // A drop-down opens only with a measured layout.
  const chooseShop = (index: number) =>
    act(async () => screen.UNSAFE_getAllByType(DropDownBase).at(-1)?.props.onSelect?.(index));
  await waitFor(() => expect(shopsAsked()).toEqual(['1']));
  await act(async () => masterNavigator.navigate('TotalGoodsInv', { pk: '10001' }));
  await waitFor(() => expect(currentRoute().name).toBe('TotalGoodsInv'));
  await screen.findByTestId('stock_shop');
  await chooseShop(2);
  await act(async () => masterNavigator.dispatch({ type: 'GO_BACK' }));
  // Still the first call alone: the choice on the stock page was not taken over.
  expect(shopsAsked()).toEqual(['1']);
  // Back on the style's page, `.at(-1)` finds its drop-down.
  await chooseShop(2);
  await waitFor(() => expect(shopsAsked()).toEqual(['1', '2']));
});
