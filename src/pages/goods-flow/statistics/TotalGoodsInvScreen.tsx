/*
 * Opens the shared stock view for the style whose pk came with the route, starting with all shops
 * and without the restock button. The page supplies the scrolling around that view and keeps no
 * state of its own.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { ScrollView } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { GoodsStatisticsCheckInvView } from '@/pages/select-mat-flow/shop-stock/GoodsStatisticsCheckInvView';

/** The stock of one style in all shops that the user may view. */
export function TotalGoodsInvScreen({ navigation, route }: ScreenProps<'TotalGoodsInv'>) {
  const { t } = useTranslation();
  return (
    <HeaderPage titleItem={t('totalStock')}>
      <ScrollView>
        <GoodsStatisticsCheckInvView
          startsWithAllShops
          hideRestockBtn
          navigation={navigation}
          propdresStyleid={route.params.pk}
        />
      </ScrollView>
    </HeaderPage>
  );
}
