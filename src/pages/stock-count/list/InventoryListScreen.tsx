import { useTranslation } from '@client/base/i18n/localization';
import { BillListSplit } from '@/billing/screen/BillKindList';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { mayHandleCounts } from '../handling/mayHandleCounts';
import { InventoryList } from './InventoryList';

export function InventoryListScreen({ navigation, route: { params } }: ScreenProps<'InventoryListScreen'>) {
  const { t } = useTranslation();
  return (
    <BillListSplit>
      <HeaderPage
        titleItem={t('_table.stockCounts')}
        rightItem={mayHandleCounts() ? t('_stock.updateStock') : undefined}
        onRightItemClick={() => navigation.navigate('InventoryDealFormScreen')}
      >
        <InventoryList {...params} />
      </HeaderPage>
    </BillListSplit>
  );
}
