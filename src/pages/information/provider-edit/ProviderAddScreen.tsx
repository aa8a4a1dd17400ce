/*
 * Wraps the shared partner form for adding a provider, editing one or editing several. The route's
 * params choose the mode and go to the form as its target; after a save, finish informs the opener
 * and goes back.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PartnerForm } from '../partner-form/PartnerForm';
import { ProviderEditStore } from './ProviderEditStore';

function ProviderAdd({ navigation, route: { params = {} } }: ScreenProps<'ProviderAdd'>) {
  const { t } = useTranslation();
  const store = useLocalStore<ProviderEditStore>();
  // Used only without ids, as ids take precedence in the title below.
  const singleTitle = t(params.id ? 'editProvider' : 'newProvider');

  function finish() {
    toast.success(t('recordSaved'));
    // completeHandler is called only when the store holds a loaded provider, so not after adding
    // one. callback follows every save, before the screen goes back.
    if (store.providerModel) params.completeHandler?.();
    params.callback?.();
    if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <HeaderPage
      titleItem={params.ids ? t('editSeveralSuppliers') : singleTitle}
      onGoBack={askBeforeLeaving(store)}
    >
      <PartnerForm
        store={store}
        target={params}
        testIDPrefix="provider_form"
        isPadBilling={params.isPadBilling}
        onSaved={finish}
      />
    </HeaderPage>
  );
}

export const ProviderAddScreen = withLocalStore(ProviderAdd, ProviderEditStore);
