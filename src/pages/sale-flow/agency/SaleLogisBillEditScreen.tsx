/*
 * Loads the bill named by the route into its store, shows the shared form with a load status until
 * that succeeds, and saves on confirmation. A successful save first informs the caller, then
 * closes the screen.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { AgencyForm } from './AgencyForm';
import { SaleLogisBillEditStore } from './SaleLogisBillEditStore';

/** Changes the logistics of a saved sales bill. */
export const SaleLogisBillEditScreen = withLocalStore(function SaleLogisBillEdit({
  navigation,
  route: { params },
}: ScreenProps<'SaleLogisBillEdit'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleLogisBillEditStore>();
  // `load` resolves without a value, so it is mapped to true to tell a loaded bill from one still
  // on its way.
  const { value: isLoaded, error, reload } = useLoaded(() => store.load(params.pk).then(() => true));

  async function save() {
    // A refusal is shown as a toast and nothing is sent.
    if (store.refusal) return toast.show(store.refusal);
    const { ok } = await runWithLoading(() => store.save(), { success: t('operateSuccess') });
    // After a failed save the screen stays open with its input.
    if (!ok) return;
    params.completeHandler?.();
    navigation.goBack();
  }

  return (
    <AgencyForm title={t('_logistics.title')} store={store} confirmText={t('save')} onConfirm={save}>
      {!isLoaded && <LoadStatus error={error} onRetry={reload} />}
    </AgencyForm>
  );
}, SaleLogisBillEditStore);
