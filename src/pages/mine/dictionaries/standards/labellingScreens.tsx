/*
 * Builds the list and edit screens for two dictionaries of goods labels. One list page serves for
 * managing and for picking, depending on the mode in the route params. The edit screens are the
 * shared ones, and they show no enable or disable button here because these stores have no
 * toggleEntry.
 */
import { type StoreClass, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { EntitysSelectView } from '@/components/entity-picker/EntitysSelectView';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { entryEditScreenOf } from '../entries/entryEditScreenOf';
import { GoodsExecStandardListStore, GoodsSafeClassListStore, type LabellingStore } from './labellingStores';

function listScreenOf(
  Store: StoreClass<LabellingStore>,
  editRoute: 'GoodsExecStandEdit' | 'GoodsSafeClassEdit',
) {
  function LabellingList({
    navigation,
    route: { params },
  }: ScreenProps<'GoodsExecStandardList' | 'GoodsSafeClassList'>) {
    const { t } = useTranslation();
    const store = useLocalStore<LabellingStore>();
    const load = useListLoad(store);
    const mode = params?.mode;
    // Empty hiding is turned on only when the page is opened without a mode. The layout effect
    // applies it before the first paint.
    useLayoutEffect(() => store.setEmptyHidden(!mode), [store, mode]);

    // Without an id the edit page adds an entry, as the header button does. With one it loads that
    // entry. Either way the list reloads after the server has stored the change.
    const edit = (id?: string) => navigation.push(editRoute, { id, completeHanlder: () => void load(true) });

    // In select mode the item click is left undefined, so a press does not open the edit page; in
    // other cases it does.
    return (
      <HeaderPage titleItem={store.title} rightItem={t('add').trim()} onRightItemClick={() => edit()}>
        <EntitysSelectView
          store={store}
          navigation={navigation}
          completeHanlder={params?.completeHanlder}
          onItemClick={mode === 'select' ? undefined : ({ id }) => edit(id)}
        />
      </HeaderPage>
    );
  }
  return withLocalStore(LabellingList, Store);
}

export const GoodsExecStandardListScreen = listScreenOf(GoodsExecStandardListStore, 'GoodsExecStandEdit');
export const GoodsExecStandEditScreen = entryEditScreenOf(GoodsExecStandardListStore);
export const GoodsSafeClassListScreen = listScreenOf(GoodsSafeClassListStore, 'GoodsSafeClassEdit');
export const GoodsSafeClassEditScreen = entryEditScreenOf(GoodsSafeClassListStore);
