/*
 * Asks the user to allow a login from the device whose scanned data arrives in the route
 * parameters. Without the edit right it shows only the view for missing permission, and the code
 * is not opened. Otherwise the store checks the code first, and the page then shows either the
 * device with a button to allow it or the reason for the refusal.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { goHomeRoot } from '@client/base/window/duoNavigation';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { WhenLoaded } from '@/components/when-loaded/WhenLoaded';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AuthDeviceStore } from './AuthDeviceStore';

const AuthDevice = observer(function AuthDevice({ navigation, route }: ScreenProps<'AuthDevicePage'>) {
  const { device } = route.params;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const shared = useStyles(settingScreenStyles);
  const store = useLocalStore<AuthDeviceStore>();
  // Keeps its identity while the store and the device stay the same, so a redraw does not hand
  // WhenLoaded a new load function.
  const open = useCallback(() => store.open(device), [store, device]);
  // Read while rendering inside observer, so the page redraws when open replaces the request.
  const { request } = store;

  async function allow() {
    const { ok } = await runWithLoading(() => store.allow(), { success: t('_org.deviceAllowed') });
    // The page is left only after success; otherwise the device and the button remain for another
    // try.
    if (ok) goHomeRoot(navigation, () => master_navigate('HomeTab'));
  }

  // The Boolean around staffName matters: an empty name would itself become the child, and React
  // Native does not accept a bare string outside a text component. The name's row is then left
  // out, while a device without a name is shown by its identity.
  return (
    <SettingsPage title={t('_login.deviceTitle')}>
      {store.mayAllow ? (
        <WhenLoaded load={open}>
          {request ? (
            <>
              <View style={styles.notice}>
                <IconFont name="fingerRecognizeSmall" size={56} color={colors.navKeyInfoColor} />
                <EText style={[shared.label, styles.question]}>{t('_org.deviceAsks')}</EText>
              </View>
              <SettingCard>
                {Boolean(request.staffName) && (
                  <SettingRow label={t('_login.personName')} value={request.staffName} />
                )}
                <SettingRow label={t('_org.device')} value={request.deviceName || request.deviceIdentity} />
              </SettingCard>
              <Button kind="main" text={t('_org.allow')} style={shared.button} onPress={allow} />
            </>
          ) : (
            <EmptyView emptyViewType="FAILED" desc={store.fault} style={styles.notice} />
          )}
        </WhenLoaded>
      ) : (
        <NoPermissionView styles={styles.notice} />
      )}
    </SettingsPage>
  );
});

export const AuthDevicePage = withLocalStore(AuthDevice, AuthDeviceStore);

/**
 * Can stand below the component because it is read only on rendering, when the module has finished
 * loading.
 */
const styles = StyleSheet.create({
  notice: { alignItems: 'center', gap: 12, padding: 32 },
  question: { textAlign: 'center' },
});
