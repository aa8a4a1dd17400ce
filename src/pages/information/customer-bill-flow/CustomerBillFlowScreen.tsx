/*
 * Shows a customer's statement for a period and a choice of shops, with the totals above a list of
 * bills by day or of goods. The store holds the filter, the response and the failure, while the
 * screen itself keeps just the list tab. A new customer or a customer change makes the store load,
 * and the period tabs and the shop selector call its select methods. `renderBody` then shows a
 * failure, a spinner or the list, in that order.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { dateUtil } from '@client/base/date/dateUtil';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import type { BillFlowBill, BillFlowGoods } from '@client/contract/statements';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { ActivityIndicator, SectionList, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { ShopDisplay } from '@/components/shop-selector/ShopDisplay';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { useStyles } from '@/theme/withPropsStyles';
import { BillFlowOverview } from './BillFlowOverview';
import { BillGoodsItem } from './BillGoodsItem';
import { CustomerBillFlowStore } from './CustomerBillFlowStore';
import { getCustomerBillFlowStyles } from './getCustomerBillFlowStyles';

/**
 * The store knows a period by its position here: the first tab calls `selectDateTab(0)`. The order
 * must therefore match the store's.
 */
const DATE_TABS = ['_billFlow.lastMonth', '_filter.today', '_billFlow.thisWeek', 'thisMonth'] as const;
/**
 * `renderBody` takes index 0 for the bills and the other for the goods, so a new order here needs
 * a change there.
 */
const LIST_TABS = ['_list._filter.byBill', 'goods'] as const;

/**
 * The two are told apart by `styleid`, both for the key and for the row. A bill must not gain a
 * field of that name.
 */
type Entry = BillFlowBill | BillFlowGoods;

function Tabs({
  keys,
  index,
  onPress,
}: {
  keys: readonly TextKey[];
  index: number;
  onPress(index: number): void;
}) {
  const { t } = useTranslation();
  // The value of an option is its position in `keys`, which is what `onPress` hands back.
  const options = keys.map((key, value) => ({ value, title: t(key), checked: value === index }));
  return <OptionChips columns={keys.length} options={options} onPress={onPress} />;
}

function BillRow({ bill }: { bill: BillFlowBill }) {
  const { t } = useTranslation();
  const styles = useStyles(getCustomerBillFlowStyles);
  const params = useGlobalData(BizParamsStore);
  // Empty for a missing or zero quantity, and then dropped from the facts below. A negative one is
  // kept, as -3 is truthy.
  const quantity = Number(bill.totalnum) ? `${bill.totalnum} ${t('numUnit')}` : '';
  // The bills stand under the day on which they were entered.
  const isBackdated = bill.prodate && !bill.createoptime?.startsWith(bill.prodate);
  // A bill entered at '2025-03-02 10:00:00' with the business date '2025-03-01' shows that date.
  // With '2025-03-02' this is false and the facts show the time 10:00 instead, as the day is
  // already in the section's header.
  const date = isBackdated && `${t('businessDate')} ${dateUtil.stringFromDate(bill.prodate, 'YY-MM-DD')}`;
  // An amount of 0 may be missing, but if both are, the service doesn't send them.
  const hasAmounts = bill.receivable !== undefined || bill.received !== undefined;
  const facts = [date || dateUtil.stringFromDate(bill.createoptime, 'HH:mm'), bill.shopName, quantity];
  return (
    <View style={styles.row}>
      <View style={styles.line}>
        <EText numberOfLines={1} style={styles.name}>
          {joinTexts([bill.typeName, bill.billno])}
        </EText>
        {hasAmounts && (
          <EText style={[styles.keyFigure, Number(bill.receivable) < 0 && styles.negative]}>
            {params.moneyText(bill.receivable)}
          </EText>
        )}
      </View>
      <View style={styles.line}>
        <EText numberOfLines={2} style={styles.label}>
          {facts.filter(Boolean).join(' · ')}
        </EText>
        {hasAmounts && (
          <EText style={styles.fact}>{`${t('realReceive')} ${params.moneyText(bill.received)}`}</EText>
        )}
      </View>
    </View>
  );
}

const CustomerBillFlow = observer(function CustomerBillFlow({ route }: ScreenProps<'CustomerBillFlow'>) {
  const { dwId, dwName } = route.params;
  const { t } = useTranslation();
  const styles = useStyles(getCustomerBillFlowStyles);
  const store = useLocalStore<CustomerBillFlowStore>();
  // Kept out of the store because switching lists needs no request: bills and goods are both in
  // the response already loaded.
  const [listTab, setListTab] = useState(0);

  // The id has to be in the store before `load`, which takes no customer as an argument. The
  // effect runs again when the open screen gets another `dwId`.
  useEffect(() => {
    store.dwId = dwId;
    void store.load();
  }, [store, dwId]);
  useBillChanges('customers', () => void store.load());

  // A plain function called during the render, so the observer around it also tracks the store
  // values read in here.
  function renderBody() {
    const { flow, failure } = store;
    // Comes before the test of the flow, because a failed load leaves `flow` undefined and the
    // spinner would never give way to the retry button.
    if (failure)
      return (
        <EmptyView
          emptyViewType="FAILED"
          desc={failure}
          actionTitle={t('retry')}
          onActionHandler={() => store.load()}
        />
      );
    // The page may have been opened again for another customer.
    if (flow?.filter.dwid !== dwId) return <ActivityIndicator style={styles.spinner} />;
    // The goods form one section without a date, so no header is drawn for them. Sections without
    // entries are filtered out below, as `SectionList` counts even an empty section as content and
    // would not show `ListEmptyComponent`.
    const sections: { date?: string; data: Entry[] }[] =
      listTab === 0 ? store.billPaylist : [{ data: flow.goodsList ?? [] }];
    // Part of the key of each goods row. When the period changes, the same style gets a new key
    // and is mounted afresh, which drops the colour and size rows that `BillGoodsItem` keeps for
    // the old filter.
    const filterKey = Object.values(flow.filter).join(' ');
    return (
      <SectionList
        contentContainerStyle={styles.column}
        sections={sections.filter(({ data }) => data.length > 0)}
        keyExtractor={(entry) => ('styleid' in entry ? `${entry.styleid} ${filterKey}` : entry.id)}
        ListHeaderComponent={
          <>
            <BillFlowOverview store={store} flow={flow} dwName={dwName} />
            <View style={styles.band} />
            <View style={styles.flowHeader}>
              <View style={styles.flowBar} />
              <EText role="heading" style={styles.flowTitle}>
                {t('statementDetails')}
              </EText>
              <View style={styles.flowTabs}>
                <Tabs keys={LIST_TABS} index={listTab} onPress={setListTab} />
              </View>
            </View>
          </>
        }
        ListEmptyComponent={<EmptyView />}
        renderSectionHeader={({ section: { date } }) =>
          date ? (
            <View style={styles.day}>
              <EText style={styles.label}>{date}</EText>
            </View>
          ) : null
        }
        renderItem={({ item }) =>
          'styleid' in item ? <BillGoodsItem goods={item} filter={flow.filter} /> : <BillRow bill={item} />
        }
      />
    );
  }

  // False with a single shop, where there is nothing to choose; the header is then given
  // undefined. The chosen values are turned into strings, the form in which the store takes shop
  // ids.
  const shops = store.shopCandidates.length > 1 && (
    <ShopDisplay
      multiple
      showSelectAll
      style={styles.shops}
      showAllShop={false}
      shopData={store.shopCandidates}
      curShop={store.shopIds.join(',')}
      onConfirmMultiple={(chosen) => store.selectShops(chosen.map(({ value }) => String(value)))}
    />
  );

  // The period tabs stand outside `renderBody`, so another period can be chosen during a load or
  // after a failure.
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('customerStatement')} rightItem={shops || undefined} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <View style={[styles.column, styles.filters]}>
          <Tabs keys={DATE_TABS} index={store.dateTabIndex} onPress={(index) => store.selectDateTab(index)} />
        </View>
        {renderBody()}
      </PaneSafeAreaView>
    </View>
  );
});

export const CustomerBillFlowScreen = withLocalStore(CustomerBillFlow, CustomerBillFlowStore);
