/*
 * Opens the form for a correction of what is owed to a provider, new or stored. The route's
 * provider and shop go into the store as a preset, and the form gets the store, the id and the
 * completion handler. Below it, the outcome is shown with a hint that names the purchase bill and
 * its offset.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { MoneyBillForm } from '../money-bill/MoneyBillForm';
import { AdjustmentOutcome } from './AdjustmentOutcome';
import { DueAdjustEditStore } from './DueAdjustEditStore';

function DueAdjustEdit({ route: { params = {} } }: ScreenProps<'DueAdjustEdit'>) {
  const { t } = useTranslation();
  const store = useLocalStore<DueAdjustEditStore>();
  const { id, providerItem, shopItem, completeHandler } = params;
  // Layout effects run before the passive effects of a commit, those of children included, so a
  // form built in such an effect finds the preset.
  useLayoutEffect(
    () => store.setPreset({ partner: providerItem, shop: shopItem }),
    [store, providerItem, shopItem],
  );
  return (
    <MoneyBillForm title={t(id ? 'edit' : 'add')} store={store} id={id} completeHandler={completeHandler}>
      <AdjustmentOutcome
        store={store}
        hint={t('_finance.paySupplierHint', {
          bill: t('_billing.purchaseBilling'),
          offset: t('_billing.offset'),
        })}
      />
    </MoneyBillForm>
  );
}

export const DueAdjustEditScreen = withLocalStore(DueAdjustEdit, DueAdjustEditStore);
