/*
 * Builds menu entries, each a translated title with a function that opens its page. An entry
 * without permission is still listed, and pressing it shows a message instead of navigating.
 */
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { Navigation } from '@/core/navigation/Navigation';
import type { SaleDeliverNewBillStore } from './SaleDeliverNewBillStore';

/** The menu entries that lead to earlier deliveries and to reports. */
export function deliveryPages(
  { permissionObj, bizParamsStore }: SaleDeliverNewBillStore,
  { navigate }: Pick<Navigation, 'navigate'>,
) {
  // isAllowed is evaluated when the list is built, so a later change of permission needs a new
  // list. The body of go runs only on the press, which is also when isNewStyle() picks one of the
  // two analysis tables.
  const page = (title: TextKey, isAllowed: boolean, go: () => void) => ({
    title: i18n.t(title),
    open: () => (isAllowed ? go() : toast.show(i18n.t('noPermission'))),
  });
  return [
    page('_table.deliverList', permissionObj.saleDeliverHistory, () => navigate('SaleDeliverHistory')),
    page('_table.deliverDetails', permissionObj.saleDeliverHistoryDetails, () =>
      navigate('SaleDeliverHistoryDetails'),
    ),
    page('_table.saleDeliverAnalyse', permissionObj.saleDeliverAnalyseTable, () =>
      navigate(bizParamsStore.isNewStyle() ? 'SaleDeliverOweAnalyseTable' : 'SaleDeliverAnalyseTable'),
    ),
    page('_table.saleDeliverNewAnalyse', permissionObj.saleDeliverNewAnalyseTable, () =>
      navigate('SaleDeliverNewAnalyseTable'),
    ),
  ];
}
