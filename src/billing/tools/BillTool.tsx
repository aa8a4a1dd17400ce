import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { observer } from 'mobx-react-lite';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BillType } from '../BillType';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { GoodsBarButton } from '../widgets/goods/GoodsBarButton';
import { showBillToolAlert } from './showBillToolAlert';

const TOOL_RIGHTS: Partial<Record<BillType, string>> = {
  [BillType.Sale]: permissionMap.sale.billTools.id,
  [BillType.SaleOrder]: permissionMap.saleOrder.billTools.id,
  [BillType.Purchase]: permissionMap.purchase.billTools.id,
  [BillType.PurchaseOrder]: permissionMap.purchaseOrder.billTools.id,
};

/** The goods bar's entry to the bill tools, for users who have the right for this kind of bill. */
export const BillTool = observer(function BillTool({ store }: { store: CoreBillFormStore }) {
  const { t } = useTranslation();
  const permissions = useGlobalData(PermissionSvc);
  const right = TOOL_RIGHTS[store.billType];
  if (!right || !permissions.hasPermission(right)) return null;
  return (
    <GoodsBarButton
      icon="gongju"
      title={t('bill.tools')}
      testID="bill_tools"
      onPress={() => showBillToolAlert({ billFormStore: store })}
    />
  );
});
