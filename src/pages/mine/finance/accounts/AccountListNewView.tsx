/*
 * Shows the accounts as cards by type, with ways to the balances, the plain list and the account
 * form. The list is loaded when the page gets the focus, after another shop is chosen and after an
 * account is switched, in each case with `load(true)`. The cards only report what was pressed or
 * swiped; navigation and requests are done here.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import type { AccountRow } from '@client/contract/accounts';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { useFocusEffect } from '@react-navigation/native';
import { observer } from 'mobx-react-lite';
import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AccountGroupCard } from './AccountGroupCard';
import { AccountListNewViewStore } from './AccountListNewViewStore';

const AccountListNew = observer(function AccountListNew({ navigation }: ScreenProps<'AccountListNew'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<AccountListNewViewStore>();
  // `load` is the dependency of the focus callback below, so it should stay the same between
  // renders: a new callback makes the effect run again while the page has the focus. The `void`
  // there matters too, since an effect may return a cleanup function but not a promise.
  const load = useListLoad(store);
  // The account form does not tell its opener about a save.
  useFocusEffect(useCallback(() => void load(true), [load]));

  // Both the enabling and the disabling swipe end up here. A failure shows a toast and leaves the
  // list as it is.
  async function switchAccount(account: AccountRow) {
    const { ok } = await runWithLoading(() => store.disableAccount(account), {
      success: t('operateSuccess'),
      failure: 'toast',
    });
    // The reload renews the locks as well as the row: once a shop's second account of a type is
    // enabled, the first one can be disabled.
    if (ok) await load(true);
  }

  // The icon for the balances needs the right to see account details, while the one for the plain
  // list is shown to everyone. The shop bar appears only if there is a choice of shops.
  return (
    <HeaderPage
      titleItem={t('_finance.accounts')}
      rightItem={
        <View style={styles.icons}>
          {store.hasDetailPerm && (
            <HeaderIcon
              name="money"
              label={t('_finance.accountBalances')}
              onPress={() => navigation.navigate('AccountBalance')}
            />
          )}
          <HeaderIcon
            name="settings"
            label={t('more')}
            onPress={() => navigation.navigate('AccountListView')}
          />
        </View>
      }
    >
      {!store.singleShop && (
        <View style={styles.bar}>
          <ShopDisplay
            curShop={store.shopId}
            shopData={store.userStore.showShopData}
            onConfirm={({ value }) => {
              // Has to come before the load, because `requestPage` reads `shopId` when it builds
              // the request. The other way round, the accounts of the former shop would be
              // fetched.
              store.setShop(value);
              void load(true);
            }}
          />
        </View>
      )}
      <PageTableView
        store={store}
        onAddBtnClick={() => navigation.navigate('AccountAdd')}
        onRenderItemHandler={({ item }) => (
          <AccountGroupCard
            store={store}
            group={item.originData}
            onOpen={({ id }) => navigation.navigate('AccountAdd', { id })}
            onSwitch={switchAccount}
          />
        )}
      />
    </HeaderPage>
  );
});

export const AccountListNewView = withLocalStore(AccountListNew, AccountListNewViewStore);

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    icons: { flexDirection: 'row' },
    bar: {
      minHeight: 40,
      alignItems: 'flex-start',
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
  });
