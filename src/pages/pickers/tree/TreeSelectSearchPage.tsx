import { useTranslation } from '@client/base/i18n/localization';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import type { TreeCheckListProps } from '@/components/tree-check-list/TreeCheckListView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { TreePage } from './TreePage';

export interface TreeSelectParams extends TreeCheckListProps {
  routeTitle?: string;
  /** Called once the page is open. What it resolves with replaces `data`. */
  loadNewData?(): Promise<TreeCheckListProps['data']>;
}

/** Shows the caller's tree. It never goes back by itself: the caller's handlers decide what a choice does. */
export function TreeSelectSearchPage({ route }: ScreenProps<'TreeSelectSearchPage'>) {
  const { t } = useTranslation();
  const { routeTitle = t('selectFromTree'), loadNewData, data, ...tree } = route.params ?? {};
  const { value: newData = data } = useLoaded(async () => loadNewData?.());
  return <TreePage title={routeTitle} data={newData} {...tree} />;
}
