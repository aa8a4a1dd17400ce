/*
 * Shows the settings menu, whose rows mostly just navigate to a page of their own. What appears
 * depends on the store: the company switch, the parameter pages and some service rows follow its
 * getters, and the check account gets no print settings. Clearing the cache, checking the version
 * and signing out act from here instead of opening a settings page.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { deviceInfo } from '@client/platform/device';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Button } from '@/components/button/Button';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { upgradeModal } from '@/components/upgrade-modal/upgradeModal';
import type { PlainRouteName } from '@/core/navigation/RouteParamList';
import { useNavigation } from '@/core/navigation/useNavigation';
import { printSettingsRoute } from '@/core/print/printSettingsRoute';
import { accountSetName } from '@/pages/login-flow/account-set/transAccountlist';
import { useFontScale } from '@/theme/FontScaleProvider';
import { useStyles } from '@/theme/withPropsStyles';
import { chooseAccountSet } from './chooseAccountSet';
import { handleClickLogOut } from './handleClickLogOut';
import { convertFontScaleToName } from './personal/convertFontScaleToName';
import { SettingScreenStore } from './SettingScreenStore';
import { CustomerServiceStore } from './service/CustomerServiceStore';

/**
 * As an observer it renders again when store values that it reads during rendering change, such as
 * the user's mobile number or the rights behind the optional cards.
 */
const Settings = observer(function Settings() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const navigation = useNavigation();
  const store = useLocalStore<SettingScreenStore>();
  const { fontScale } = useFontScale();
  // The initialiser function runs on the first render only, so the screen keeps one store. A plain
  // `new` in the body would build another on each render, and those would never be disposed.
  const [services] = useState(() => new CustomerServiceStore());
  // The outer arrow does nothing but return the inner one, which React runs as cleanup. The store
  // is therefore disposed when the screen unmounts, not when it appears.
  useEffect(() => () => services.dispose(), [services]);
  const { user, isCheckAccount, isGM } = store.userStore;

  // Builds a row that opens a page needing no parameters. The key matters because some rows are
  // rendered from arrays, namely `menuList` and the group behind `canChangeParams`. As the route
  // serves as the key, two rows of one array must not share a route.
  const link = (label: string, route: PlainRouteName, value?: string) => (
    <SettingRow key={route} label={label} value={value} onPress={() => navigation.navigate(route)} />
  );

  // Runs when the version row is pressed, which the check account can't do. A failed check also
  // counts as not being the latest version, so the upgrade dialog opens then too, and the toast
  // appears only after a successful comparison.
  async function checkUpgradeView() {
    if (await store.isLatestVersion()) toast.show(t('alreadyLatestVersion'));
    else upgradeModal.show({});
  }

  // Nothing is cleared until the user confirms. The success text is tied to the loading wrapper,
  // so it belongs to a finished `clearCache`, not to the confirmation.
  const clearCache = () =>
    alertHelper.alertConfirm(t('_settings.askClearCache'), () =>
      runWithLoading(() => store.clearCache(), { success: t('cacheCleared') }),
    );

  // The data cleaning row needs both `canChangeParams` and `isGM`, because it sits inside the card
  // that the first one controls.
  return (
    <SettingsPage title={t('settings')}>
      {store.canSwitchAccountSet && (
        <SettingCard>
          <SettingRow
            label={t('switchCompany')}
            value={accountSetName(user?.asName ?? '')}
            onPress={chooseAccountSet}
          />
        </SettingCard>
      )}
      <SettingCard>
        {link(t('_personalSetting.title'), 'PersonalSettingScreen')}
        {link(t('_settings.fontSize'), 'PersonalFontSetting', convertFontScaleToName(fontScale))}
        {link(t('_settings.account'), 'CurrentAccount', formatPhone(user?.mobile))}
        {link(t('editPwd'), 'PasswordModify')}
      </SettingCard>
      <SettingCard>{!isCheckAccount && link(t('_printing.settings'), printSettingsRoute())}</SettingCard>
      {store.canChangeParams && (
        <SettingCard>
          {link(t('_setting.func'), 'ParamGroup')}
          {link(t('_settings.payItems'), 'PayItemsSetting')}
          {link(t('_param.usescore'), 'CustomerScoreSetting')}
          {isGM && link(t('_settings.clean'), 'DataClean')}
        </SettingCard>
      )}
      <SettingCard>
        {link(t('onlineCustomerService'), 'MyCustomerService')}
        {services.menuList.map(({ name, route }) => link(name, route))}
        {store.canChangeParams && [
          link(t('eSign'), 'ESignature'),
          link(t('aggregatePay'), 'AggregatePay'),
          link(t('_settings.smsMarketing'), 'SMSmarketing'),
        ]}
      </SettingCard>
      <SettingCard>
        {link(t('_settings.lines'), 'NetworkLine')}
        <SettingRow label={t('_setting.cacheClear')} onPress={clearCache} />
        <SettingRow
          label={t('version')}
          value={deviceInfo.appVersion}
          onPress={isCheckAccount ? undefined : checkUpgradeView}
        />
      </SettingCard>
      <Button text={t('_mine.signOut')} style={styles.button} onPress={handleClickLogOut} />
    </SettingsPage>
  );
});

/**
 * `Settings` gets its store through `useLocalStore`, so it is exported only in this wrapper, which
 * names the store class.
 */
export const SettingScreen = withLocalStore(Settings, SettingScreenStore);
