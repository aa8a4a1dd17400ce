/*
 * Drives the rendered list pages through two user tasks: filtering by the sending shop as a user
 * of one shop, and exporting a list in a chosen format.
 */
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { View } from 'react-native';
import { pressText } from '@/app/testing/pressText';
import { currentRoute, renderPage } from '@/app/testing/renderPage';
import { SECOND_SHOP_LOGIN } from '../../../../local-server/seed/accounts';

test.each(['TransferInList', 'TransferDetailIn'] as const)(
  'a user of one shop can filter %s by the shop that sent the goods',
  async (route) => {
    await renderPage(route, undefined, { login: SECOND_SHOP_LOGIN });
    fireEvent.press((await screen.findAllByLabelText(/^Filter/))[0]!);
    expect(screen.queryByText('Receiving shop')).toBeNull();
    await pressText(/^Select (the sending )?shop$/);
    await waitFor(() => expect(currentRoute().name).toBe('ShopSelect'));
    await screen.findByText('Market Street');
  },
);

test.each([
  ['TransferOutList', 'TransferOUTExportChangedSuccessEvent', ''],
  ['TransferInList', 'TransferINExportChangedSuccessEvent', 'Received'],
] as const)('%s announces the chosen export format and exports its list', async (route, event, tab) => {
  // Gives each measured view a fixed place, x 300 and y 0 at 44 by 44, because the callback must
  // be called with numbers.
  jest
    .spyOn(View.prototype as unknown as View, 'measureInWindow')
    .mockImplementation((tell) => tell(300, 0, 44, 44));
  const heard = jest.fn();
  const subscription = DeviceEventEmitter.addListener(event, heard);
  await renderPage(route, undefined);
  // The empty string skips this step, so the outgoing list is exported without a tab change.
  if (tab) await pressText(tab);
  fireEvent.press(await screen.findByLabelText('Export'));
  await pressText('Export as PDF');
  await waitFor(() => expect(currentRoute().name).toBe('PDF'));
  // Comparing all calls also proves that the event fired exactly once.
  expect(heard.mock.calls).toEqual([[{ key: 'PDF' }]]);
  subscription.remove();
});
