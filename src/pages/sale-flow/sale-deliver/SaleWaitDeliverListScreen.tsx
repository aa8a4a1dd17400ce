/*
 * Shows the goods that were set aside and lets the user deliver them, correct quantities or take
 * lines off the list. The store holds the groups, the choice and the mode, while the page applies
 * the route parameters, loads and turns refused input into questions. On opening, the mode comes
 * first, then the filter, then the load, since each step reads what the one before has set. The
 * order mode and the sales mode share the layout but differ in columns, and quantities are
 * read-only with orders.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { WaitDeliverLine } from '@client/contract/owedGoods';
import type { RefusedLines } from '@client/vek-component/line-choice/LineChoice';
import { LineChoiceList } from '@client/vek-component/line-choice/LineChoiceList';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { FilterButton } from '@client/vek-component/list/FilterButton';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useBillChanges } from '@/billing/kinds/useBillChanges';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { term } from '@/core/params/term';
import { DeliveryFoot } from './DeliveryFoot';
import { deliverAndShow } from './deliverAndShow';
import { SaleWaitDeliverListStore } from './SaleWaitDeliverListStore';
import { WaitingHeadView } from './WaitingHeadView';

const WaitDeliverPage = observer(function WaitDeliverPage({
  navigation,
  route: { params },
}: ScreenProps<'SaleWaitDeliverList'>) {
  const { t } = useTranslation();
  const store = useLocalStore<SaleWaitDeliverListStore>();
  // `isOrder` holds for this render. The effect below may change the mode through `setUp` and
  // therefore reads `store.isOrder` afresh.
  const { choice, filterStore, isOrder } = store;

  useEffect(() => {
    // The mode has to be set before anything else here, because it decides whether the route's
    // customer and style apply and which list `load` requests.
    store.setUp(params ?? {});
    const { dwxx, style } = params ?? {};
    // Intended: with orders, the customer and the style of the route are not applied.
    if (!store.isOrder) {
      // A missing customer or style spreads nothing, so its row stays blank. The same object is
      // kept as the default and laid over the rows below.
      filterStore.defaultFilterValue = {
        ...(dwxx && { dwId: { value: dwxx.dwName ?? '', paramValue: dwxx.dwId } }),
        ...(style && { styleId: { value: style.styleName ?? '', paramValue: style.styleId } }),
      };
      // The first render has built the rows already.
      filterStore.setUpFilterSearchData(filterStore.defaultFilterValue);
      // The filter has to be in place before the load that follows, which reads its parameters
      // once when it starts.
      filterStore.handleFilterSearchData();
    }
    // Only this first load tells the user about an empty list and then goes back. A failed load is
    // not mistaken for an empty one, because `ok` is tested first.
    void runWithLoading(() => store.load()).then(({ ok }) => {
      if (!ok || store.items.length) return;
      alertHelper.alert(t('noDataDesc'), () => navigation.canGoBack() && navigation.goBack());
    });
  }, [store, filterStore, params, navigation, t]);

  useBillChanges(
    'stock',
    () => {
      // Until the first load has ended there is nothing to refresh, so a change that comes in
      // earlier is ignored here.
      if (store.hasLoaded) store.load().catch(alertHelper.alert);
    },
    { sendsBills: true },
  );

  const openFilter = () =>
    showFilterDrawer({
      store: filterStore,
      navigation,
      // An empty result after filtering keeps the page open, unlike the first load, so that the
      // user can change the filter again.
      onConfirm: () => void runWithLoading(() => store.load()),
    });

  // The store does not touch `items` when it deletes, so the lines stay in the list until it is
  // loaded again.
  const remove = (lines: readonly WaitDeliverLine[]) =>
    runWithLoading(() => store.deleteLines(lines), { success: t('addressOrLineDeleted') });

  /** Fewer than one piece takes a line off the list. More than what is owed is ignored. */
  async function askToRemove({ tooLow }: RefusedLines<WaitDeliverLine>) {
    const [first] = tooLow;
    if (!first) return;
    // Comparing the length and the first line is enough as long as the refused lines come from one
    // group. With 2 refused out of 2, the question is about all goods. A group with a single line
    // gets the question about one item instead.
    const isWholeGroup = store.groups.some(
      ({ lines = [] }) => lines.length > 1 && lines.length === tooLow.length && lines.includes(first),
    );
    // Several lines are named by colour and size and separated by commas, as in Red_S,Red_M, with
    // the suffix after them.
    const names = tooLow.map(({ color, size }) => joinTexts([color, size], '_')).join();
    const some = tooLow.length === 1 ? t('confirmRemoveItem') : names + t('removedFromListSuffix');
    if (await askToConfirm(isWholeGroup ? t('confirmRemoveAllGoods') : some)) await remove(tooLow);
  }

  async function deliver() {
    // Both tests are needed, since a line can be checked and still have a quantity of 0. The first
    // catches an empty choice, the second a total of 0.
    if (!choice.chosen.length) return toast.show(t('selectGoodsFirst'), 2);
    if (!choice.checkedTotalNum) return toast.show(t('enterDeliveryQuantityFirst'), 2);
    // Saving is passed as a function so that it can run again with the warnings that the user has
    // accepted.
    await deliverAndShow((passed) => store.save(passed), navigation);
  }

  // With sales, one column combines owed and delivered, as in "2 / 1", and a further column shows
  // the date without its year, cut from characters 5 to 9. Orders show the owed and the allocated
  // quantity and have no date column. Until the first load has ended, the empty view is held back
  // so that it does not flash up. Without the permission to send goods, the foot gets no delivery
  // handler.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_deliver.waiting')}
        onGoBack={askBeforeLeaving(store)}
        rightItem={<FilterButton count={filterStore.describeFilters().length} onPress={openFilter} />}
      />
      <LineChoiceList
        choice={choice}
        isReadOnly={isOrder}
        titles={{
          colorName: term.styleNumName,
          sizeName: `${store.bizParamsStore.getColorName()} / ${store.bizParamsStore.getSizeName()}`,
          invNum: isOrder
            ? t('_statistics.unDeliver')
            : `${t('_list._tag.owe')} / ${t('_deliver.deliveredColumn')}`,
          num: isOrder ? t('allocatedQuantity') : t('soldOnBill'),
          ...(!isOrder && { pickableNum: t('owedGoodsDate') }),
        }}
        renderHead={(group) => <WaitingHeadView store={store} group={group} onDelete={remove} />}
        lineProps={(line) => ({
          textAttr: {
            colorName: line.styleCode,
            sizeName: joinTexts([line.color, line.size], ' / '),
            invNum: isOrder ? line.restNum : `${line.restNum} / ${line.deliverNum ?? ''}`,
            num: isOrder ? line.disNum : line.totalNum,
            ...(!isOrder && { pickableNum: line.proDate?.slice(5, 10) ?? '' }),
            ...(line.locationName && { locatNames: [line.locationName] }),
          },
          replenishFlag: Number(line.replenishFlag) === 1,
        })}
        onRefused={(refused) => void askToRemove(refused)}
        ListEmptyComponent={store.hasLoaded ? <EmptyView /> : null}
      />
      <DeliveryFoot
        choice={choice}
        sent={choice.checkedTotalNum}
        onDeliver={store.sendGoodsPermission ? deliver : undefined}
      />
    </View>
  );
});

/** Delivers what was set aside, or takes it off the list. */
export const SaleWaitDeliverListScreen = withLocalStore(WaitDeliverPage, SaleWaitDeliverListStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
