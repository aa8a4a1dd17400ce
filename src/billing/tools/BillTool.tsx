import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import type { CoreBillFormStore } from '../CoreBillFormStore';
import { kindOf } from '../kinds/allKinds';
import { GoodsBarButton } from '../widgets/goods/GoodsBarButton';
import { showBillToolAlert } from './showBillToolAlert';

/** The goods bar's entry to the bill tools, for users who have the right for this kind of bill. */
export const BillTool = observer(function BillTool({ store }: { store: CoreBillFormStore }) {
  const { t } = useTranslation();
  const permissions = useGlobalData(PermissionSvc);
  const right = kindOf(store.billType)?.rights?.billTools;
  if (!right || !permissions.hasPermission(right.id)) return null;
  return (
    <GoodsBarButton
      icon="gongju"
      title={t('bill.tools')}
      testID="bill_tools"
      onPress={() => showBillToolAlert({ billFormStore: store })}
    />
  );
});
