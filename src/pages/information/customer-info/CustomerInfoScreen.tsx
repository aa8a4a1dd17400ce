/*
 * Lays out the customer page around one `CustomerInfoStore`. The route parameters open the store,
 * `useLoaded` then runs its `load`, and the resulting `reload` goes to the page hook and the
 * actions, so that they can refresh the same data. Until a customer is there, the page shows just
 * the load status with a retry. Afterwards `store.showsData` decides between the tab list with its
 * overview and the customer's figures, above a shared footer.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { ActionGrid } from '@/components/action-grid/ActionGrid';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { CustomerHead } from './CustomerHead';
import { CustomerInfoData } from './CustomerInfoData';
import { CustomerInfoStore } from './CustomerInfoStore';
import { CustomerTabList } from './CustomerTabList';
import { customerInfoActions } from './customerInfoActions';
import { useCustomerPage } from './useCustomerPage';

type Props = ScreenProps<'CustomerInfoNew2'>;

const CustomerInfo = observer(function CustomerInfo({ navigation, route: { params } }: Props) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<CustomerInfoStore>();
  // The field is not observable, so setting it while rendering causes no further rendering.
  store.theme = useTheme();

  // Sets the id that `load` sends. As a layout effect above `useLoaded`, it runs before the
  // effects which that hook may register.
  useLayoutEffect(
    () => store.open(params.id, params.secondTabIndex),
    [store, params.id, params.secondTabIndex],
  );
  const { error, reload } = useLoaded(() => store.load());
  const page = useCustomerPage(store, reload);
  const actions = customerInfoActions({ store, page, navigation, params, reload });

  // Depends on the customer and not on the last load's success, so a failed reload leaves the page
  // standing with what it had.
  const isLoaded = store.customerItem !== undefined;
  // The actions are built again on each rendering. A callback that stays the same keeps the effect
  // below from running each time and opening the statement form again; it runs when the customer
  // arrives or the parameters change.
  const showStatement = useLatestCallback(actions.statement);
  useEffect(() => {
    if (isLoaded && params.showCheckBillView) showStatement();
  }, [isLoaded, params, showStatement]);

  const title = t('someOneInfo', { name: t('customer') });
  if (!isLoaded) {
    return (
      <HeaderPage titleItem={title}>
        <LoadStatus error={error} onRetry={reload} />
      </HeaderPage>
    );
  }

  const owed = {
    title: t('labelValue', { label: t('oweNum'), value: store.totalRestNum }),
    // Index 0 is the owed goods, which `load` has already requested, so this only switches the
    // tab.
    onPress: () => store.onSecondTabClick(0),
  };
  const overview = (
    <View style={styles.overview}>
      <CustomerHead store={store} page={page} link={owed} />
      <ActionGrid items={actions.overviewItems} />
    </View>
  );
  const footer = (
    <>
      {store.showMoreButton && <ActionGrid items={actions.moreItems} style={styles.more} />}
      <FootBar>
        <View style={styles.bar}>
          <View style={styles.others}>
            <ActionGrid items={actions.bottomItems} />
          </View>
          <Button
            kind="main"
            text={t('billing')}
            disabled={page.isDisabled}
            style={styles.bill}
            onPress={page.bill}
          />
        </View>
      </FootBar>
    </>
  );

  // Title and right button change together: beside the figures stand the customer's name and the
  // way back to the records, beside the records the general title and the way to the figures.
  return (
    <HeaderPage
      titleItem={store.showsData ? page.name : title}
      rightItem={store.showsData ? t('_customerInfo.records') : t('_partner.figures')}
      onRightItemClick={() => store.toggleData()}
      footer={footer}
    >
      {store.showsData ? (
        <CustomerInfoData store={store} />
      ) : (
        <CustomerTabList store={store} overview={overview} />
      )}
    </HeaderPage>
  );
});

const CustomerInfoPage = withLocalStore(CustomerInfo, CustomerInfoStore);

/** Another customer gets a new store, also when the route stays mounted. */
export const CustomerInfoScreen = (props: Props) => (
  <CustomerInfoPage key={props.route.params.id} {...props} />
);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    overview: { marginBottom: 8, paddingBottom: 8, backgroundColor: colors.primaryBackgroundColor },
    more: {
      paddingVertical: 12,
      borderTopWidth: 0.5,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    bar: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
    others: { flex: 3 },
    bill: { flex: 2 },
  });
