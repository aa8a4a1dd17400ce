import { alertHelper } from '@client/base/dialogs/alertHelper';
import { slideModal } from '@client/base/dialogs/slideModal';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { ReplenishModal, type ReplenishModalProps } from './ReplenishModal';

/** Goods without a provider can't be ordered from one, so they get a message in place of the sheet. */
export function showReplenishModal(props: Omit<ReplenishModalProps, 'onClose'>): void {
  if (!numberOf(props.style.dwId)) {
    alertHelper.alert(i18n.t('goodsWithoutSupplier'));
    return;
  }
  const sheet = slideModal.show(<ReplenishModal {...props} onClose={() => sheet.hide()} />);
}
