/*
 * Shows what one customer took of one style, with totals on top and two tabs below: purchases by
 * colour and size, and the bills. The totals come with the route and need no request, while the
 * table waits for the store's open. A tap on a colour and size leads on to the bills for just that
 * combination. The store keeps the chosen tab and the bills.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import type { SkuNames } from '@client/contract/goodsStatistics';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { TabsView } from '@client/vek-component/tabs/TabsView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ColorSizeTable } from '@/components/color-size-table/ColorSizeTable';
import { FigureBand } from '@/components/figure-band/FigureBand';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BuyerBills } from './BuyerBills';
import { GoodsCustomerBuyDetailsStore } from './GoodsCustomerBuyDetailsStore';

const BuyDetails = observer(function BuyDetails({
  navigation,
  route: { params },
}: ScreenProps<'GoodsCustomerBuyDetails'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const store = useLocalStore<GoodsCustomerBuyDetailsStore>();
  // Besides fetching the purchases, open sets the scope that the bills tab depends on.
  const { value, error, reload } = useLoaded(() => store.open(params));
  const { styleid, clientid, dwxxname, prodate1, prodate2, shopid } = params;

  // These figures are there from the first render, even while the table loads or after its load
  // has failed.
  const custSumInfo = [
    { label: t('_goods.takeNum'), value: params.salenum },
    { label: t('_goods.buyTimes'), value: params.buytimes },
    { label: t('_goods.takeSum'), value: params.saleSum },
    { label: t('backNum'), value: params.backnum },
    { label: t('backSum'), value: params.backSum },
  ];
  // The keys name the row fields to show. The titles for colour and size come from the business
  // parameters, not from the translations.
  const tabData = [
    { key: 'propdresColorName', title: store.bizParamsStore.getColorName() },
    { key: 'sizeName', title: store.bizParamsStore.getSizeName() },
    { key: 'saleNum', title: t('_goods.takeNum') },
    { key: 'saleSum', title: t('_goods.takeSum') },
  ];

  // Passes on the same period, shop and customer, narrowed to the tapped colour and size. The
  // customer's clientid is called dwid from here on.
  function openFlow({ colorId, colorName, sizeId, sizeName }: SkuNames) {
    // The style is missing when it isn't on the device; the next page then opens with an empty
    // code and name, but its bills are still found by styleid.
    const { code = '', name = '', fileid } = value?.goods ?? {};
    navigation.navigate('GoodsCustomerBuyFlow', {
      goodsInfo: {
        code,
        name,
        fileid,
        prodate1,
        prodate2,
        shopid,
        facts: [joinTexts([colorName, sizeName], ' / '), dwxxname],
      },
      styleid,
      dwid: clientid,
      colorid: colorId,
      sizeid: sizeId,
    });
  }

  function renderBody() {
    // Comes before the checks on value, so the bills can be opened while the summary is loading or
    // has failed. BuyerBills mounts only on this tab, hence the bills aren't requested until it is
    // first chosen. Their store outlives the tab, so coming back shows the loaded rows without a
    // new first request.
    if (store.tabMode === 'saleFlow') return <BuyerBills store={store.bills} />;
    if (!value) return <LoadStatus error={error} onRetry={reload} />;
    // An empty list is a finished load with nothing to show, unlike the missing value above.
    if (!value.orginList.length) return <EmptyView />;
    return (
      <ScrollView>
        <ColorSizeTable
          tabData={tabData}
          dataList={value.orginList}
          keyFields="saleNum"
          onItemClick={openFlow}
        />
      </ScrollView>
    );
  }

  // The title is the style's code once the load has found the style, and a general text before
  // that or when the device lacks it. The line for the last purchase is left out only for an empty
  // string.
  return (
    <HeaderPage titleItem={value?.goods?.code ?? t('_table.saleDetail')}>
      <View style={styles.card}>
        <View style={styles.head}>
          <EText
            style={styles.name}
          >{punctuate`${t('someOneName', { name: t('customer') })}：${dwxxname}`}</EText>
          {params.main_optime !== '' && (
            <EText style={styles.fact}>{punctuate`${t('_goods.lastTake')}：${params.main_optime}`}</EText>
          )}
        </View>
        <FigureBand figures={custSumInfo} columns={3} />
      </View>
      <TabsView
        items={[
          { key: 'saleDetails', item: { title: t('_table.saleDetail') } },
          { key: 'saleFlow', item: { title: t('salesFlow') } },
        ]}
        activeItemIndex={store.tabMode === 'saleDetails' ? 0 : 1}
        onTabItemClick={(index) => store.selectTab(index)}
      />
      {renderBody()}
    </HeaderPage>
  );
});

export const GoodsCustomerBuyDetailsScreen = withLocalStore(BuyDetails, GoodsCustomerBuyDetailsStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    card: { marginBottom: 8, backgroundColor: colors.primaryBackgroundColor },
    head: {
      padding: space.hSpacingSm,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      justifyContent: 'space-between',
      gap: 4,
      borderBottomWidth: 1,
      borderBottomColor: colors.divideLineColor,
    },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    fact: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
