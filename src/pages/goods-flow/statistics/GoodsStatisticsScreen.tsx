/*
 * Gives the statistics their own page with a header. The style's id is the key, so another style
 * mounts new content with its own state instead of reusing the old.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { GoodsStatisticsContent } from './GoodsStatisticsContent';

export function GoodsStatisticsScreen({ route }: ScreenProps<'GoodsStatisticsScreen'>) {
  const { t } = useTranslation();
  const { param } = route.params;
  return (
    <HeaderPage titleItem={t('statistics')} statusBarStyle="dark-content">
      <GoodsStatisticsContent key={param.id} {...param} />
    </HeaderPage>
  );
}
