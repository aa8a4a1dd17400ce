import { modalPortal } from '@client/base/dialogs/modalPortal';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { SwitchShop, type SwitchShopProps } from './SwitchShop';

const show = (props: Omit<SwitchShopProps, 'onClose'>) => {
  const modal = modalPortal.show(<SwitchShop {...props} onClose={() => modal.hide()} />, {
    maskClosable: false,
    animation: false,
    unique: true,
  });
};

/** Lets the user move to another shop. Open pages reload what depends on it. */
export const switchShop = (): void =>
  show({
    showSearchText: true,
    onSwitchSuccess: () => EventBus.emit(EventTypes.REMOTE_CONFIG_CHANGED, { type: 'all', codes: [] }),
  });

/** Lets the user move to another warehouse. */
export const switchWarehouse = (onSwitchSuccess: () => void): void =>
  show({ type: 'warehouse', showSearchText: true, onSwitchSuccess });
