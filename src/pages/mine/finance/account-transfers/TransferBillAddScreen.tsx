/*
 * Shows one account transfer as read-only rows, with buttons to edit it or to add another. The
 * bill lives in a module store that the edit page above also uses, so this page loads it again
 * each time it gains focus. It also reloads on unclear changes, but only while focused, so that it
 * does not overwrite input in progress. A disabled bill gets a stamp and loses its edit button.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { Fragment, useCallback } from 'react';
import { ScrollView } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { DisabledStamp } from '../money-bill/DisabledStamp';
import { TransferBillAddStore } from './TransferBillAddStore';

/** Shows a transfer between accounts, and then the one that was saved on the page above. */
const TransferBillAdd = observer(function TransferBillAdd({
  navigation,
  route: { params },
}: ScreenProps<'TransferBillAdd'>) {
  const { t } = useTranslation();
  const store = useModuleStore<TransferBillAddStore>();
  const { pk } = params;
  // The store's pk wins over the one from the route. If the page was opened with pk 5 and the page
  // above then saved a bill that left pk 9 in the store, returning here loads 9. The route's pk is
  // used when the store has none.
  const load = useCallback(() => store.setID(store.pk ?? pk), [store, pk]);
  // The page above may have left another bill in the store, or the form of a new one.
  useFocusEffect(useCallback(() => void load(), [load]));
  // The page above has its input in the store.
  useUnclearChanges(() => navigation.isFocused() && load());

  // Takes the pk from the store at the moment of the press, because the bill on screen may no
  // longer be the one in the route. The add button passes no pk.
  const edit = () => navigation.navigate('TransferBillEdit', { pk: store.pk });
  return (
    <HeaderPage
      titleItem={t('accountTransfer')}
      rightItem={store.model && !store.isDisabled ? t('edit') : undefined}
      onRightItemClick={edit}
      footer={
        <FootBar underForm>
          <Button kind="main" text={t('add')} onPress={() => navigation.navigate('TransferBillEdit')} />
        </FootBar>
      }
    >
      <ScrollView contentContainerStyle={[pageColumn, { paddingVertical: 8 }]}>
        {store.rowsList.map(({ key, title, value }) => (
          <Fragment key={key}>
            <FormEditCell title={title} value={String(value ?? '')} disabled arrowHidden />
            <DividerLineH />
          </Fragment>
        ))}
      </ScrollView>
      {store.isDisabled && <DisabledStamp />}
    </HeaderPage>
  );
});

/**
 * The wrapper supplies the store that useModuleStore reads, so the component has to be rendered
 * through this export.
 */
export const TransferBillAddScreen = withModuleStore(TransferBillAdd, TransferBillAddStore);
