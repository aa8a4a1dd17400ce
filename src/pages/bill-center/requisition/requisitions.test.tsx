/*
 * Opens the bill center on the requisitions and checks where a press leads from each of the two
 * lists.
 */
import { permissionMap } from '@client/contract/permissions';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { BillCenterItemType } from '../BillCenterItemType';

const type = BillCenterItemType.requireGoods;

test('a requisition opens its form, also for a user who may only end or print it', async () => {
  // Taking away `add` alone leaves `finish` and `print`, the other rights of the tabs.
  const withoutRights = [permissionMap.requireGoods.add.id];
  await renderPage('BillCenter', { type }, { login: '13800000015', withoutRights });
  fireEvent.press((await screen.findAllByText(/^#YH/))[0]!);
  await waitFor(() => expect(currentRoute()).toMatchObject({ name: 'RequireGoodsForm' }));
});

test("the title of a requisition's line opens the goods", async () => {
  await renderPage('BillCenter', { type, tab: 'byDetails' }, { login: '13800000015' });
  await screen.findAllByText(/^#YH/);
  // Matches a style number with a space after it, such as "A12-3 ". This query doesn't wait, hence
  // the search for a bill number before it.
  fireEvent.press(screen.getAllByText(/^[A-Z]\d+-\d+ /)[0]!);
  await waitFor(() => expect(currentRoute().name).toBe('GoodsDetails'));
});
