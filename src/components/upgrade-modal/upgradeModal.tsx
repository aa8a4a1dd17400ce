/*
 * Puts the upgrade card into `modalPortal` and hides it again. Without a message `show` passes an
 * empty one, which makes the card load its own.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import type { UpgradeMessage } from '@client/contract/home';
import { UpgradeModalView } from './UpgradeModalView';

/** The prompt that announces a newer client. */
export const upgradeModal = {
  show(message: UpgradeMessage = {}, onHidden?: () => void): void {
    modalPortal.show(<UpgradeModalView {...message} />, {
      unique: true,
      animation: false,
      onModalDidHidden: onHidden,
    });
  },

  dismiss: () => modalPortal.hide(),
};
