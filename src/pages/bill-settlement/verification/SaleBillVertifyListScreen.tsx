/*
 * Lets the user check bills in a list and hands the outcome to the page that opened it. The route
 * params go into the store first, the list loads through `useListLoad`, and a tap on a row or on
 * its checkbox goes to the same store method. `VerifiedSumBar` reads the checked sums from that
 * store and calls `confirm`. The result leaves through the `completeHanlder` callback in the route
 * params, just before the page goes back.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { FilterButton } from '@client/vek-component/list/FilterButton';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BillVertifyListStore } from './BillVertifyListStore';
import { VerifiedSumBar } from './VerifiedSumBar';

const VertifyListPage = observer(function VertifyListPage({
  navigation,
  route,
}: ScreenProps<'BillVertifyList'>) {
  const { params } = route;
  const { t } = useTranslation();
  const store = useLocalStore<BillVertifyListStore>();
  const load = useListLoad(store);
  const { filterStore } = store;

  useLayoutEffect(() => {
    // A layout effect runs before the screen is painted and before ordinary effects of the same
    // commit, so the store has its params early. New params run both calls again.
    store.setRouteParam(params);
    // Confirming tries again, and reports a failure.
    store.loadCheckedAmounts().catch((error) => kwlog(`loadCheckedAmounts: ${error}`));
  }, [store, params]);

  const openFilter = () =>
    showFilterDrawer({
      store: filterStore,
      navigation,
      onConfirm: () => load(true),
      openPicker: (_row, onChosen) =>
        openEntityPicker(navigation.navigate, 'CustomerSelect', {
          superId: params.dwid,
          hiddenAdd: filterStore.userStore.horizontalMode,
          // The picker hands over a list of which the first entry counts. If the list is empty,
          // `onChosen` isn't called and the filter row stays as it was.
          completeHanlder: ([customer]) =>
            customer && onChosen({ value: customer.title, paramValue: customer.id }),
        }),
    });

  async function confirm() {
    // A rejection here is not caught on purpose: it travels through the returned promise to the
    // button in `VerifiedSumBar`, which shows it.
    const data = await store.getVertifyData();
    const finish = () => {
      // The request and the dialog both take time, and the user may have left by then. Without
      // this check `goBack` could close a different page and the callback would deliver a choice
      // that was abandoned.
      if (!navigation.isFocused()) return;
      params.completeHanlder(data);
      navigation.goBack();
    };
    // Without any bill ids in the result the user has to agree first, and `finish` runs from the
    // dialog instead.
    if (data.finpay_verifybillids) finish();
    else alertHelper.alertConfirm(t('confirmClearOffset'), finish);
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_billing.offset')}
        needHomeBackItem={false}
        alwaysShowBackItem
        onGoBack={askBeforeLeaving(store)}
        rightItem={<FilterButton count={store.appliedFilters.length} onPress={openFilter} />}
      />
      <PageTableView
        store={store}
        checkbox
        onFilterBtnClick={openFilter}
        onItemClick={({ originData }) => store.checkItemForKey(originData.id)}
        onCheckedClick={({ originData }) => store.checkItemForKey(originData.id)}
      />
      <VerifiedSumBar store={store} onConfirm={confirm} />
    </View>
  );
});

/** Chooses the earlier bills whose open amounts a new bill takes over. */
export const SaleBillVertifyListScreen = withLocalStore(VertifyListPage, BillVertifyListStore);

const styles = StyleSheet.create({ page: { flex: 1 } });
