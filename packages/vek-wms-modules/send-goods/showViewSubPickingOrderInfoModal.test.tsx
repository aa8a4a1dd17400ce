/*
 * Opens the sheet of merged bills in a real dialog host and checks when the undo button is
 * offered: with one merged part it is there, and with an empty answer the empty view takes its
 * place. Both rows use a bill that is picked but not delivered.
 */
import { DialogHost } from '@client/base/dialogs/DialogHost';
import { LocalizationProvider } from '@client/base/i18n/localization';
import { pickingBillOps } from '@client/contract/pickingBills';
import { PickingBillFlag } from '@client/contract/warehouse';
import { withKitSession } from '@client/vek-component/testing/kitTestSession';
import { act, render, screen } from '@testing-library/react-native';
import { showViewSubPickingOrderInfoModal } from './showViewSubPickingOrderInfoModal';

const session = withKitSession();

test.each([
  ['can be undone', [{ id: '2', billNo: 'P2' }], 'P2', true],
  ['that has never happened can not be undone', [], 'Nothing to show yet', false],
])('a merge %s', async (_, rows, shown, canBeUndone) => {
  session.service.respond(pickingBillOps.parts, { code: 0, data: { rows } });
  render(
    <LocalizationProvider>
      <DialogHost />
    </LocalizationProvider>,
  );
  const pickingOrder = { id: '1', flag: PickingBillFlag.Picked };
  await act(async () => showViewSubPickingOrderInfoModal({ pickingOrder, onSuccess: jest.fn() }));
  // Waits for the loaded content first. The button is missing while loading too, so looking for it
  // earlier would let the second row pass without proof.
  await screen.findByText(shown, { exact: false });
  expect(screen.queryByText('Undo merge') !== null).toBe(canBeUndone);
});
