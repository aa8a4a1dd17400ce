/*
 * Shows what a customer has bought: key figures, a trend chart, a class chart and a sortable table
 * of goods. All parts read the same `situation` object of the page store and render again as it
 * changes. The period bar refreshes the whole situation, while the tabs and column heads of the
 * table just rearrange the goods. Amounts are replaced by a placeholder for users who may not see
 * sales money.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { numberUtil } from '@client/base/math/numberUtil';
import { permissionMap } from '@client/contract/permissions';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ShopTredencyChart } from '@/components/charts/ShopTredencyChart';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { NoPermissionView } from '@/components/no-permission/NoPermissionView';
import { ShopPeriodBar } from '@/components/shop-period/ShopPeriodBar';
import { ListTableView } from '@/components/sort-bar/ListTableView';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { HIDDEN_AMOUNT } from '../provider-info/providerFigures';
import { CateChart } from './CateChart';
import type { CustomerPageStore } from './CustomerPageStore';
import { type CustomerSituation, takeGoodsOptions } from './CustomerSituation';

interface SituationProps {
  situation: CustomerSituation;
}

/** A customer's figures, charts and goods taken. The page starts the first load. */
export const CustomerInfoData = observer(function CustomerInfoData({ store }: { store: CustomerPageStore }) {
  const { situation } = store;
  // Hides the whole block, filters included, from users without the consumption permission. It
  // only affects the display, since the load is started elsewhere.
  if (!store.may(permissionMap.basicMessage.customer.consumption)) return <NoPermissionView />;
  return (
    <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.blocks}>
      <View>
        <ShopPeriodBar scope={situation.scope} onChange={() => situation.customSituationRefresh()} />
        <SituationFigures situation={situation} />
      </View>
      <ShopTredencyChart
        data={situation.consumeTredencyData}
        tabs={situation.trend.tabs}
        onTabPress={situation.setConsumeTredencyTabType}
      />
      <CateChart rows={situation.classTakeGoodsData} />
      <TakeGoodsTable situation={situation} />
    </ScrollView>
  );
});

/**
 * Exported apart from the rest, so the figures can be shown without the charts and the permission
 * check above.
 */
export const SituationFigures = observer(function SituationFigures({ situation }: SituationProps) {
  const bizParamsStore = useGlobalData(BizParamsStore);
  // `showUnit` marks the money figures. Others, such as counts, leave early with a thousands
  // separator and stay visible to users who may not see money.
  const figures = situation.basicData.map(({ title, value, showUnit, explanation }) => {
    const figure = { label: title, value: numberUtil.toThousands(value), explanation };
    if (!showUnit) return figure;
    if (!bizParamsStore.isSalesshowmoney()) return { ...figure, value: HIDDEN_AMOUNT };
    return { ...figure, value: bizParamsStore.moneyText(value) };
  });
  return <FigureBand columns={3} figures={figures} />;
});

const TakeGoodsTable = observer(function TakeGoodsTable({ situation }: SituationProps) {
  const { t } = useTranslation();
  const seesMoney = useGlobalData(BizParamsStore).isSalesshowmoney();
  // The active tab comes from the situation, not from local state, so it stays in step with the
  // rows that are shown.
  const index = situation.activeTakeGoodsIndex;
  // Takes either a new tab index or a sort field. A failed call is shown as an alert, so the
  // callers below needn't handle the promise.
  const arrange = (order: Parameters<CustomerSituation['arrangeTakeGoods']>[0]) =>
    situation.arrangeTakeGoods(order).catch(alertHelper.alert);
  // `sortField` is both the name sent to `arrangeTakeGoods` and the one compared with the current
  // sorting, so one string marks the sorted column.
  const figureHead = (sortField: string, text: TextKey) => ({
    title: t(text),
    sortField,
    selected: sortField === situation.sortField,
    sortfieldOrder: 1 as const,
    align: 'right' as const,
  });
  // The first cell depends on the kind of row: a style gives an object with code, name and picture
  // ids, otherwise the class name, the colour name or the no-category text is used. The cells must
  // keep the order of the table heads and widths below.
  const rows = situation.takeGoodsData.map(
    ({ styleCode, styleName, fileid, className, colorName, ...sums }) => [
      styleCode ? { styleCode, styleName, docIDs: fileid } : className || colorName || t('noCategory'),
      numberUtil.toThousands(sums.salenum),
      seesMoney ? numberUtil.toThousands(sums.saleSum) : HIDDEN_AMOUNT,
      sums.buytimes,
    ],
  );

  // The tab index is the table's key, so switching tabs builds a new table instead of reusing the
  // old one's state. The money column can't be sorted while amounts are hidden, so a tap can't
  // reveal their order. A head without a `sortField`, such as the goods column, is ignored when
  // touched.
  return (
    <View>
      <TabsView
        items={takeGoodsOptions.map(({ value, label }) => ({ key: value, item: { title: t(label) } }))}
        activeItemIndex={index}
        onTabItemClick={(next) => arrange({ index: next })}
      />
      <ListTableView
        key={index}
        tableHead={[
          { title: t('goods'), sortHidden: true, align: 'left' },
          figureHead('salenum', 'num'),
          { ...figureHead('saleSum', 'money'), sortHidden: !seesMoney },
          figureHead('buytimes', 'times'),
        ]}
        widthArr={[140, 80, 85, 65]}
        dataList={rows}
        showCellIndex={false}
        flexLayout
        flatlistScrollEnabled={false}
        ListEmptyComponent={<EmptyView />}
        onTouchHeadSortItem={({ sortField }) => sortField && arrange({ sortField })}
      />
    </View>
  );
});

const styles = StyleSheet.create({ blocks: { gap: 8 } });
