import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { Id } from '@client/contract/session';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useLayoutEffect, useRef } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { GoodsItemCellV } from '@/components/goods-item-cell/GoodsItemCellV';
import { getNumberOfCols } from '@/components/goods-item-cell/getNumberOfCols';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { pictureUrls } from './pictureUrls';
import { ShellAdminItem } from './ShellAdminItem';
import { SimpleGoodsShelfStore } from './SimpleGoodsShelfStore';

interface SimpleGoodsShelfViewProps {
  locationId: Id;
  shelfSuccess(): void;
  onCancelClick(): void;
}

const TYPING_PAUSE = 500;

/** Searches half a second after the last key, and loads further pages. */
function useGoodsSearch(store: SimpleGoodsShelfStore) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const load = (refresh: boolean) => store.load(refresh).catch(alertHelper.alert);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the first page, once
  useEffect(() => {
    load(true);
    return () => clearTimeout(timer.current);
  }, [store]);

  return {
    search(text: string) {
      store.setSearchText(text);
      clearTimeout(timer.current);
      timer.current = setTimeout(() => load(true), TYPING_PAUSE);
    },
    refresh: () => load(true),
    loadMore: () => load(false),
  };
}

const ShelfCard = observer(function ShelfCard(props: SimpleGoodsShelfViewProps) {
  const { locationId, shelfSuccess, onCancelClick } = props;
  const store = useLocalStore<SimpleGoodsShelfStore>();
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { width, height } = useWindowDimensions();
  useLayoutEffect(() => store.setLocationId(locationId), [store, locationId]);
  const { search, refresh, loadMore } = useGoodsSearch(store);

  const { bizParamsStore, stashEditing, styleShellListItem } = store;
  const priceHidden = !bizParamsStore.isSensitivePurprice() || !bizParamsStore.isShowMoney();
  const columns = getNumberOfCols(width);
  const cancel = (
    <Pressable role="button" style={styles.cancel} onPress={onCancelClick}>
      <EText style={styles.link}>{t('cancel')}</EText>
    </Pressable>
  );

  if (stashEditing) {
    const afterChange = async () => {
      await store.loadGoodsShelfInfo();
      shelfSuccess();
    };
    return (
      <View style={[styles.sheet, { height: 0.7 * height }]}>
        <View style={styles.bar}>
          <EText style={styles.code}>{store.selectText}</EText>
          <Pressable role="button" style={styles.again} onPress={() => store.endEdit()}>
            <EText style={styles.link}>{`(${t('clickContinueSearch')})`}</EText>
          </Pressable>
          {cancel}
        </View>
        <ScrollView contentContainerStyle={styles.content}>
          {styleShellListItem && (
            <ShellAdminItem
              data={styleShellListItem}
              locationId={Number(locationId)}
              locationMode={store.locationMode}
              onRefresh={afterChange}
            />
          )}
        </ScrollView>
      </View>
    );
  }

  return (
    <View style={[styles.sheet, { height: 0.7 * height }]}>
      <View style={styles.bar}>
        <View style={styles.search}>
          <ListSearchBar
            filterHidden
            isInitShowKbd
            keyboardType="numeric"
            value={store.searchText}
            placeholder={t('placeNameStyle')}
            onChangeText={search}
          />
        </View>
        {cancel}
      </View>
      <RefreshListView
        key={columns}
        numColumns={columns}
        data={store.items}
        keyExtractor={({ id }, index) => String(id ?? index)}
        refreshState={store.refreshState}
        onHeaderRefresh={refresh}
        onFooterRefresh={loadMore}
        ListEmptyComponent={
          store.list.error ? <LoadStatus error={store.list.error} onRetry={refresh} /> : <EmptyView />
        }
        renderItem={({ item }) => (
          <GoodsItemCellV
            width={width}
            isShowInvnumNegativeIcon={Number(item.invnum) < 0}
            priceHidden={priceHidden}
            item={{
              ...item,
              urls: pictureUrls(item, item.centerDocThumbUrls),
              invnumDescTitle: `${t('stock')} `,
              invnumDesc: item.invnum ?? '',
            }}
            onItemClick={() => store.gotoEdit(item)}
          />
        )}
      />
    </View>
  );
});

export const SimpleGoodsShelfView = withLocalStore(ShelfCard, SimpleGoodsShelfStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sheet: {
      ...pageColumn,
      maxWidth: undefined,
      flexShrink: 1,
      overflow: 'hidden',
      borderTopLeftRadius: 10,
      borderTopRightRadius: 10,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    bar: { flexDirection: 'row', alignItems: 'center', backgroundColor: colors.primaryBackgroundColor },
    search: { flex: 1 },
    code: {
      paddingLeft: space.hSpacingSm,
      fontSize: fonts.sizeBase,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    again: { flex: 1, minHeight: 48, justifyContent: 'center', paddingHorizontal: 8 },
    cancel: { minHeight: 48, justifyContent: 'center', paddingHorizontal: space.hSpacingSm },
    link: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
    content: { padding: 10 },
  });
