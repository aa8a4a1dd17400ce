/*
 * Connects the kit's position editor to this app's store and navigation. The route's id decides
 * which position the store loads, the editor works on that store, and a successful save goes back.
 * The switches for standard prices are passed into the editor as an element, and they save at once
 * through the store instead of waiting for the editor's own save.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { PositionEditView } from '@client/vek-component/position-edit/PositionEditView';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { FormEditMutiView } from './FormEditMutiView';
import { PositionEditStore } from './PositionEditStore';

/**
 * An observer of its own, so it follows the store's prices even though its parent is not wrapped
 * in one.
 */
const StandardPrices = observer(function StandardPrices({ store }: { store: PositionEditStore }) {
  const { t } = useTranslation();
  // One request carries all codes that change: the group switch sends the key of every price, a
  // row just its own.
  const save = (codes: string[], visible: boolean) =>
    runWithLoading(() => store.saveRoleColumnConfigByRoleId(codes, visible));
  const prices = store.stdpriceItem;
  return (
    <FormEditMutiView
      title={t('standardPricePrefix').trim()}
      subTitle={prices}
      onValueClick={(visible) =>
        save(
          prices.map(({ key }) => key),
          visible,
        )
      }
      onSubValueClick={({ key, value }) => save([key], value)}
    />
  );
});

function PositionEdit({ navigation, route }: ScreenProps<'PositionEdit'>) {
  const { t } = useTranslation();
  const store = useModuleStore<PositionEditStore>();
  const { id, name } = route.params;

  // Before the first paint: beside the list, the shared store still holds the previous position.
  useLayoutEffect(() => {
    // Runs again when the id changes while the screen stays mounted, so the store follows the
    // newly chosen row.
    store.open(id);
  }, [store, id]);

  return (
    <HeaderPage titleItem={name ?? t('_role.title')} hasFoot onGoBack={askBeforeLeaving(store)}>
      <PositionEditView
        store={store}
        standardPrices={<StandardPrices store={store} />}
        onSaved={() => navigation.goBack()}
      />
    </HeaderPage>
  );
}

/**
 * The wrapper provides the store that useModuleStore reads inside, so PositionEdit cannot be used
 * without it.
 */
export const PositionEditScreen = withModuleStore(PositionEdit, PositionEditStore);
