/*
 * Puts a new RFIDResultStore and its view into a sheet, which comes from the right in horizontal
 * mode and from the bottom otherwise. A horizontal opening keeps its time in UserStore, and
 * another one that comes less than REOPEN_MS later is ignored. Once the sheet has hidden, the time
 * goes back to 0, so it can be opened again at once.
 */
import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { rfidReader } from '@client/platform/rfid-reader';
import { REOPEN_MS, showSheet } from '@/components/rfid/showSheet';
import { detail_navigate } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import type { RFIDResultProps } from './RFIDResultProps';
import { RFIDResultStore } from './RFIDResultStore';
import { RFIDResultView } from './RFIDResultView';

function show(props: RFIDResultProps, isHorizontal: boolean) {
  const userStore = container.resolve(UserStore);
  const store = new RFIDResultStore(props);
  const { obstacle } = store.reader;
  // This returns before the time is stored, so a failed horizontal attempt doesn't hold back the
  // next one.
  if (obstacle) {
    if (rfidReader.isAvailable) detail_navigate('PersonalSettingScreen');
    return alertHelper.alert(obstacle);
  }
  if (isHorizontal) userStore.lastShowRFIDTime = Date.now();

  // `sheet` is assigned below, so a call to dismiss before showSheet has returned would throw.
  function dismiss(): Promise<void> {
    store.close();
    return sheet.hide();
  }
  const sheet = showSheet(
    <RFIDResultView store={store} dismiss={dismiss} isHorizontal={isHorizontal} />,
    isHorizontal ? 'right' : 'bottom',
    {
      onModalDidHidden() {
        userStore.lastShowRFIDTime = 0;
        props.onDismiss?.();
      },
    },
  );
}

export const RFIDResultViewModal = {
  /** Opens the sheet that reads tags for a bill, or tells the user why nothing can be read. */
  showRFIDResultView(props: RFIDResultProps): void {
    if (container.resolve(UserStore).horizontalMode) RFIDResultViewModal.showHorizonRFIDResultView(props);
    else show(props, false);
  },

  showHorizonRFIDResultView(props: RFIDResultProps): void {
    if (Date.now() - container.resolve(UserStore).lastShowRFIDTime >= REOPEN_MS) show(props, true);
  },
};
