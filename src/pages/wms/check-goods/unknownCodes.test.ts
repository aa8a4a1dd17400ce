/*
 * Gives both check stores a code that matches no goods, and expects a toast and the failure sound
 * instead of a dialog. The stores come straight from the container, with a test server and session
 * but no page.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { soundPlayer } from '@client/platform/sound/simulator';
import { startLoadedTestSession } from '@/core/session/loadedTestSession';
import { TestService } from '../../../../local-server/testing';
import { DeliverBillVerifyStore } from './DeliverBillVerifyStore';
import { PickingBillCheckStore } from './PickingBillCheckStore';

test('a code that names no goods opens no dialog, which would refuse the next scan', async () => {
  const service = await TestService.start();
  await startLoadedTestSession(service);
  const alerts = jest.spyOn(alertHelper, 'alert').mockImplementation(() => {});
  const toasts = jest.spyOn(toast, 'show');
  for (const { counter } of [
    container.resolve(PickingBillCheckStore),
    container.resolve(DeliverBillVerifyStore),
  ]) {
    // Emptied for each store, because the whole list of played sounds is compared below.
    soundPlayer.played = [];
    await counter.handleBarCodeByTip('nothing', 'pda');
    expect(toasts.mock.lastCall?.[0]).toMatch(/No matching goods/);
    expect(soundPlayer.played).toEqual(['add_mat_failure.mp3']);
    // Without this the toast of the first store could satisfy the check for the second.
    toasts.mockClear();
  }
  expect(alerts).not.toHaveBeenCalled();
  await service.stop();
});
