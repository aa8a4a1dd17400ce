/*
 * Shows the account sets linked to one mobile number and lets the user unlink them after a
 * confirmation. The number is the currentItem that the list page put into the shared module store
 * before navigating here. Unlinking goes through that store, whose change event makes the list
 * page reload, and the reload replaces currentItem and so updates this page.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { formatPhone } from '@client/base/util/appUtils';
import type { AuthorisedMobile } from '@client/contract/accountSets';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { accountSetName } from '../account-set/transAccountlist';
import { AuthcodeProStore, AuthcodeStore } from './AuthcodeStore';

/** The account sets that a mobile number may enter. Each can be removed. */
const MobileAccounts = observer(function MobileAccounts({
  navigation,
}: ScreenProps<'AccountAuthList' | 'AuthcodeDetailsPro'>) {
  const store = useModuleStore<AuthcodeStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The defaults matter: currentItem becomes undefined when a reload no longer contains the
  // number, and the page then shows its empty view.
  const { mobile = '', name: staff, accountSets = [] } = store.currentItem ?? {};

  // The promise spans the question and the request. It resolves after success as well as after a
  // failure, which is reported in an alert, so the button's handler does not reject.
  const unlink = ({ epid, name }: NonNullable<AuthorisedMobile['accountSets']>[number]) =>
    new Promise<void>((resolve) => {
      const remove = async () => {
        try {
          await store.delRelateAccountSet(mobile, { epid });
          // accountSets is the list as rendered when the button was pressed, not the reloaded one.
          // With one entry, the last link is now gone and the page closes; with two, it stays open
          // for the other.
          if (accountSets.length === 1) navigation.goBack();
        } catch (error) {
          alertHelper.alert(error as Error);
        }
        resolve();
      };
      // The last argument is the promise's own resolve, so declining the question ends the wait
      // without a request.
      alertHelper.alertConfirm(t('_login.unlinkQuestion', { name: accountSetName(name) }), remove, resolve);
    });

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={formatPhone(mobile)} needHomeBackItem={false} />
      <ScrollView contentContainerStyle={styles.column}>
        {staff && <EText style={styles.caption}>{staff}</EText>}
        {accountSets.map((accountSet) => (
          <View key={accountSet.epid} style={styles.row}>
            <EText style={styles.name}>{accountSetName(accountSet.name)}</EText>
            <Button kind="delete" text={t('_login.unlink')} onPress={() => unlink(accountSet)} />
          </View>
        ))}
        {!accountSets.length && <EmptyView desc={t('_login.noAccountSets')} />}
      </ScrollView>
    </View>
  );
});

/**
 * Each screen must use the same store class as the list page that opens it, because the two stores
 * do not share their currentItem.
 */
export const AccountAuthListScreen = withModuleStore(MobileAccounts, AuthcodeStore);
export const AuthcodeDetailsProScreen = withModuleStore(MobileAccounts, AuthcodeProStore);

/**
 * The row height is a minimum, so a long name that wraps makes its row taller instead of being cut
 * off.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    column: pageColumn,
    caption: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    row: {
      minHeight: list.listHeightMd,
      flexDirection: 'row',
      alignItems: 'center',
      paddingLeft: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    name: { flex: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
