/*
 * Shows the staff ranking and opens the sales of the pressed staff member for the same period and
 * shop. The store holds the rows and also the element at the right of the title, which this
 * component sets according to the user's permissions. The rows are loaded again when a customer
 * bill changes while the ranking is on the screen.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { useLayoutEffect } from 'react';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { useNavigation } from '@/core/navigation/useNavigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { ListSumView } from '../list-sum/ListSumView';
import { MoreLink } from './MoreLink';
import type { SellerListSumStore } from './SellerListSumStore';

/** The seller ranking, whose rows open the sales of a staff member. */
export function SellerRanking({ store }: { store: SellerListSumStore }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const isShown = useScreenFocus();
  const seesAmounts = useGlobalData(BizParamsStore).isSalesshowmoney();
  // The hook stands before the && so that it runs in every render. With seesAmounts in front it
  // would be skipped for some users, which breaks React's rule on the order of hooks.
  const seesCommission =
    useGlobalData(PermissionSvc).hasPermission(permissionMap.basicMessage.staff.detail.id) && seesAmounts;
  // The link is put into the store before the paint, so it doesn't appear late. Without the
  // permission, undefined removes a link set earlier.
  useLayoutEffect(() => {
    const open = () => navigation.navigate('StaffCommission');
    store.setRightItem(
      seesCommission ? <MoreLink title={t('staffCommission.title')} onPress={open} /> : undefined,
    );
  }, [store, navigation, seesCommission, t]);

  // In the desktop display mode the ranking stays shown beside a bill.
  useBillChanges('customers', () => isShown && store.refresh());
  // The report gets the period and shop that the store holds at the moment of the press, so it
  // matches the ranking's current choice.
  return (
    <ListSumView
      store={store}
      isShown={isShown}
      onRowPress={({ id, name }) =>
        navigation.navigate('StaffSumDetailScreen', {
          ...store.period,
          ...{ shopId: store.currentShopId, shopName: store.currentShopName },
          ...{ staffId: id, staffName: name, isFromStatistics: true },
        })
      }
    />
  );
}
