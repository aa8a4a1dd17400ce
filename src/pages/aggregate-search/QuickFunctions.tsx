import { useTranslation } from '@client/base/i18n/localization';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { View } from 'react-native';
import { FunctionCard } from '@/pages/home/functions/FunctionCard';
import { offeredFunctions } from '@/pages/home/functions/functionRights';
import { getFunctionItemsByKeys } from '@/pages/home/functions/functionTable';
import { openFunctionItem } from '@/pages/home/functions/handleFunctionItemClick';
import { useStyles } from '@/theme/withPropsStyles';
import { searchStyles } from './searchStyles';

/** Keys of the function table, by the text key of their tab. */
const QUICK_FUNCTIONS = {
  sale: ['SalePendingBillList', 'SaleOrderBillList', 'SaleOrderPendingBillList', 'DeliverImmediately'],
  goods: ['PurchasePendingBillList', 'PrintBarCodeBatch', 'LogisList'],
};

export const QuickFunctions = observer(function QuickFunctions() {
  const styles = useStyles(searchStyles);
  const { t } = useTranslation();
  const [active, setActive] = useState(0);
  const offered = offeredFunctions();
  const tabs = Object.entries(QUICK_FUNCTIONS)
    .map(([key, keys]) => ({
      key,
      item: { title: t(key) },
      functions: getFunctionItemsByKeys(keys, offered),
    }))
    .filter(({ functions }) => functions.length > 0);
  if (!tabs.length) return null;
  return (
    <View style={styles.card}>
      <TabsView items={tabs} activeItemIndex={active} onTabItemClick={setActive} />
      <FunctionCard items={tabs[active]?.functions ?? []} onItemClick={openFunctionItem} />
    </View>
  );
});
