import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import type { Id } from '@client/contract/session';
import { ListFilterSaveKey, SALE_BACK_LOCAT_ID } from '@client/contract/warehouse';
import { ListFilterView } from '@client/vek-component/filter/ListFilterView';
import type { FormValues } from '@client/vek-component/form/formSnapshot';
import { useCustomForm } from '@client/vek-component/form/useCustomForm';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { CheckBar } from '@/components/check-bar/CheckBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import { openLocationScanCamera } from '@/components/stock-selector/locationScan';
import { useNavigation } from '@/core/navigation/useNavigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PrintSvc } from '@/core/print/PrintSvc';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { readLocationCode } from '../location-goods/readScannedCode';
import { refuseScan } from '../picking-goods/refuseScan';
import { LocCell } from './LocCell';
import { WarehouseStore } from './WarehouseStore';

const WarehouseAdmin = observer(function WarehouseAdmin() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const store = useLocalStore<WarehouseStore>();
  const printSvc = useGlobalData(PrintSvc);
  const maySwitch = useGlobalData(PermissionSvc).hasPermission(permissionMap.warehouse.enableLocation.id);
  const [form] = useCustomForm<FormValues>();
  const { multiSelect, saleBackEntryName, checked } = store;

  useEffect(() => {
    void runWithLoading(() => store.loadAll());
  }, [store]);

  const openDetail = (locId: Id) =>
    navigation.navigate('VAVUzo_LocDetail', { locId, refresh: () => store.reload() });

  async function openScanned(code: string) {
    const { isLocation, location } = await readLocationCode(code);
    if (location) openDetail(location.id);
    else if (!isLocation) refuseScan(t('purLocatScanFailed'));
  }
  useScannerCodes(openScanned);

  async function run(question: TextKey, confirmTitle: TextKey, action: () => unknown) {
    if (!checked.rows.length) toast.show(t('selectLocation'));
    else if (await askToConfirm(t(question), { confirmTitle: t(confirmTitle) })) await action();
  }

  function print() {
    const param = { locatIds: store.checkedIds.join() };
    const printed = new Promise<void>((callback) =>
      printSvc.printBill({ printType: PrintType.PrintWarehouseBarcode_WMS, param, callback }, navigation),
    );
    void checked.uncheckAfter(printed);
  }

  return (
    <HeaderPage
      titleItem={t('manageLocations')}
      rightItem={
        <>
          <HeaderIcon
            name="scan"
            label={t('picker.scanLocation')}
            onPress={() => openLocationScanCamera(openScanned)}
          />
          <HeaderIcon
            name={multiSelect ? 'close' : 'check'}
            label={t(multiSelect ? 'cancel' : '_location.choose')}
            onPress={() => store.setMultiSelect(!multiSelect)}
          />
          <HeaderIcon
            name="add"
            label={t('_location.create')}
            onPress={() =>
              navigation.navigate('VAVUzo_LocForm', {
                refresh: (area) => void runWithLoading(() => store.loadAll(area)),
              })
            }
          />
        </>
      }
      footer={
        multiSelect && (
          <CheckBar
            count={checked.rows.length}
            isAllChecked={checked.isAll}
            onCheckAll={() => store.checkAll()}
            actions={[
              {
                title: t('printLocationLabel'),
                run: () => run('confirmPrintLocationLabels', 'confirmButton', print),
              },
              ...(maySwitch
                ? [
                    {
                      title: t('enableEntry'),
                      run: () => run('confirmEnableLocations', 'enableEntry', () => store.enableLoc()),
                    },
                    {
                      title: t('disableLocation'),
                      run: () => run('confirmDisableLocations', 'disableLocation', () => store.disbaleLoc()),
                    },
                  ]
                : []),
            ]}
          />
        )
      }
    >
      <ListSearchBar
        filterHidden
        codesLeaveField
        value={store.searchKey}
        placeholder={t('searchWarehouseLocation')}
        onChangeText={(text) => store.setSearchKey(text)}
      />
      <ListFilterView
        showFilterBtn
        saveKey={ListFilterSaveKey.WarehouseAdminList}
        form={form}
        configs={store.filterConfigs}
        value={store.filterValue}
        onChange={(values) => store.setFilterValue(values)}
        topLeftNode={<EText style={styles.sum}>{t('_location.count', { count: store.sum })}</EText>}
      />
      <View style={styles.columns}>
        <ScrollView role="tablist" keyboardShouldPersistTaps="handled" style={styles.areas}>
          {store.realAreaList.map((area) => {
            const isCurrent = store.isCurrentArea(area);
            return (
              <Pressable
                key={`${area.isAll}_${area.name}`}
                role="tab"
                aria-selected={isCurrent}
                style={[styles.area, isCurrent && styles.currentArea]}
                onPress={() => store.setCurrentArea(area)}
              >
                <EText numberOfLines={2} style={[styles.areaName, isCurrent && styles.currentName]}>
                  {area.name}
                </EText>
              </Pressable>
            );
          })}
        </ScrollView>
        <View style={styles.locations}>
          {saleBackEntryName !== undefined && (
            <Pressable role="button" style={styles.saleBack} onPress={() => openDetail(SALE_BACK_LOCAT_ID)}>
              <EText style={styles.currentName}>{saleBackEntryName}</EText>
            </Pressable>
          )}
          <RefreshList
            data={store.locList}
            pagination={store.pagination}
            extraData={[multiSelect, checked.rows]}
            keyExtractor={({ id }) => id}
            ListEmptyComponent={<EmptyView />}
            renderItem={({ item }) => (
              <LocCell
                item={item}
                isMuti={multiSelect}
                checked={checked.has(item)}
                onClickItem={() => (multiSelect ? checked.toggle(item) : openDetail(item.id))}
              />
            )}
          />
        </View>
      </View>
    </HeaderPage>
  );
});

export const WarehouseAdminScreen = withLocalStore(WarehouseAdmin, WarehouseStore);

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    sum: { padding: space.hSpacingSm, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    columns: { flex: 1, flexDirection: 'row' },
    areas: {
      flexGrow: 0,
      flexBasis: '30%',
      maxWidth: 220,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    area: { minHeight: 44, alignItems: 'center', justifyContent: 'center', padding: 8 },
    currentArea: {
      borderLeftWidth: 3,
      borderLeftColor: colors.primaryThemeColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    areaName: { fontSize: fonts.sizeBase, color: colors.secondaryInfoColor, textAlign: 'center' },
    currentName: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.navKeyInfoColor },
    locations: { flex: 1, backgroundColor: colors.primaryBackgroundColor },
    saleBack: {
      minHeight: 44,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
  });
