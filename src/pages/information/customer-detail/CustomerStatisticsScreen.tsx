/*
 * Shows a customer's statement and portrait as two tabs, each drawn only if the store has it. When
 * the page opens, or its id or name changes, a layout effect sets the id on the store, prepares
 * the statement and loads the figures and tags of the portrait. A change to this customer
 * elsewhere loads the portrait data again. The head and the profile view share the store's
 * `basicData`, so both fill up as its requests come back.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { EventBus } from '@client/base/events/EventBus';
import { EventTypes } from '@client/base/events/EventTypes';
import { useEvent } from '@client/base/events/useEvent';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { numberUtil } from '@client/base/math/numberUtil';
import { formatPhone, withPermissionValue } from '@client/base/util/appUtils';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { LabelPhone } from '@/components/label/LabelPhone';
import { TabsViewPage } from '@/components/tabs-view-page/TabsViewPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useNavigation } from '@/core/navigation/useNavigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { PartnerHead } from '../partner-list/PartnerHead';
import { StatementsType } from '../statements/StatementsType';
import { StatementsViewClassic } from '../statements/StatementsViewClassic';
import { setUpStatement } from '../statements/setUpStatement';
import { CustomerProfileView } from './CustomerProfileView';
import { CustomerStatisticsStore } from './CustomerStatisticsStore';

const { StatementsTypeCustomer } = StatementsType;

const CustomerStatistics = observer(function CustomerStatistics({
  route,
}: ScreenProps<'CustomerStatistics'>) {
  const { id, name, showPortrait } = route.params;
  const store = useLocalStore<CustomerStatisticsStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);

  // Both requests start at once. If one fails the whole promise rejects, yet the other still runs
  // on and stores its result. `useCallback` keeps the function the same between renders, so the
  // effect below does not run again without need.
  const load = useCallback(() => Promise.all([store.loadDetailMessage(), store.loadTags()]), [store]);
  useLayoutEffect(() => {
    // Must come first, because `load` builds its requests from `store.id`. A layout effect runs
    // ahead of the ordinary effects of this page and its children.
    store.id = id;
    if (store.hasTab('1')) setUpStatement(store.statementsStore, StatementsTypeCustomer, { id, name });
    // Without the portrait tab its requests are not sent at all.
    if (store.hasTab('2')) load().catch(alertHelper.alert);
  }, [store, id, name, load]);
  // Events for other customers, or without a customer, are ignored. The ids are compared with
  // `===`, so they must also be of the same type.
  useEvent(EventBus, EventTypes.CustomerDidChangedEvent, (changed) => {
    if (changed?.id === id && store.hasTab('2')) load().catch(alertHelper.alert);
  });
  // The callback gives false when there is no portrait tab, and otherwise the promise of the load,
  // so a failure goes to the hook and not to the alert used above.
  useUnclearChanges(() => store.hasTab('2') && load());

  // The portrait's position is looked up instead of fixed, because the statement tab in front of
  // it can be absent. The children stand in the same order as the tabs set in the store. The line
  // that names the shop appears for users with several shops, since the figures cover the login
  // shop alone.
  return (
    <TabsViewPage store={store} activeIndex={showPortrait ? store.indexOfTab('2') : 0}>
      {store.hasTab('1') && (
        <StatementsViewClassic store={store.statementsStore} statementsType={StatementsTypeCustomer} />
      )}
      {store.hasTab('2') && (
        <View style={{ flex: 1 }}>
          <Head store={store} />
          {store.userStore.isMultiShop && (
            <EText style={styles.scope}>
              {t('_customer.figuresOfShop', { shop: store.userStore.user?.invname })}
            </EText>
          )}
          <CustomerProfileView dwid={id} basicData={store.basicData} />
        </View>
      )}
    </TabsViewPage>
  );
});

/**
 * The head of the portrait tab: name, tags, phone and balance, with the points below if `usescore`
 * is on.
 */
const Head = observer(function Head({ store }: { store: CustomerStatisticsStore }) {
  const { customer, basicData, tags, bizParamsStore } = store;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const navigation = useNavigation();
  // The figures and the customer record come from separate requests, the record being the later
  // one, so the head stays away until both are there.
  if (!customer || !basicData) return null;

  const { nameshort = '', phone } = customer;
  // This one right decides both how the number is written and whether its phone action is enabled.
  const seesPhone = bizParamsStore.seesCustomerPhones();
  // A customer without a phone gets no label. The balance is left undefined if the user has no
  // access to balances, and is an empty text as long as it is unknown.
  return (
    <>
      <PartnerHead
        name={nameshort}
        tags={tags.map(({ name }) => ({ title: name, style: { color: colors.defaultTagColor } }))}
        note={
          phone && (
            <LabelPhone
              value={withPermissionValue(formatPhone(phone), seesPhone)}
              disablePhoneAction={!seesPhone}
            />
          )
        }
        balance={bizParamsStore.hasCustomerBalance() ? basicData.balance : undefined}
      />
      {bizParamsStore.isOn('usescore') && (
        <FormEditCell
          title={t('score')}
          value={numberUtil.toThousands(basicData.score)}
          onItemClick={() =>
            navigation.navigate('CustomerScoreDetails', { dwid: store.id, show_dwid: nameshort })
          }
        />
      )}
    </>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    scope: {
      paddingTop: 8,
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
  });

export const CustomerStatisticsScreen = withLocalStore(CustomerStatistics, CustomerStatisticsStore);
