/*
 * Lets the user pick a logistics company and hands the choice to the opener through the route's
 * `onItemClick`. The screen works on a ProviderListStore, whose `start` restores the kept switch
 * before it loads the list. A successful load leaves at least the entry for no company, so an
 * empty list means that no load has succeeded yet, and the load status with its retry is shown
 * instead.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { observer } from 'mobx-react-lite';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow, SwitchRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { ProviderListStore } from './ProviderListStore';

export const ProviderListScreen = withLocalStore(
  observer(function ProviderList({ navigation, route }: ScreenProps<'LogisticsProviderList'>) {
    const { t } = useTranslation();
    const store = useLocalStore<ProviderListStore>();
    const { error, reload } = useLoaded(() => store.start());
    return (
      <SettingsPage title={t('logisticsCompany')}>
        {store.list.length === 0 ? (
          <LoadStatus error={error} onRetry={reload} />
        ) : (
          <>
            <SettingCard>
              <SwitchRow
                label={t('_logistics.ownContract')}
                isOn={store.switch === 1}
                onChange={(isOn) => runWithLoading(() => store.setSwitch(isOn ? 1 : 0))}
              />
            </SettingCard>
            <SettingCard>
              {store.list.map(({ providerId, name }) => (
                <SettingRow
                  key={providerId}
                  label={name || t('none')}
                  onPress={() => {
                    // The entry for no company has an empty `providerId`, so the opener gets
                    // undefined for it and not an object with blank fields. For a real company
                    // only the id and the name are passed on.
                    route.params.onItemClick(providerId ? { providerId, name } : undefined);
                    navigation.goBack();
                  }}
                />
              ))}
            </SettingCard>
          </>
        )}
      </SettingsPage>
    );
  }),
  ProviderListStore,
);
