/*
 * Shows the form that adds a customer, or edits several if the route brings `ids`, and handles the
 * end of a save. The form and the question before leaving work on the same local store, and the
 * form hands the response of a save to `finish`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { BatchEditResult } from '@client/contract/customers';
import type { SaveResult } from '@client/contract/operation';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { PartnerForm } from '../partner-form/PartnerForm';
import { buildBatchAdjustMessage } from './batchAdjustMessage';
import { CustomerEditStore } from './CustomerEditStore';

function CustomerAdd({ navigation, route: { params = {} } }: ScreenProps<'CustomerAdd'>) {
  const { t } = useTranslation();
  const store = useLocalStore<CustomerEditStore>();

  function finish(response: SaveResult & BatchEditResult) {
    const skipped = buildBatchAdjustMessage(response, t);
    // A response with nothing to report gives no message, and the short toast appears instead.
    if (skipped) alertHelper.alert(skipped);
    else toast.success(t('recordSaved'));
    // Skipped customers do not hold this back, as others of the batch may have been changed.
    params.completeHandler?.(response.val);
    if (navigation.canGoBack()) navigation.goBack();
  }

  return (
    <HeaderPage
      titleItem={t(params.ids ? '_partner.editCustomers' : '_partner.newCustomer')}
      onGoBack={askBeforeLeaving(store)}
    >
      <PartnerForm store={store} target={params} testIDPrefix="customer_form" onSaved={finish} />
    </HeaderPage>
  );
}

export const CustomerAddScreen = withLocalStore(CustomerAdd, CustomerEditStore);
