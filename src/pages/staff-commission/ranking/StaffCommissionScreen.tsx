/*
 * Shows the commission ranking with its shop menu, period chips and link to the enabled rule, and
 * opens the detail sheet for a pressed row. The choices live in a local store: each handler first
 * writes its choice there and then reloads the list, because the request is built from the store's
 * state. On mounting, the stored shop is restored before anything is requested. Ranking and rule
 * are loaded together at the start and again on the rule list's refresh event, while a change of
 * shop or period reloads only the ranking.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { useEvent } from '@client/base/events/useEvent';
import { useTranslation } from '@client/base/i18n/localization';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import type { RuleRecord } from '@client/contract/commission';
import { RuleLink } from '@client/vek-commission/rules/RuleLink';
import { showBottomModalMenus } from '@client/vek-component/bottom-menus/showBottomModalMenus';
import { DropChip } from '@client/vek-component/drop-sheet/DropChip';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableExtView } from '@/components/page-tableview/PageTableExtView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { RefreshStaffCommissionRuleConfigListEvent } from '../rule-list/ruleListEvent';
import { CommissionDateDisplay } from './CommissionDateDisplay';
import { show as showCommissionDetail } from './CommissionDetail';
import { initialPeriod, StaffCommissionListStore } from './StaffCommissionListStore';

/** With the name fixed too, a narrow phone or a large font would leave no room to fix the commission at the right. */
const TABLE_PROPS = { fixedLeftColumn: 1, hideIndex: true };

const StaffCommission = observer(function StaffCommission({ navigation }: ScreenProps<'StaffCommission'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<StaffCommissionListStore>();
  const load = useListLoad(store);
  // An empty object if no rule is enabled, so `rule.name` decides below whether the link gets a
  // rule or undefined. The link is left out until `isRuleLoaded`, since before that an empty
  // object does not yet mean that there is no rule.
  const { currentRuleConfigInfo: rule } = store;

  const loadRankingAndRule = useLatestCallback(async () => {
    // The rule's error is caught and returned as a value, because a rejection would make
    // `Promise.all` fail without waiting for the ranking's result. On success the second item is
    // undefined, so no toast appears.
    const [isLoaded, ruleError] = await Promise.all([
      load(true),
      store.refreshUnDeletePerfRuleInfo().catch((error: Error) => error),
    ]);
    // A failed ranking has its own message.
    if (isLoaded && ruleError) toast.show(ruleError.message);
  });

  useEffect(() => {
    // The order saves a request: loading before the restore would fetch the ranking of all shops
    // first and then need a second load for the stored shop.
    void store.restoreCurrentInv().then(loadRankingAndRule);
  }, [store, loadRankingAndRule]);
  useEvent(DeviceEventEmitter, RefreshStaffCommissionRuleConfigListEvent, loadRankingAndRule);

  function chooseShop() {
    // The list is read once for each opening. The menu returns only an index, and this keeps the
    // index matched to the names on show even if the store's shops change while the menu is open.
    const shops = store.shopSelectItems;
    showBottomModalMenus({ topTitle: t('shop'), options: shops.map(({ name }) => name) }, (index) => {
      store.setCurrentInv(shops[index]!);
      void load(true);
    });
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('staffCommission.title')}
        rightItem={t('staffCommission.rules')}
        onRightItemClick={() => navigation.navigate('StaffCommissionRuleConfigList')}
      />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <View style={styles.filters}>
          <View style={styles.shopAndRule}>
            <DropChip style={styles.shop} onPress={chooseShop}>
              {store.currentInv.name}
            </DropChip>
            {store.isRuleLoaded && <RuleLink rule={rule.name ? (rule as RuleRecord) : undefined} />}
          </View>
          <CommissionDateDisplay
            expendOptions
            showDetail
            date={store.date}
            resetDate={initialPeriod()}
            onConfirm={(period) => {
              // The period must be set before `load`, or the request would still carry the old
              // dates. The detail sheet reads its dates and shop from the same store, so it covers
              // the same scope as the ranking.
              store.setPeriod(period);
              void load(true);
            }}
          />
        </View>
        <PageTableExtView
          store={store}
          tableProps={TABLE_PROPS}
          onItemClick={({ originData: { deliver } }) =>
            showCommissionDetail({ deliverId: deliver!, dateRange: store.date, shopId: store.shopId })
          }
        />
      </PaneSafeAreaView>
    </View>
  );
});

/**
 * Creates the link between the component and its store class; `useLocalStore` in the component
 * relies on this wrapper, so the bare component is not exported.
 */
export const StaffCommissionScreen = withLocalStore(StaffCommission, StaffCommissionListStore);

/**
 * Spreading the `false` that `isPadLayout() && …` gives on a phone adds nothing, so the filters
 * stay stacked there. On a pad they share one row, which wraps if the shop and the period do not
 * fit side by side.
 */
const getStyles = ({ colors, space, isPadLayout }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    filters: {
      ...(isPadLayout() && {
        flexDirection: 'row',
        flexWrap: 'wrap',
        alignItems: 'center',
        justifyContent: 'space-between',
      }),
      gap: 4,
      paddingTop: 4,
      paddingBottom: isPadLayout() ? 4 : 8,
      paddingHorizontal: space.hSpacingSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    shopAndRule: {
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 12,
    },
    shop: { minHeight: 36, maxWidth: 190, alignSelf: 'center' },
  });
