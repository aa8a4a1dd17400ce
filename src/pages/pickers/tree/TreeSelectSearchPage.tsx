import { useTranslation } from '@client/base/i18n/localization';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TreePage } from './TreePage';

/** Shows the caller's tree. It never goes back by itself: the caller's handlers decide what a choice does. */
export function TreeSelectSearchPage({ route }: ScreenProps<'TreeSelectSearchPage'>) {
  const { t } = useTranslation();
  const { routeTitle = t('selectFromTree'), ...tree } = route.params ?? {};
  return <TreePage title={routeTitle} {...tree} />;
}
