/*
 * Shows how one style was purchased, as a list of bills or as a table by colour and size. The
 * route's params fill the summary at the top and tell the store what to load. The store then
 * supplies the figures, the bills and the colour groups. Until it has loaded, LoadStatus takes the
 * place of both tables, showing an error with a retry if there is one.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TableView } from '@client/vek-component/table/TableView';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsPurchaseDetailStore } from './GoodsPurchaseDetailStore';
import { StyleLabel } from './StyleLabel';

/**
 * Looked up by column key. A key that is not listed gives undefined, so that column gets no width
 * from here.
 */
const COLUMN_WIDTHS: Record<string, number> = { billno: 120, num: 70, total: 80, prodate: 104 };

const GoodsPurchaseDetail = observer(function GoodsPurchaseDetail({
  route: { params },
}: ScreenProps<'GoodsPurchaseDetail'>) {
  // The defaults make a missing value and an empty one alike: each fact below is left out when its
  // text is ''.
  const { dwxxname = '', main_optime = '' } = params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<GoodsPurchaseDetailStore>();
  // reload repeats the load after a failure, and error is what LoadStatus displays meanwhile.
  const { error, reload } = useLoaded(() => store.load(params), params.styleId);
  // The position in the items of TabsView: 0 is the list by bill, 1 the colour and size table.
  // Reordering those items means changing the comparisons below as well.
  const [tab, setTab] = useState(0);

  // Kept between renders, so that switching tabs does not hand the table a new set of columns. The
  // count and the total are marked as figures, and no column can be sorted.
  const billColumns = useMemo(
    () =>
      store.saleFlowTabItem.map(({ key, value }) => ({
        dataIndex: key,
        title: value,
        width: COLUMN_WIDTHS[key],
        isFigure: key === 'num' || key === 'total',
        disableSort: true,
      })),
    [store],
  );
  // These two words come from the business parameters, not from the translations. They form the
  // second tab's title and head the first two columns of its table, so tab and table agree.
  const [color, size] = [store.bizParams.getColorName(), store.bizParams.getSizeName()];

  // The summary needs only the params and is there at once. The figure band also stands outside
  // the hasLoaded checks, so it is drawn during loading with whatever custSumInfo holds. The tabs
  // can be switched during loading too, as the choice is kept here and not in the store.
  return (
    <HeaderPage titleItem={t('_partner.purchaseHistory')}>
      <View style={styles.summary}>
        <StyleLabel {...params} />
        <View style={styles.facts}>
          {dwxxname !== '' && (
            <EText style={styles.fact}>{punctuate`${t('goodsSupplier')}：${dwxxname}`}</EText>
          )}
          {main_optime !== '' && (
            <EText style={styles.fact}>{punctuate`${t('lastPurchase')}：${main_optime}`}</EText>
          )}
        </View>
      </View>
      <FigureBand figures={store.custSumInfo.map(({ title, value }) => ({ label: title, value }))} />
      <TabsView
        items={[t('byBill'), `${color} × ${size}`].map((title) => ({ key: title, item: { title } }))}
        activeItemIndex={tab}
        containerStyle={styles.tabs}
        onTabItemClick={setTab}
      />
      {!store.hasLoaded && <LoadStatus error={error} onRetry={reload} />}
      {store.hasLoaded && tab === 0 && (
        <TableView
          data={store.bills}
          columns={billColumns}
          rowHeight={44}
          ListEmptyComponent={<EmptyView />}
        />
      )}
      {store.hasLoaded && tab === 1 && (
        <ScrollView>
          <ColorSizeTable
            dataList={store.colorGroups}
            tabData={[
              { key: 'propdresColorName', title: color },
              { key: 'size', title: size },
              { key: 'num', title: t('num') },
              { key: 'total', title: t('money') },
            ]}
          />
        </ScrollView>
      )}
    </HeaderPage>
  );
});

export const GoodsPurchaseDetailScreen = withLocalStore(GoodsPurchaseDetail, GoodsPurchaseDetailStore);

/**
 * The two facts share a line, one at each end, as long as they fit; otherwise the second wraps
 * below the first.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    summary: {
      gap: 10,
      padding: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    facts: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'baseline',
      justifyContent: 'space-between',
      columnGap: 12,
    },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    tabs: { marginTop: 8 },
  });
