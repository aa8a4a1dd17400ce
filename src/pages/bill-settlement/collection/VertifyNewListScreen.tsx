/*
 * Lets the user pick earlier bills of a customer and returns the choice to the calling page. The
 * route's params go into a store of this screen, including the bills chosen before; the period,
 * the tab and the balance type are set on that store too, each followed by a load. Rows toggle
 * their bill by id in the store, and the bar at the bottom calls confirm, which asks the store for
 * the result and passes it to completeHanlder.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { sameId } from '@client/base/util/sameId';
import type { VerifiableBill } from '@client/contract/billPayments';
import { DateDisplay } from '@client/vek-component/date-range-picker/DateDisplay';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { DropDownList } from '@/components/drop-down/DropDownList';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { VerifiedSumBar } from '../verification/VerifiedSumBar';
import { customerText } from './customerText';
import { VerifyBillRow } from './VerifyBillRow';
import { VertifyNewListStore } from './VertifyNewListStore';

/**
 * Defined outside the component, so that each render passes the same object.
 */
const ALL_DATES = { start: '', end: '' };

/**
 * A row names its customer only if the bill carries a dwid that differs from the payer's; a bill
 * without a dwid is treated like the payer's own.
 */
const VertifyNewList = observer(function VertifyNewList({
  navigation,
  route: { params },
}: ScreenProps<'VertifyListNew'>) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const store = useLocalStore<VertifyNewListStore>();
  // Tied to this store, so the filter handlers below change the store and then call load without
  // passing the filter.
  const load = useListLoad(store);
  // Read during rendering, so that the observer renders again when the balance type changes and
  // the drop-down shows the title of the new choice.
  const { optionList, balancetype } = store;

  // A layout effect runs before the passive effects of the same commit, so the store has the
  // route's params by the time those run.
  useLayoutEffect(() => {
    const { dwid, billId, verifyIds } = params;
    // The earlier choice arrives as one text joined by "," and is handed over as a list. It is set
    // before loadCheckedAmounts starts.
    store.setRouteParam({ dwid, billId, defaultCheckedIds: splitIds(verifyIds) });
    // Confirming tries again, and reports a failure.
    store.loadCheckedAmounts().catch((error) => kwlog(`loadCheckedAmounts: ${error}`));
  }, [store, params]);

  // Stable, so that a checked row renders alone.
  const renderRow = useCallback(
    ({ item: { originData: bill, checked } }: { item: TableListCellItem<VerifiableBill> }) => (
      <VerifyBillRow
        bill={bill}
        checked={Boolean(checked)}
        isOfOtherCustomer={bill.dwid !== undefined && !sameId(bill.dwid, params.dwid)}
        isByDate={store.isByDate}
        shownAmount={(amount) => store.shownAmount(amount)}
        onPress={() => store.checkItemForKey(bill.id)}
      />
    ),
    [store, params.dwid],
  );

  // Nothing is caught here, so a rejection from getVertifyData reaches VerifiedSumBar, which
  // called this; the page then stays open and completeHanlder isn't called.
  async function confirm() {
    const data = await store.getVertifyData();
    // The user may have left while the data was loading. Without this check the caller would still
    // get the choice, and goBack would act on whatever page is open by then.
    if (!navigation.isFocused()) return;
    params.completeHanlder(data);
    // With isCustomer set, completeHanlder already puts the next page in this one's place; going
    // back as well would undo that step.
    if (!params.isCustomer) navigation.goBack();
  }

  // Leaving by the header goes through askBeforeLeaving, whereas confirm calls goBack itself. The
  // balance type can be chosen only while the list isn't by date. VerifiedSumBar gets a title of
  // its own for the empty case only with isCustomer, where the payment can go on account.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_billing.offset')}
        needHomeBackItem={false}
        alwaysShowBackItem
        onGoBack={askBeforeLeaving(store)}
      />
      <View style={styles.head}>
        <View style={styles.customer}>
          <EText style={styles.name}>{customerText(params.customer, store.bizParamsStore)}</EText>
          <EText
            style={styles.count}
          >{`${store.count}${t('billsToOffsetSuffix', { count: store.count })}`}</EText>
        </View>
        <DateDisplay
          date={store.DateItem}
          resetDate={ALL_DATES}
          showAll
          showDetail
          onConfirm={(period) => {
            // The new period has to be in the store before load is called, as load gets no period
            // of its own.
            store.setPeriod(period);
            void load(true);
          }}
        />
      </View>
      <View style={styles.tabs}>
        <TabsView
          items={store.tabItems}
          activeItemIndex={store.activeItemIndex}
          animated={false}
          containerStyle={styles.tabBar}
          tabContainerStyle={styles.plainBar}
          onTabItemClick={(index) => {
            // Same order as for the period: first the tab, then the rows that belong to it.
            store.setActiveItemIndex(index);
            void load(true);
          }}
        />
        {!store.isByDate && (
          <DropDownList
            items={optionList}
            label={t('balanceType')}
            contentView={
              <View style={styles.choice}>
                <EText style={styles.choiceText}>
                  {optionList.find(({ key }) => key === balancetype)?.title}
                </EText>
                <IconFont name="unfold" size={14} color={colors.navKeyInfoColor} />
              </View>
            }
            onItemClickAtIndex={(index) => {
              // The list reports a position, which is turned into the option's key; a position
              // without an option falls back to the empty text.
              store.setBalancetype(optionList[index]?.key ?? '');
              void load(true);
            }}
          />
        )}
      </View>
      <PageTableView store={store} checkbox onRenderItemHandler={renderRow} />
      <VerifiedSumBar
        store={store}
        emptyTitle={params.isCustomer ? t('payOnAccount') : undefined}
        onConfirm={confirm}
      />
    </View>
  );
});

/** Chooses the earlier bills that a customer's payment settles. */
export const VertifyNewListScreen = withLocalStore(VertifyNewList, VertifyNewListStore);

/**
 * The tabs row draws one line beneath both the tabs and the drop-down, so plainBar removes the tab
 * bar's own line, which would otherwise double it on the left.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      paddingVertical: 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    customer: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    count: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tabs: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingRight: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    tabBar: { flex: 1 },
    plainBar: { borderBottomWidth: 0 },
    choice: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 4 },
    choiceText: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
