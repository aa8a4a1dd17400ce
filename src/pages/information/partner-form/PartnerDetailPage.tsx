import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useLayoutEffect } from 'react';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { TabsViewPage } from '@/components/tabs-view-page/TabsViewPage';
import type { TabsViewPageStore } from '@/components/tabs-view-page/TabsViewPageStore';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { StatementsStoreClassic } from '../statements/StatementsStoreClassic';
import type { StatementsType } from '../statements/StatementsType';
import { StatementsViewClassic } from '../statements/StatementsViewClassic';
import { setUpStatement } from '../statements/setUpStatement';
import type { PartnerEditStore } from './PartnerEditStore';
import { PartnerForm } from './PartnerForm';

export interface PartnerDetailParams {
  id?: string;
  name?: string;
  /** Opens on the statement. */
  showStatement?: boolean;
}

interface PartnerDetailPageProps {
  /** The tab "1" is the form, and "2" the statement. */
  store: TabsViewPageStore & { statementsStore: StatementsStoreClassic };
  editStore: PartnerEditStore;
  statementsType: StatementsType;
  testIDPrefix: string;
  params?: PartnerDetailParams;
}

/** A customer's or provider's form and statement. A page is left out together with its tab. It stays open after a save. */
export function PartnerDetailPage({
  store,
  editStore,
  statementsType,
  testIDPrefix,
  params = {},
}: PartnerDetailPageProps) {
  const { id, name, showStatement } = params;
  const { statementsStore } = store;
  const { t } = useTranslation();
  const navigation = useNavigation();
  useLayoutEffect(() => {
    if (store.hasTab('2')) setUpStatement(store.statementsStore, statementsType, { id, name });
  }, [store, statementsType, id, name]);

  /**
   * Contacts and addresses that were added have got ids, without which the next save would add them again. If they can't be
   * loaded, the page closes.
   */
  async function reload() {
    const { ok } = await runWithLoading(() => editStore.loadGoodsForm(), {
      success: t('changesSaved'),
      failure: () => toast.success(t('changesSaved')),
    });
    if (!ok && navigation.canGoBack()) navigation.goBack();
  }

  return (
    <TabsViewPage
      store={store}
      activeIndex={showStatement ? store.indexOfTab('2') : 0}
      onGoBack={askBeforeLeaving(editStore)}
    >
      {store.hasTab('1') && (
        <PartnerForm
          store={editStore}
          target={{ id }}
          testIDPrefix={testIDPrefix}
          hasPermission={editStore.mayEdit}
          onSaved={reload}
        />
      )}
      {store.hasTab('2') && <StatementsViewClassic store={statementsStore} statementsType={statementsType} />}
    </TabsViewPage>
  );
}
