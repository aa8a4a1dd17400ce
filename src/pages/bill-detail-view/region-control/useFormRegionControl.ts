import { useTranslation } from '@client/base/i18n/localization';
import type { CoreBillFormStore, MenuEntry } from '@/billing/CoreBillFormStore';
import type { BillFormParams } from '@/billing/screen/BillFormParams';
import { useNavigation } from '@/core/navigation/useNavigation';
import { getFormRegionControlBillSource } from './billSource';
import { useBillRegionControl } from './useBillRegionControl';

/**
 * The area-control entry of a sales form's menu, if it is offered, and its action. Pending bills open the page
 * without a bill, as do those for which `hasNoSource` holds.
 */
export function useFormRegionControl(store: CoreBillFormStore, params: BillFormParams, hasNoSource = false) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const billRegionControl = useBillRegionControl();

  function currentBillRegionControlSource() {
    if (hasNoSource || params.isFromPending || params.pendingBill || store.pendingBillSaves > 0)
      return undefined;
    return getFormRegionControlBillSource(store.billType, {
      routeId: params.isFromCopy ? undefined : params.id,
      model: store.getModel(),
      modified: store.formHash ? store.getFormHash() !== store.formHash : undefined,
      customer: store.customer,
      skus: store.skus,
    });
  }

  const entries: MenuEntry[] = billRegionControl ? [{ key: 'regionControl', title: t('regionControl') }] : [];
  return {
    entries,
    open() {
      const result = billRegionControl?.(currentBillRegionControlSource);
      if (result) navigation.push('RegionControl', { ...result, title: t('regionControl') });
    },
  };
}
