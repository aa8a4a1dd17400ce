/*
 * Shows the session's user and account set, and starts the flows that change them. Most values
 * come straight from the session stores, so the page follows them as an observer; only the list of
 * fiscal years is its own state, fetched when the page opens. A row can be pressed only if there
 * is something to choose or the user may change it. Choosing another fiscal year logs in again and
 * restarts the session with the answer, while the other flows are handed to shared functions.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import type { FiscalYear } from '@client/contract/accountSets';
import { clipboard } from '@client/platform/clipboard';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { ModalSelectList } from '@/components/modal-select-list/ModalSelectList';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { switchShop } from '@/components/switch-shop/showSwitchShop';
import { UserAvatar } from '@/components/user-avatar/UserAvatar';
import { AppStore } from '@/core/app/AppStore';
import { detail_navigate, detail_reset } from '@/core/navigation/masterDetailNav';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { mayDropUploads } from '@/pages/goods-flow/upload-queue/mayDropUploads';
import { buildSwitchFailMessage } from '@/pages/login-flow/account-set/buildSwitchFailMessage';
import { DemoButton } from '@/pages/login-flow/account-set/DemoButton';
import { FiscalYearApi } from '@/pages/login-flow/account-set/FiscalYearApi';
import { startAnewWith } from '@/pages/login-flow/account-set/startAnewWith';
import { accountSetName } from '@/pages/login-flow/account-set/transAccountlist';
import { type Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { chooseAccountSet } from '../settings/chooseAccountSet';
import { handleClickLogOut } from '../settings/handleClickLogOut';
import { versionLine } from './versionLine';

/** Who is logged in, and where: the account set, its fiscal year and the mobile numbers that may log in. */
export const PersonalCenterScreen = observer(function PersonalCenterScreen() {
  const userStore = useGlobalData(UserStore);
  const appStore = useGlobalData(AppStore);
  const bizParamsStore = useGlobalData(BizParamsStore);
  const fiscalYearApi = useGlobalData(FiscalYearApi);
  const { t } = useTranslation();
  const rows = useStyles(settingScreenStyles);
  const styles = useStyles(getStyles);
  // Stays empty until the years have arrived, and also if the request fails. The row then shows no
  // year and cannot be pressed.
  const [fiscalYears, setFiscalYears] = useState<FiscalYear[]>([]);
  // Without a user the empty object stands in, so the page still renders, with blank names,
  // instead of failing on user.name.
  const { user = {}, epList, fyId, isGM, isProProductMode } = userStore;

  // The two requests run side by side and each handles its own failure, so one that fails does not
  // hold up the other. A failure is only logged, because the rest of the page is usable without
  // these lists.
  useEffect(() => {
    userStore.loadAccountList().catch((error: Error) => kwlog(`account sets: ${error.message}`));
    fiscalYearApi.fetchFyList().then(
      ({ dataList = [] }) => setFiscalYears(dataList),
      (error: Error) => kwlog(`fiscal years: ${error.message}`),
    );
  }, [userStore, fiscalYearApi]);

  // Moves the session to another fiscal year: first the question about uploads, then the new
  // login, then the restart with the data it returned. An answer without data leaves the session
  // as it is.
  const changeFiscalYear = async ({ id }: FiscalYear) => {
    // Asked before the new login, so that a refusal ends here with the session unchanged.
    if (!(await mayDropUploads())) return;
    const switchYear = async () => {
      const { data } = await fiscalYearApi.reLoginWithFinYear({ fyId: id });
      if (data) await startAnewWith(data);
    };
    // The restart is part of the task too, so an error in either step reaches the same alert.
    await runWithLoading(switchYear, {
      failure: (error) => alertHelper.alert(buildSwitchFailMessage(t('_mine.fiscalYearFailed'), error)),
    });
  };
  // Offers the fetched years with the present one ticked. The year's id in the session is turned
  // into text for each comparison, since a number 7 would never be strictly equal to the "7" of
  // the list.
  const chooseFiscalYear = () =>
    ModalSelectList.show({
      title: t('_mine.fiscalYear'),
      datas: fiscalYears.map((data) => ({ title: data.name, data, checked: data.id === String(fyId) })),
      // Confirming with nothing selected, or with the year that is already open, does nothing.
      // With year "7" open, choosing "7" ends here, while "8" goes on to changeFiscalYear.
      onConfirm: ({ items: [item] }) => item && item.data.id !== String(fyId) && changeFiscalYear(item.data),
    });

  // Built once per render and used for both the text at the foot and the copy, so what is pasted
  // is exactly what is shown.
  const version = versionLine(userStore, appStore);
  const copyVersion = async () => {
    // Awaited, so the toast appears only after the text has been copied.
    await clipboard.copy(version);
    toast.show(t('versionCopied'));
  };

  return (
    <SettingsPage title={t('_mine.title')}>
      <View style={[rows.card, styles.head]}>
        <UserAvatar style={styles.avatar} />
        <View style={styles.names}>
          <EText style={styles.name}>{user.name}</EText>
          <EText style={styles.facts}>{[user.rolename, user.invname].filter(Boolean).join(' · ')}</EText>
          <EText style={styles.facts}>{formatPhone(user.mobile)}</EText>
        </View>
      </View>
      <SettingCard>
        <SettingRow
          label={t('_login.company')}
          value={accountSetName(user.asName ?? '')}
          onPress={epList.length > 1 ? chooseAccountSet : undefined}
        />
        <SettingRow
          label={t('shop')}
          value={user.invname}
          onPress={bizParamsStore.canChangeShop() ? switchShop : undefined}
        />
        <SettingRow
          label={t('_mine.fiscalYear')}
          value={fiscalYears.find(({ id }) => id === String(fyId))?.name}
          onPress={fiscalYears.length > 1 ? chooseFiscalYear : undefined}
        />
        {isGM && (
          <SettingRow
            label={t('_mine.authorisedMobiles')}
            onPress={() =>
              detail_reset(isProProductMode ? 'AuthcodeManagerPro' : 'AuthcodeManager', {
                isFirstBind: false,
              })
            }
          />
        )}

        <SettingRow label={t('_setting.uploadLog')} onPress={() => detail_navigate('LogUpload')} />
      </SettingCard>
      <SettingCard>
        <SettingRow label={t('settings')} onPress={() => detail_navigate('Setting')} />
      </SettingCard>
      <View style={styles.buttons}>
        <DemoButton />
        <Button text={t('_mine.signOut')} onPress={handleClickLogOut} />
      </View>
      <Pressable role="button" style={styles.version} onPress={copyVersion}>
        <EText style={[styles.facts, styles.centred]}>{version}</EText>
      </Pressable>
    </SettingsPage>
  );
});

/**
 * The avatar's radius is half its width of 56, which makes it a circle. The names take the width
 * that is left beside it.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    head: { flexDirection: 'row', alignItems: 'center', gap: 16, padding: space.hSpacingMd },
    avatar: { width: 56, height: 56, borderRadius: 28 },
    names: { flex: 1, gap: 4 },
    name: { fontSize: fonts.sizeDisplay, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    buttons: { margin: space.hSpacingSm, gap: 12 },
    version: { minHeight: 44, paddingHorizontal: space.hSpacingSm, justifyContent: 'center' },
    centred: { textAlign: 'center' },
  });
