/*
 * Opens the form for a correction of what a customer owes. The route's customer and shop become
 * the store's preset, and the outcome is shown below the form with a hint about collecting a
 * payment. Unlike the provider's screen, it has one title for new and stored bills and hands the
 * form a right.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { useLayoutEffect } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { MoneyBillForm } from '../money-bill/MoneyBillForm';
import { AdjustmentOutcome } from './AdjustmentOutcome';
import { ReceivableAdjustBillEditStore } from './ReceivableAdjustBillEditStore';

function ReceivableAdjustBillEdit({ route: { params = {} } }: ScreenProps<'ReceivableAdjustBillEdit'>) {
  const { t } = useTranslation();
  const store = useLocalStore<ReceivableAdjustBillEditStore>();
  const { id, customerItem, shopItem, completeHandler } = params;
  // Must be a layout effect: it then precedes every passive effect of the commit, so that a form
  // built there already has the customer and the shop.
  useLayoutEffect(
    () => store.setPreset({ partner: customerItem, shop: shopItem }),
    [store, customerItem, shopItem],
  );
  return (
    <MoneyBillForm
      title={t('_customer.receAdjust')}
      store={store}
      id={id}
      right={permissionMap.finance.receivableAdjust.add}
      completeHandler={completeHandler}
    >
      <AdjustmentOutcome
        store={store}
        hint={t('_finance.collectPaymentHint', { payment: t('collection') })}
      />
    </MoneyBillForm>
  );
}

export const ReceivableAdjustBillEditScreen = withLocalStore(
  ReceivableAdjustBillEdit,
  ReceivableAdjustBillEditStore,
);
