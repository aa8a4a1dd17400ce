/*
 * Shows who is signed in, a card of rows that lead to settings, a sign-out button and the version
 * line. The user comes from the session store and is read inside an `observer`, so a change of the
 * observable values that it reads redraws the page. The rows navigate through `master_navigate`
 * and not through a navigation prop; the company row has no `onPress` and only displays its value.
 * Signing out and the version text are left to helpers shared with the `mine` pages.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import { Tag } from '@client/vek-component/controls/Tag';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { AppStore } from '@/core/app/AppStore';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { UserStore } from '@/core/session/UserStore';
import { accountSetName } from '@/pages/login-flow/account-set/transAccountlist';
import { versionLine } from '@/pages/mine/personal-center/versionLine';
import { handleClickLogOut } from '@/pages/mine/settings/handleClickLogOut';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The user and the settings of the extended warehouse application. */
export const PersonalCenterScreen = observer(function PersonalCenterScreen() {
  // Read from the store at each render and not copied into local state, which would keep the old
  // user after a change.
  const userStore = useGlobalData(UserStore);
  const appStore = useGlobalData(AppStore);
  const { t } = useTranslation();
  // Holds the shared card look, while `styles` is for this page. The head uses both, with
  // `styles.head` last, so its values win where they overlap.
  const rows = useStyles(settingScreenStyles);
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Lets the page render while there is no user: the role tag is left out and the company lookup
  // gets an empty text. Empty parts of the line below the name are dropped before joining, so a
  // name without a phone number shows no stray dot.
  const { user = {} } = userStore;
  return (
    <SettingsPage title={t('_mine.title')}>
      <View style={[rows.card, styles.head]}>
        <UserAvatar style={styles.avatar} />
        <View style={styles.names}>
          <EText style={styles.name}>{user.invname}</EText>
          <EText style={styles.facts}>
            {[user.name, formatPhone(user.mobile)].filter(Boolean).join(' · ')}
          </EText>
          {user.rolename && (
            <Tag title={user.rolename} color={colors.blueColor} type="outline" size="small" />
          )}
        </View>
      </View>
      <SettingCard>
        <SettingRow label={t('_login.company')} value={accountSetName(user.asName ?? '')} />
        <SettingRow
          label={t('_warehouse.arrangeTiles')}
          onPress={() => master_navigate('VAVUzo_HomePageSetting')}
        />
        <SettingRow
          label={t('_printing.settings')}
          onPress={() => master_navigate('VAVUzo_PrintTemplateScreen')}
        />
        <SettingRow
          label={t('_personalSetting.title')}
          onPress={() => master_navigate('PersonalSettingScreen')}
        />
        <SettingRow label={t('_setting.uploadLog')} onPress={() => master_navigate('LogUpload')} />
        <SettingRow label={t('settings')} onPress={() => master_navigate('Setting')} />
      </SettingCard>
      <View style={styles.button}>
        <Button text={t('_mine.signOut')} onPress={handleClickLogOut} />
      </View>
      <EText style={[styles.facts, styles.version]}>{versionLine(userStore, appStore)}</EText>
    </SettingsPage>
  );
});

/**
 * The avatar's radius of 25 is half of its 50 by 50 size, which makes it round, so change them
 * together. `flex: 1` gives the names the rest of the row, and `flex-start` keeps the role tag
 * from stretching across it.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: space.hSpacingMd },
    avatar: { width: 50, height: 50, borderRadius: 25 },
    names: { flex: 1, alignItems: 'flex-start', gap: 4 },
    name: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    button: { margin: space.hSpacingSm },
    version: { padding: space.hSpacingSm, textAlign: 'center' },
  });
