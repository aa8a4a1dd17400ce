import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useNavigation } from '@/core/navigation/useNavigation';
import { SkuQuantityRow, type SkuQuantityRowProps } from './SkuQuantityRow';

interface GoodsListCarItemProps {
  data: Omit<SkuQuantityRowProps, 'isTitle' | 'onPressStyle'> & { styleId?: string };
  /** Titles can't be pressed. */
  isTitle?: boolean;
  /** The user may see what was sold. */
  haveGoodsSaleConditionAuth: boolean;
}

/** A line of the cart. A press on its style opens the style's sales. */
export function GoodsListCarItem({ data, isTitle, haveGoodsSaleConditionAuth }: GoodsListCarItemProps) {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const { styleId: id, ...cells } = data;

  function openSales() {
    if (!id) return;
    if (!haveGoodsSaleConditionAuth) return toast.show(t('notPermitted'));
    navigation.navigate('GoodsDetails', { id, initPage: { topTab: 'statistic', statisticTab: 'sale' } });
  }

  return <SkuQuantityRow {...cells} isTitle={isTitle} onPressStyle={isTitle ? undefined : openSales} />;
}
