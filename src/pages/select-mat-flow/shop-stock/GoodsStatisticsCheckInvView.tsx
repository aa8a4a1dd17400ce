/*
 * Shows the stock of one style with a shop filter, summary tiles and one table per shop. An effect
 * passes the props to a local store and opens it; after that the observed store state drives the
 * rendering, with `loadState` choosing between placeholder rows, a retry view and the content.
 * Choices of shop, columns and collapsed sections go back into the store. Tapping a row or the
 * restock button leaves for another page through `navigation`.
 */
import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { GoodsUnit } from '@/billing/goods/twoUnitText';
import { Button } from '@/components/button/Button';
import { CoodInvTable } from '@/components/color-size-table/CoodInvTable';
import { showStatisticSetting } from '@/components/color-size-table/showStatisticSetting';
import { FigureBand } from '@/components/figure-band/FigureBand';
import type { Navigation } from '@/core/navigation/Navigation';
import { skuFlowParams } from '@/pages/statistics/stock/skuFlowParams';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsStatisticsCheckInvStore } from './GoodsStatisticsCheckInvStore';
import { openRestock } from './openRestock';
import type { SectionRow, ShopSection } from './shopSections';

/**
 * `propdresStyleid`, `isFromOwe`, `unitArray`, `startsWithAllShops` and `onOpened` feed the
 * opening effect, so a change to one of them opens the store again. The remaining props affect
 * only the rendering and the navigation.
 */
interface GoodsStatisticsCheckInvViewProps {
  navigation: Pick<Navigation, 'push'>;
  propdresStyleid: Id;
  hideRestockBtn?: boolean;
  /** False shows four summary figures instead of all. */
  showDetail?: boolean;
  fixedFontsSize?: boolean;
  /** Without it the view loads the style's units itself. */
  unitArray?: readonly GoodsUnit[];
  /** The provider of the order that the restock action starts. */
  dwItem?: { dwid?: Id; dwName?: string };
  /** Shop sections start collapsed. */
  isFromOwe?: boolean;
  /** Starts with all shops instead of the shop that was chosen last. */
  startsWithAllShops?: boolean;
  /** Receives the first shop; later choices are sent as "changeCurShop". Keep it stable. */
  onOpened?(shopId: string): void;
}

/**
 * `observer` makes the component render again when store fields read here change. `renderSection`
 * is called during this render, so its reads are tracked too.
 */
const CheckInvView = observer(function CheckInvView(props: GoodsStatisticsCheckInvViewProps) {
  const {
    navigation,
    propdresStyleid,
    isFromOwe,
    unitArray,
    showDetail = true,
    startsWithAllShops = false,
    onOpened,
  } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // The store comes from the `withLocalStore` wrapper at the export, so the component has to be
  // rendered through that export.
  const store = useLocalStore<GoodsStatisticsCheckInvStore>();
  // Dependencies are compared by identity. A host that builds a new `unitArray` on each render
  // would reopen the store and fetch the stock every time, so it should pass a stable array.
  useEffect(() => {
    // Has to precede `open`, which reads the flag while it picks the first shop.
    store.startsWithAllShops = startsWithAllShops;
    // `currentShopId` is read after opening has finished, so the host receives the shop that was
    // settled on, not the initial blank value.
    store.open(propdresStyleid, isFromOwe, unitArray).then(() => onOpened?.(store.currentShopId));
  }, [store, propdresStyleid, isFromOwe, unitArray, startsWithAllShops, onOpened]);

  // Opens the stock flow of the tapped row. `goods` can be absent when the style is not on the
  // device; the file id is then simply undefined.
  function onShowDetail(row: SectionRow) {
    const params = skuFlowParams({ ...row, stylefileid: store.goods?.fileid });
    // Without usable params nothing happens at all: the modal stays open and no page is pushed.
    if (!params) return;
    slideModal.hide();
    navigation.push('CurrentInventoryFlow', params);
  }

  // `dwItem` is optional, and spreading undefined adds nothing, so the order then starts without a
  // provider.
  const gotoBilling = () => openRestock(navigation, { styleid: propdresStyleid, ...props.dwItem });

  // Shared by the settings dialog and the table's own mode switch, so both change the same keys.
  // This sets the keys in memory and does not write them to storage.
  const updateColumns = (keys: string[]) => store.updateTabData(keys);
  // The dialog gets the available figures as options and `tabData` as the present columns. The
  // latter also contains the colour and size columns, which are not among the options.
  const chooseColumns = () =>
    showStatisticSetting(
      store.figureColumns.map(({ key, title }) => ({ key, name: title })),
      store.tabData,
      updateColumns,
    );

  // `needMore` decides whether the toggle exists, `hasMore` whether the section is collapsed now.
  // That is why a true `hasMore` gives the label "expand".
  const renderSection = ({ id, name, colorGroups, needMore, hasMore }: ShopSection) => {
    // The pair tells the table where to stop: [0, 1] ends it at the second row of the first
    // colour. An expanded section passes undefined for both, which means no limit.
    const [sectionNum, rowNumber] = hasMore ? store.getSectionRow(colorGroups) : [];
    return (
      <View key={id} style={styles.block}>
        <CoodInvTable
          {...{ sectionNum, rowNumber }}
          title={name}
          dataList={colorGroups}
          tabData={store.tabData}
          fixedFontsSize={props.fixedFontsSize}
          formatFigure={store.unitArray.length > 1 ? (value) => store.getMutipleInvnum(value) : undefined}
          cellStyle={store.unitArray.length > 1 && styles.twoUnitCell}
          changeMode={updateColumns}
          onItemClick={onShowDetail}
        />
        {needMore && (
          <View style={styles.more}>
            <HeaderWord text={t(hasMore ? 'expand' : 'packUp')} onPress={() => store.changeShowMore(id)} />
          </View>
        )}
      </View>
    );
  };

  return (
    <View style={styles.view}>
      <View style={styles.block}>
        <View style={styles.bar}>
          <DropDownBase
            testID="stock_shop"
            options={store.shopList.map(({ name }) => name)}
            disabled={!store.isShowShopFilter}
            style={styles.shop}
            dropdownStyle={styles.shops}
            onSelect={(index) => store.chooseShop(index)}
          >
            <EText numberOfLines={1} style={styles.shopName}>
              {store.currentShopName}
            </EText>
            {store.isShowShopFilter && <IconFont name="unfold" size={16} color={colors.primaryInfoColor} />}
          </DropDownBase>
          <HeaderWord text={t('chooseFigures')} onPress={chooseColumns} />
        </View>
        {store.loadState === 'ready' && <FigureBand figures={store.figures(showDetail)} />}
      </View>
      {store.loadState === 'loading' && <LoadingRows />}
      {store.loadState === 'failed' && (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={() => store.load()} />
      )}
      {store.loadState === 'ready' &&
        (store.shopSections.length ? (
          store.shopSections.map(renderSection)
        ) : (
          <EmptyView desc={t('noStyleStock')} />
        ))}
      {!props.hideRestockBtn && (
        <Button text={t('restockStyle')} style={styles.restock} onPress={gotoBilling} />
      )}
    </View>
  );
});

/** The stock of one style per shop, for a host that scrolls. */
export const GoodsStatisticsCheckInvView = withLocalStore(CheckInvView, GoodsStatisticsCheckInvStore);

/**
 * `twoUnitCell` applies only when the store holds more than one unit, because two-unit text needs
 * more room than a plain number. Its width goes through `fontFunScaling`, so it follows the font
 * setting; `view` has no scrolling of its own.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    view: { gap: 8 },
    block: { backgroundColor: colors.primaryBackgroundColor },
    bar: { flexDirection: 'row', justifyContent: 'space-between' },
    shop: {
      flexShrink: 1,
      minHeight: 44,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
    },
    shops: { minWidth: 200 },
    shopName: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    twoUnitCell: { width: fontFunScaling(104) },
    more: { alignItems: 'center' },
    restock: { margin: space.hSpacingSm },
  });
