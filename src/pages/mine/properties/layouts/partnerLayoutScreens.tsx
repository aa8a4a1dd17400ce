/*
 * Lets the user tick which optional partner fields are shown and save that choice. One component
 * serves both the customer and the provider page, because it works only against the abstract store
 * and each export at the end binds a concrete one. Loading fills the rows, a press flips one row
 * in the store, and nothing is sent until the save button is pressed.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import {
  CustomerPropsCustomStore,
  type PartnerPropsCustomStore,
  ProViderPropsCustomStore,
} from './partnerLayoutStores';

const PartnerLayout = observer(function PartnerLayout() {
  const { t } = useTranslation();
  // The type is the shared base class; which subclass arrives here depends on the withLocalStore
  // wrapper of the export.
  const store = useLocalStore<PartnerPropsCustomStore>();
  // Memoised on the store, so WhenLoaded gets the same function on every render as long as the
  // store stays the same.
  const load = useCallback(() => store.getCustPropSelfView(), [store]);

  return (
    <SettingsPage
      title={store.title}
      onGoBack={askBeforeLeaving(store)}
      rightItem={store.isLoaded ? t('save') : undefined}
      onRightItemClick={() =>
        runWithLoading(() => store.saveCustPropSelfView(), { success: t('recordSaved'), failure: 'toast' })
      }
    >
      <WhenLoaded load={load}>
        <SettingCard>
          {store.propItems.flat().map(({ key, title, isSelected = false }) => (
            <CheckRow
              key={key}
              label={title}
              checked={isSelected}
              onPress={() => store.chgItemSelectStatus(key, !isSelected)}
            />
          ))}
        </SettingCard>
      </WhenLoaded>
    </SettingsPage>
  );
});

export const CustomerPropsCustomScreen = withLocalStore(PartnerLayout, CustomerPropsCustomStore);
export const ProviderPropsCustomScreen = withLocalStore(PartnerLayout, ProViderPropsCustomStore);
