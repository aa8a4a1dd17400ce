import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { hexToRGBA } from '@client/base/util/appUtils';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { LoadingRows } from '@client/vek-component/refresh-list/LoadingRows';
import { RefreshListView } from '@client/vek-component/refresh-list/RefreshListView';
import { RefreshState } from '@client/vek-component/refresh-list/RefreshState';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { AreaGroup, LocationItem } from './locationLists';
import { type LocationScanProps, openLocationScanCamera } from './locationScan';
import { type StockSelectorOptions, StockSelectorStore } from './StockSelectorStore';

export interface StockSelectorProps extends StockSelectorOptions, LocationScanProps {
  onChange?(locations: LocationItem[]): void;
  /** Takes the codes of hardware scanners while the list is open. */
  onCode?(code: string): unknown;
}

const SEARCH_DELAY = 500;

const FOOTER_STATES = {
  loading: RefreshState.FooterRefreshing,
  loaded: RefreshState.Idle,
  failed: RefreshState.Failure,
};

/** The sheet that picks storage locations. Open it with `showStockSelector`. */
export const StockSelector = observer(function StockSelector(
  props: StockSelectorProps & { handleClose(): Promise<void> },
) {
  const { multiSelect, onChange, onScanCode, handleClose } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [store] = useState(() => {
    const created = container.resolve(StockSelectorStore);
    created.setOptions(props);
    return created;
  });
  const searchTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const load = useCallback(
    (append?: boolean) => store.getList(append).catch((error) => alertHelper.alert(error)),
    [store],
  );
  useEffect(() => {
    load();
    return () => clearTimeout(searchTimer.current);
  }, [load]);

  function handleSearchChange(text: string) {
    store.setSearchText(text);
    clearTimeout(searchTimer.current);
    if (store.searchesOnServer) searchTimer.current = setTimeout(load, SEARCH_DELAY);
  }

  function finish(locations: readonly LocationItem[]) {
    handleClose();
    onChange?.([...locations]);
  }

  async function scan() {
    await handleClose();
    openLocationScanCamera((code) => onScanCode?.(code));
  }

  function renderItem({ item }: { item: LocationItem }) {
    const isSelected = store.isSelected(item);
    return (
      <Pressable
        role={multiSelect ? 'checkbox' : 'radio'}
        aria-checked={isSelected}
        style={[styles.row, isSelected && styles.selectedRow]}
        onPress={() => (multiSelect ? store.toggleSelect(item) : finish([item]))}
      >
        {multiSelect && <CheckBox checked={isSelected} />}
        <EText numberOfLines={2} style={[styles.name, isSelected && styles.selectedName]}>
          {item.name}
        </EText>
      </Pressable>
    );
  }

  const placeholders = {
    loading: <LoadingRows />,
    failed: <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={() => load()} />,
    loaded: store.searchText ? (
      <EmptyView
        emptyViewType="SEARCH"
        actionTitle={t('clear')}
        onActionHandler={() => handleSearchChange('')}
      />
    ) : (
      <EmptyView />
    ),
  };

  return (
    <ModalWrap
      title={t('selectLocation')}
      style={styles.sheet}
      leftNode={
        props.enableScan && <HeaderIcon name="scan" label={t('picker.scanLocation')} onPress={scan} />
      }
      onClose={handleClose}
    >
      <ListSearchBar
        filterHidden
        codesLeaveField={Boolean(props.onCode || props.enableScan)}
        value={store.searchText}
        placeholder={t('searchLocation')}
        testID="location-search"
        onChangeText={handleSearchChange}
      />
      <View style={styles.list}>
        <RefreshListView<LocationItem, AreaGroup>
          mode="SectionList"
          sections={store.sections}
          extraData={store.selection}
          renderItem={renderItem}
          renderSectionHeader={({ section: { areaCode } }) =>
            areaCode ? <EText style={styles.area}>{areaCode}</EText> : <View style={styles.gap} />
          }
          refreshState={FOOTER_STATES[store.status]}
          onFooterRefresh={() => load(true)}
          keyboardShouldPersistTaps="handled"
          ListEmptyComponent={placeholders[store.status]}
        />
      </View>
      {multiSelect && (
        <FootBar>
          <Button
            kind="main"
            text={t('confirm')}
            disabled={!store.selection.length}
            onPress={() => finish(store.selection)}
          />
        </FootBar>
      )}
    </ModalWrap>
  );
});

const getStyles = ({ colors, space }: Theme) =>
  StyleSheet.create({
    sheet: { height: '75%', ...pageColumn },
    list: { flex: 1 },
    area: {
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 13,
      fontSize: 18,
      fontWeight: '500',
      color: colors.primaryInfoColor,
    },
    gap: { height: StyleSheet.hairlineWidth, backgroundColor: colors.divideLineColor },
    row: {
      minHeight: 50,
      paddingHorizontal: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    selectedRow: { backgroundColor: hexToRGBA(colors.primaryThemeColor, 0.1) },
    name: { flex: 1, fontSize: 15, color: '#333' },
    selectedName: { color: colors.primaryThemeColor },
  });
