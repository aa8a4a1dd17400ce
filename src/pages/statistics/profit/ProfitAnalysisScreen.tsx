/*
 * Explains the profit or loss of one style: a tinted headline with the amount, a card for each
 * section of figures, and a table of sales by profit with a button that opens the prices. The
 * store gets the theme and the route parameters while the screen renders, and only then is its
 * `load` handed to `useLoaded`. The screen reads what the store derives and holds no figures
 * itself. After an error a retry view replaces the cards, while the headline stays.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Tag } from '@client/vek-component/controls/Tag';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ImageView } from '@/components/image-view/ImageView';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { showProfitAnalysisModal } from '@/components/profit-analysis/showProfitAnalysisModal';
import { type ListTableCell, ListTableView } from '@/components/sort-bar/ListTableView';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { AnalysisIndex } from './ProfitAnalysisParams';
import { ProfitAnalysisStore, type ProfitCell } from './ProfitAnalysisStore';

/**
 * Used for both the page header and the headline below it, so that the two look like one surface.
 * A further `AnalysisIndex` needs a tint here.
 */
const TINTS = { [AnalysisIndex.profit]: '#FCEBEC', [AnalysisIndex.loss]: '#E8F4EB' };

const ProfitAnalysis = observer(function ProfitAnalysis({ route }: ScreenProps<'ProfitAnalysis'>) {
  const { t } = useTranslation();
  const theme = useTheme();
  const styles = useStyles(getStyles);
  // The column widths are worked out from the window's width, so they follow a rotation or a
  // resize.
  const { width } = useWindowDimensions();
  const usage = useGlobalData(BuryingPointSvc);
  const store = useLocalStore<ProfitAnalysisStore>();
  // Repeated on each render, so that the store has the current theme before its table is read
  // below; its cells can bring colours of their own.
  store.saveTheme(theme);
  // `useState` serves only to run this on the first render and not on later ones. The store thus
  // has its parameters before anything below reads it, but does not take up other ones given to a
  // mounted screen.
  useState(() => store.setRoutePram(route.params));
  // Has to follow `setRoutePram`, since the load is for the style set there.
  const { error, reload } = useLoaded(() => store.load());

  const { colors } = theme;
  const { analysisIndex } = route.params;
  const isProfit = analysisIndex === AnalysisIndex.profit;
  const backgroundColor = TINTS[analysisIndex];
  // Red stands for a profit and green for a loss, in line with the tints above. `dangerColor` is
  // no warning here, so a change of it in the theme also recolours profits.
  const color = isProfit ? colors.dangerColor : colors.greenColor;
  // The defaults replace only undefined, so an empty name or code is shown as it is.
  const { fileId, styleName = '-', styleCode = '-' } = store.SpuData;

  // The modal gets the id of the style and nothing else: period and shop of this page do not reach
  // it.
  function openPrices() {
    usage.sendBuyingPointMessage({ key: 'enter-profitLoss' });
    showProfitAnalysisModal({ styleId: store.styleId });
  }

  // Picture, name and code are repeated in each section's card. A section is keyed by the label of
  // its first item and an item by its own label, so these have to differ among their neighbours.
  // The table has its scrolling switched off because it lies in a `ScrollView` of the same
  // direction, which moves the whole page.
  return (
    <HeaderPage titleItem={t('profitAndLoss')} needHomeBackItem={false} backgroundColor={backgroundColor}>
      <View style={[styles.headline, { backgroundColor }]}>
        <IconFont name={isProfit ? 'sortBarArrowUp' : 'sortBarArrowDown'} size={20} color={color} />
        <EText style={[styles.profit, { color }]}>
          {`${t(isProfit ? 'profit' : 'loss')} ￥${store.profitNum || '-'}`}
        </EText>
      </View>
      {error ? (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={reload} />
      ) : (
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          {store.sections.map(({ items }) => (
            <View key={items[0]?.desc} style={styles.card}>
              <View style={styles.style}>
                <ImageView isFetch docIDs={fileId} style={styles.picture} />
                <View style={styles.names}>
                  <EText style={styles.name}>{styleName}</EText>
                  <EText style={styles.note}>{styleCode}</EText>
                </View>
              </View>
              <DividerLineH />
              <View style={styles.items}>
                {items.map(({ title, desc }) => (
                  <Item key={desc} title={title} desc={desc} />
                ))}
              </View>
            </View>
          ))}
          <View style={styles.card}>
            <View style={styles.tableTitle}>
              <View style={styles.names}>
                <EText role="heading" style={styles.name}>
                  {t('salesByProfit')}
                </EText>
                <EText style={styles.note}>{t(isProfit ? 'seeWhereStyleEarns' : 'seeWhereStyleLoses')}</EText>
              </View>
              <HeaderIcon name="chart" label={t('_profit.prices')} onPress={openPrices} />
            </View>
            <ListTableView
              showCellIndex={false}
              flatlistScrollEnabled={false}
              viewStyle={styles.table}
              tableHead={store.profitTableHead}
              widthArr={store.getProfitWidthArr(width)}
              dataList={store.saleSumByProfitList}
              renderCellItem={(cell) => <PriceCell cell={cell} />}
              ListEmptyComponent={<EmptyView />}
            />
          </View>
        </ScrollView>
      )}
    </HeaderPage>
  );
});

export const ProfitAnalysisScreen = withLocalStore(ProfitAnalysis, ProfitAnalysisStore);

/**
 * One figure over its label. The names are easily mixed up: `title` is the figure and `desc` the
 * label. An empty figure is shown as 0.
 */
function Item({ title, desc }: { title: string; desc: string }) {
  const styles = useStyles(getStyles);
  const { fonts, isPadLayout } = useTheme();
  // A figure has a third of the card's width, so a long one gets the smaller font. The limit is 10
  // characters, or 13 on a pad: "1234567.89" has 10 and stays large, "12345678.90" has 11 and
  // shrinks on a phone only.
  const isLong = title.length > (isPadLayout() ? 13 : 10);
  return (
    <View style={styles.item}>
      <EText numberOfLines={2} style={[styles.figure, { fontSize: isLong ? fonts.font16 : fonts.sizeSum }]}>
        {title || 0}
      </EText>
      <EText numberOfLines={2} style={[styles.note, styles.label]}>
        {desc}
      </EText>
    </View>
  );
}

/**
 * Draws one cell of the price table, with a tag beside the text if the store has set `priceFlag`
 * to 1.
 */
function PriceCell({ cell }: { cell: ListTableCell }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // A cell is either plain text or an object with its own look. Plain text is wrapped into an
  // object so that both are read alike; it gets the secondary colour and has neither a weight nor
  // a flag, so no tag appears.
  const { title, color, fontWeight, priceFlag } = (
    typeof cell === 'object' ? cell : { title: cell, color: colors.secondaryInfoColor }
  ) as ProfitCell;
  return (
    <View style={styles.cell}>
      <EText numberOfLines={1} style={[styles.cellText, { color, fontWeight }]}>
        {title}
      </EText>
      {priceFlag === 1 && <Tag size="small" title={t('_profit.best')} color={colors.dangerColor} />}
    </View>
  );
}

/**
 * Three items of 33.33% fill 99.99% of a line, which leaves no room for space between columns.
 * That is why `items` sets `rowGap` and not `gap`, and why the space at the sides is padding
 * inside `item`; otherwise the third item would wrap. `tabular-nums` gives the digits equal
 * widths, so figures line up.
 */
const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    headline: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      paddingBottom: 14,
      paddingHorizontal: space.hSpacingSm,
    },
    profit: { fontSize: fonts.sizeDisplay, fontWeight: '600', fontVariant: ['tabular-nums'] },
    content: { gap: 8, padding: 8 },
    card: {
      overflow: 'hidden',
      borderRadius: radius.radiusCard,
      backgroundColor: colors.cardBackgroundColor,
    },
    style: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 12 },
    picture: { width: 44, height: 44, borderRadius: radius.radiusXs },
    names: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    note: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    label: { textAlign: 'center' },
    items: { flexDirection: 'row', flexWrap: 'wrap', rowGap: 14, paddingVertical: 14 },
    item: { width: '33.33%', alignItems: 'center', gap: 2, paddingHorizontal: 4 },
    figure: {
      fontWeight: '600',
      textAlign: 'center',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    tableTitle: { flexDirection: 'row', alignItems: 'center', paddingLeft: 12, paddingVertical: 6 },
    table: { minHeight: 300 },
    cell: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 4 },
    cellText: { fontSize: fonts.sizeAssist, fontVariant: ['tabular-nums'] },
  });
