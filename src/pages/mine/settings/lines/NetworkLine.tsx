/*
 * Lists the lines of each server with their response times and lets the user switch between them.
 * Opening the page measures all lines, and each result reaches its row through the store as it
 * arrives. The header item opens a web page that tests the lines as well.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { CheckRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { useNavigation } from '@/core/navigation/useNavigation';
import { getSpeedTitle, NetworkLineStore, withoutPort } from './NetworkLineStore';

/**
 * Each card is a radio group of its own, so a switch passes the server's code along with the
 * address. The tick comes from the store, so it does not move when a switch fails.
 */
const Lines = observer(function Lines() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useLocalStore<NetworkLineStore>();
  // `void` drops the promise, because an effect may return only a cleanup function. Lines that
  // fail are already recorded as unreachable by the store.
  useEffect(() => void store.measureAll(), [store]);

  return (
    <SettingsPage
      title={t('_settings.lines')}
      rightItem={t('_settings.lineCheck')}
      onRightItemClick={() =>
        navigation.navigate('WebView', { url: store.lineCheckUrl, title: t('_settings.lines') })
      }
    >
      {store.sections.map(({ code, title, data }) => (
        <SettingCard key={code} caption={title}>
          {data.map(({ name, lineUrl, isUse, speed }) => (
            <CheckRow
              key={lineUrl}
              role="radio"
              label={isUse ? `${name} · ${t('currentUse')}` : name}
              note={withoutPort(lineUrl)}
              value={getSpeedTitle(speed)}
              checked={isUse}
              onPress={() =>
                runWithLoading(() => store.switchLine(lineUrl, code), { success: t('switchSuccess') })
              }
            />
          ))}
        </SettingCard>
      ))}
    </SettingsPage>
  );
});

export const NetworkLine = withLocalStore(Lines, NetworkLineStore);
