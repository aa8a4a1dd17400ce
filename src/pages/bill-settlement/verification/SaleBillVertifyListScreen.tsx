import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { FilterButton } from '@client/vek-component/list/FilterButton';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import { FootBar } from '@/components/foot-bar/FootBar';
import { showFilterDrawer } from '@/components/list-filter/showFilterDrawer';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PageTableView } from '@/components/page-tableview/PageTableView';
import { useListLoad } from '@/components/page-tableview/useListLoad';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { amountText } from '../amountText';
import { BillVertifyListStore } from './BillVertifyListStore';

const VertifyListPage = observer(function VertifyListPage({
  navigation,
  route,
}: ScreenProps<'BillVertifyList'>) {
  const { params } = route;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<BillVertifyListStore>();
  const load = useListLoad(store);
  const { filterStore, totalSum } = store;

  useLayoutEffect(() => {
    store.setRouteParam(params);
    // Confirming tries again, and reports a failure.
    store.loadCheckedAmounts().catch((error) => kwlog(`loadCheckedAmounts: ${error}`));
  }, [store, params]);

  const openFilter = () =>
    showFilterDrawer({
      store: filterStore,
      navigation,
      restore: true,
      onConfirm: () => load(true),
      openPicker: (_row, onChosen) =>
        openEntityPicker(navigation.navigate, 'CustomerSelect', {
          superId: params.dwid,
          hiddenAdd: filterStore.userStore.horizontalMode,
          completeHanlder: ([customer]) =>
            customer && onChosen({ value: customer.title, paramValue: customer.id }),
        }),
    });

  async function confirm() {
    const data = await store.getVertifyData();
    const finish = () => {
      if (!navigation.isFocused()) return;
      params.completeHanlder(data);
      navigation.goBack();
    };
    if (data.finpay_verifybillids) finish();
    else alertHelper.alertConfirm(t('HfOfge'), finish);
  }

  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={t('_billing.vertify')}
        needHomeBackItem={false}
        alwaysShowBackItem
        onGoBack={navigation.canGoBack() ? undefined : () => navigation.goBack()}
        rightItem={<FilterButton count={store.appliedFilters.length} onPress={openFilter} />}
      />
      <PageTableView
        store={store}
        checkbox
        onFilterBtnClick={openFilter}
        onItemClick={({ originData }) => store.checkItemForKey(originData.id)}
        onCheckedClick={({ originData }) => store.checkItemForKey(originData.id)}
      />
      <FootBar>
        <View style={styles.foot}>
          <View style={styles.sums} testID="verified-sum">
            <EText style={styles.sum}>
              {t('labelValue', {
                label: totalSum > 0 ? t('deduction') : t('repayment'),
                value: amountText(-totalSum, store.bizParamsStore),
              })}
            </EText>
            <EText style={styles.count}>
              {t('labelValue', { label: t('hasSelect'), value: store.checkedCount })}
            </EText>
          </View>
          <Button
            kind="main"
            text={t('confirm')}
            style={styles.confirm}
            onPress={() => confirm().catch(alertHelper.alert)}
          />
        </View>
      </FootBar>
    </View>
  );
});

/** Chooses the earlier bills whose open amounts a new bill takes over. */
export const SaleBillVertifyListScreen = withLocalStore(VertifyListPage, BillVertifyListStore);

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    foot: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    sums: { flex: 1 },
    sum: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    count: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    confirm: { minWidth: 128 },
  });
