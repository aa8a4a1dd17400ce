import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import type { HomeFunction } from '@/core/params/catalogues';
import { FunctionCard } from '@/pages/home/functions/FunctionCard';
import { currentRights, isOffered } from '@/pages/home/functions/functionRights';
import { type FunctionRow, toFunctionItem } from '@/pages/home/functions/functionTable';
import { openFunctionItem } from '@/pages/home/functions/handleFunctionItemClick';
import { useStyles } from '@/theme/withPropsStyles';
import { searchStyles } from './searchStyles';

const { goodsManage, purchase, transferOut } = permissionMap;

/** By tab: keys of the function table, or rows for functions that it does not list. */
const QUICK_FUNCTIONS: { title: TextKey; entries: (string | FunctionRow)[] }[] = [
  {
    title: 'sale',
    entries: [
      'SalePendingBillList',
      'SaleOrderBillList',
      'SaleOrderPendingBillList',
      'DeliverImmediately',
      'LogisList',
      { screen: 'PackageList', text: 'parcelList', icon: 'parcel' },
    ],
  },
  {
    title: 'goods',
    entries: [
      'PurchasePendingBillList',
      // The scanner recognises a supplier's bill and opens the stock-in page for it.
      { screen: 'MixScan', text: '_home.scanIn', icon: 'scan', right: purchase.scanInStorage },
      { screen: 'TransferOutForm', text: '_home.newTransfer', icon: 'transfer', right: transferOut.add },
      {
        screen: 'GoodsInvAdjustHistory',
        text: '_home.stockAdjustments',
        icon: 'warehouse',
        right: goodsManage.checkInv,
      },
      'PrintBarCodeBatch',
    ],
  },
];

function offeredAmong(entries: (string | FunctionRow)[]): HomeFunction[] {
  const rights = currentRights();
  const { functionMap } = rights.bizParamsStore;
  return entries
    .flatMap((entry) => (typeof entry === 'string' ? (functionMap.get(entry) ?? []) : toFunctionItem(entry)))
    .filter((item) => isOffered(item, rights));
}

export const QuickFunctions = observer(function QuickFunctions() {
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  const [active, setActive] = useState(0);
  const tabs = QUICK_FUNCTIONS.map(({ title, entries }) => ({
    key: title,
    item: { title: t(title) },
    functions: offeredAmong(entries),
  })).filter(({ functions }) => functions.length > 0);
  if (!tabs.length) return null;
  return (
    <View style={styles.card}>
      <TabsView items={tabs} activeItemIndex={active} onTabItemClick={setActive} />
      <FunctionCard items={tabs[active]?.functions ?? []} onItemClick={openFunctionItem} />
    </View>
  );
});
