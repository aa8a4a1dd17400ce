/*
 * Edits the collection details that the route hands over and gives the result back through the
 * route's handlers. Confirming calls completeHandler, while leaving in another way calls
 * editCompletedHandler if there is one.
 */
import { container, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useEffect, useLayoutEffect, useRef } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { AgencyForm } from './AgencyForm';
import { SaleBillAgencyEditStore } from './SaleBillAgencyEditStore';

function AgencyEdit({ navigation, route: { params } }: ScreenProps<'SaleBillAgencyEdit'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleBillAgencyEditStore>();
  // A ref, because the cleanup below must read the latest value and a change need not render.
  const hasResult = useRef(false);

  // The store starts without items, so this has to run before anything reads its fields. The
  // amount is hidden from users who may not see money.
  useLayoutEffect(
    () => store.setData(params.data, !container.resolve(BizParamsStore).isShowMoney()),
    [store, params],
  );
  useEffect(
    () => () => {
      // Runs on unmounting, and also for the old params if the route gets new ones.
      if (!hasResult.current) params.editCompletedHandler?.();
    },
    [params],
  );

  function confirm() {
    if (store.refusal) return toast.show(store.refusal);
    // Must be set before goBack, since unmounting the screen reads it and would otherwise report a
    // cancelled edit.
    hasResult.current = true;
    navigation.goBack();
    params.completeHandler(store.getAgencyData());
  }

  return <AgencyForm title={t('agencyPay')} store={store} onConfirm={confirm} />;
}

/** Enters the money that a logistics company collects from the customer. */
export const SaleBillAgencyEditScreen = withLocalStore(AgencyEdit, SaleBillAgencyEditStore);
