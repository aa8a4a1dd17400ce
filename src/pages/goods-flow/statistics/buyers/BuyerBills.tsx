/*
 * Lists the bills held by the given store and opens one on a tap. The caller owns the store and
 * must set its scope before this mounts, because the table asks for its first page right after
 * mounting.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { BuyerBillRow } from '@client/contract/goodsStatistics';
import { permissionMap } from '@client/contract/permissions';
import { useCallback, useMemo } from 'react';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { RecordsTable } from './RecordsTable';
import type { GoodsCustomerBuyFlowStore } from './StyleRecordsStore';

export function BuyerBills({ store }: { store: GoodsCustomerBuyFlowStore }) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const permissionSvc = useGlobalData(PermissionSvc);
  // Sorting is off in all the columns because the store's requestPage sends no sort parameters.
  // The memo keeps the same array between renders until the language function changes.
  const columns = useMemo(
    () =>
      [
        { dataIndex: 'billno', title: t('billNo'), width: 120 },
        { dataIndex: 'num', title: t('num'), width: 72, isFigure: true },
        { dataIndex: 'total', title: t('money'), width: 80, isFigure: true },
        { dataIndex: 'prodate', title: t('date'), width: 104, align: 'right' as const },
      ].map((column) => ({ ...column, disableSort: true })),
    [t],
  );
  const openBill = useCallback(
    ({ mainid, stylename }: BuyerBillRow) => {
      // The permission is checked on the tap, so the rows stay visible to users who may not open a
      // bill; they get a message and no navigation happens.
      if (!permissionSvc.hasPermission(permissionMap.sale.detail.id)) return toast.show(t('noPermission'));
      navigation.navigate('BillFormDetail', {
        pk: mainid,
        filterField: stylename,
        filterStyleId: String(store.scope.styleid),
      });
    },
    [navigation, permissionSvc, store, t],
  );
  return <RecordsTable store={store} columns={columns} onRowClick={openBill} />;
}
