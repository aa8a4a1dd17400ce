import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { Tabs } from '@client/vek-component/tabs/Tabs';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useBookedScans } from '@/billing/scan/useBookedScans';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { openLocationScanCamera } from '@/components/stock-selector/locationScan';
import { AppStore } from '@/core/app/AppStore';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LocationGoodsCell } from './LocationGoodsCell';
import type { LocationGoodsStore } from './LocationGoodsStore';
import { type LocationRow, type NamedLocation, skuKeyOf } from './locationRow';
import { handleBarCode } from './readScannedCode';

interface LocationGoodsFormProps {
  store: LocationGoodsStore;
  title: string;
  confirmTitle: string;
  /** The form's own rows, above the goods. */
  children: ReactNode;
  hasCheckAll?: boolean;
  /** What a row shows below its facts. */
  renderLocations?(row: LocationRow): ReactNode;
  /** Takes a location that was scanned for no field in particular. */
  onLocationScanned(location: NamedLocation): unknown;
  onConfirm(): unknown;
}

/** The page on which goods of a location are chosen and counted. */
export const LocationGoodsForm = observer(function LocationGoodsForm(props: LocationGoodsFormProps) {
  const { store, hasCheckAll, renderLocations } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isReadOnly, viewSelect, goodsList, shoppingCarList, isCheckAll } = store;
  const navigation = useNavigation();
  const take = (code: string) => handleBarCode(store, code, props.onLocationScanned);
  useBookedScans(take);
  useEffect(() => () => store.dispose(), [store]);
  const isSmall = useGlobalData(AppStore).screenSize === 'small';
  // On a small screen, the goods that were found need the space. Goods that are missing are added with the form's rows.
  const hidesFields = isSmall && store.isSearching && !viewSelect && goodsList.length > 0;

  async function confirm() {
    store.showFields();
    // Awaited only if needed, so that the question covers the page before the next press.
    if (store.isLookingUp) {
      const areCounted = await store.awaitScans();
      // The user has to see first which piece is missing, or has left the page.
      if (!areCounted || !navigation.isFocused()) return;
    }
    await props.onConfirm();
  }

  const footer = !isReadOnly && (
    <FootBar underForm>
      <View style={styles.foot}>
        {hasCheckAll && (
          <Pressable
            role="checkbox"
            aria-checked={isCheckAll}
            style={styles.all}
            onPress={() => store.handleClickCheckAll()}
          >
            <CheckBox checked={isCheckAll} />
            <EText numberOfLines={2} style={styles.label}>
              {t('selectAllRows')}
            </EText>
          </Pressable>
        )}
        <View style={styles.total}>
          <EText style={styles.sum}>{store.totalCount}</EText>
          <EText numberOfLines={2} style={[styles.label, styles.right]}>
            {t('totalNum')}
          </EText>
        </View>
        <Button
          kind="main"
          text={props.confirmTitle}
          testID="confirm-goods"
          style={styles.confirm}
          onPress={confirm}
        />
      </View>
    </FootBar>
  );

  return (
    <HeaderPage
      titleItem={props.title}
      onGoBack={askBeforeLeaving(store)}
      rightItem={
        !isReadOnly && (
          <HeaderIcon name="scan" label={t('_scan.title')} onPress={() => openLocationScanCamera(take)} />
        )
      }
      footer={footer || undefined}
    >
      <View style={styles.page}>
        <View style={pageColumn}>
          <View style={hidesFields && styles.hidden}>{props.children}</View>
          {!isReadOnly && (
            <View style={styles.tools}>
              <Tabs
                // The view also changes with a scan.
                key={`${viewSelect}_${shoppingCarList.length}`}
                activeIndex={viewSelect ? 1 : 0}
                data={[
                  { key: 'all', title: t('allFilter') },
                  { key: 'chosen', title: `${t('hasSelect')} ${shoppingCarList.length}` },
                ]}
                onItemClick={(index) => store.showView(index === 1)}
              />
              {!viewSelect && (
                <ListSearchBar
                  filterHidden
                  codesLeaveField
                  value={store.searchValue}
                  placeholder={t('_location.searchGoods')}
                  testID="goods-search"
                  onChangeText={(text) => store.search(text)}
                  onSubmit={() => store.submitSearch().catch(alertHelper.alert)}
                />
              )}
            </View>
          )}
        </View>
        <RefreshList<LocationRow>
          contentContainerStyle={pageColumn}
          key={String(viewSelect)}
          data={goodsList}
          scanned={store.scanned}
          pagination={viewSelect ? store.chosenPagination : store.pagination}
          keyExtractor={(row) => skuKeyOf(row)}
          extraData={isReadOnly}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={
            <EmptyView desc={store.goodsLocationId ? undefined : t('chooseLocationFirst')} />
          }
          renderItem={({ item }) => (
            <LocationGoodsCell info={item} store={store}>
              {renderLocations?.(item)}
            </LocationGoodsCell>
          )}
        />
      </View>
    </HeaderPage>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1 },
    hidden: { display: 'none' },
    tools: { marginTop: 8, backgroundColor: colors.primaryBackgroundColor },
    foot: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    all: { flexShrink: 1, minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 6 },
    total: { flex: 1, alignItems: 'flex-end' },
    sum: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
      fontVariant: ['tabular-nums'],
    },
    label: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    right: { textAlign: 'right' },
    confirm: { minWidth: 112 },
  });
