/*
 * Shows one location with its goods and offers the actions that fit it: QR code, movements,
 * enabling or disabling, and the return of goods. The route's id goes into the local store first,
 * and the header and the goods list then read from that store. Returning goods runs through a
 * nested store, `oneClickReturn`, whose goods are loaded before its sheet opens; closing the sheet
 * reloads the list. Location type, settings and permissions decide which buttons appear.
 */
import { useGlobalData, useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useUnclearChanges } from '@client/base/events/useUnclearChanges';
import { useTranslation } from '@client/base/i18n/localization';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { RefreshList } from '@client/vek-component/refresh-list/RefreshList';
import { locationCodePrefix } from '@client/vek-component/scan/localParseCode';
import { observer } from 'mobx-react-lite';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { HeaderPage } from '@/components/navigation-header/HeaderPage';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { PrintSvc } from '@/core/print/PrintSvc';
import { isLocatDisabled } from '../locationStatus';
import { GoodsListCell } from './GoodsListCell';
import { LocCell } from './LocCell';
import { LocDetailStore } from './LocDetailStore';
import { OneClickReturnModal } from './return/OneClickReturnModal';
import { isSaleBackLoc, mayReturnSaleBack } from './saleBack';
import { showViewQrCode } from './ViewQrCode';

const LocDetail = observer(function LocDetail({ route, navigation }: ScreenProps<'VAVUzo_LocDetail'>) {
  const { locId, refresh } = route.params;
  const { t } = useTranslation();
  const store = useLocalStore<LocDetailStore>();
  const permissionSvc = useGlobalData(PermissionSvc);
  const bizParams = useGlobalData(BizParamsStore);
  const printSvc = useGlobalData(PrintSvc);
  const isFocused = useScreenFocus();
  // Stays true while another page covers this one, so the sheet comes back when the screen regains
  // focus.
  const [isReturning, setReturning] = useState(false);
  const { location, oneClickReturn } = store;
  // Ids that are zero, negative or not numeric get no location cell, no QR code and no enable or
  // disable button; goods and movements remain available.
  const isShelf = Number(locId) > 0;
  // False until the location is loaded, which is why the cell and the switch button also check
  // `location` itself.
  const isDisabled = location !== undefined && isLocatDisabled(location);

  // The id must be in the store before `loadLocation` runs. A layout effect runs ahead of the
  // passive effects of the same commit, so those find the id already set.
  useLayoutEffect(() => {
    store.setLocId(locId);
    void runWithLoading(() => store.loadLocation());
  }, [store, locId]);
  // Stock in the header and in the rows can both be out of date, so the location and the first
  // page of goods are fetched together.
  useUnclearChanges(() => Promise.all([store.loadLocation(), store.load(1)]));

  const print = () =>
    printSvc.printBill(
      { printType: PrintType.PrintWarehouseBarcode_WMS, param: { locatIds: String(locId) } },
      navigation,
    );

  // The content is the location prefix followed by warehouse id and location id: with 7 and 123 it
  // ends in "7,123". Scanning relies on the same prefix, so keep the two in step.
  const showCode = () =>
    showViewQrCode({
      content: `${locationCodePrefix}${store.invId},${locId}`,
      // Printing waits until the sheet has been hidden, since `print` is given `navigation` and
      // may need the screen beneath.
      onPrintBarcode: () => slideModal.hide().then(print),
    });

  // Declining the question ends here without a request. The wording follows the status currently
  // shown.
  async function switchLocation() {
    if (!(await askToConfirm(t(isDisabled ? 'confirmEnableLocations' : 'confirmDisableLocations')))) return;
    const { ok } = await runWithLoading(() => store.switchLocation(), { success: t('operationDone') });
    // The caller may pass `refresh` to update its own list; it runs only after a successful
    // switch.
    if (ok) refresh?.();
  }

  // The sheet opens only once the goods are loaded, so a failed load leaves the user on this
  // screen.
  async function startReturn() {
    const { ok } = await runWithLoading(() => oneClickReturn.loadAllGoods(locId, store.invId));
    if (ok) setReturning(true);
  }

  // Reloads on every close, because the goods at the location may have changed while the sheet was
  // open.
  function endReturn() {
    setReturning(false);
    void store.reload();
  }

  const openMoves = () =>
    navigation.navigate('VAVUzo_InvWaterFlow', { locatId: locId, locatName: location?.name });

  // Both must hold: the location is one for sale returns, and settings and permissions allow the
  // action.
  const canReturn = isSaleBackLoc(locId) && mayReturnSaleBack(bizParams, permissionSvc);
  const canSwitch = isShelf && permissionSvc.hasPermission(permissionMap.warehouse.enableLocation.id);

  return (
    <>
      <HeaderPage
        titleItem={location?.name}
        footer={
          canReturn && (
            <FootBar underForm>
              <Button kind="main" text={t('oneClickReturn.modalTitle')} onPress={startReturn} />
            </FootBar>
          )
        }
      >
        {isShelf && location && <LocCell item={location} />}
        <View style={styles.actions}>
          {isShelf && <Button kind="word" text={t('locationQrCode')} onPress={showCode} />}
          <Button kind="word" text={t('_warehouse.movements')} onPress={openMoves} />
          {canSwitch && location && (
            <Button
              kind={isDisabled ? 'word' : 'delete'}
              text={t(isDisabled ? 'enableEntry' : 'disableLocation')}
              onPress={switchLocation}
            />
          )}
        </View>
        <ListSearchBar
          filterHidden
          value={store.searchKey}
          placeholder={t('_location.searchGoods')}
          onChangeText={(text) => store.setSearchKey(text)}
        />
        <RefreshList
          initFetch
          data={store.list}
          pagination={store.pagination}
          keyExtractor={({ styleid, colorid, sizeid }) => `${styleid}_${colorid}_${sizeid}`}
          ListEmptyComponent={<EmptyView />}
          renderItem={({ item }) => <GoodsListCell info={item} />}
        />
      </HeaderPage>
      <OneClickReturnModal
        // The picker of providers is a page, which the sheet would cover.
        visible={isReturning && isFocused}
        store={oneClickReturn}
        navigation={navigation}
        onClose={endReturn}
        onAssignProvider={(group) => oneClickReturn.assignProvider(group, navigation.navigate)}
      />
    </>
  );
});

export const LocDetailScreen = withLocalStore(LocDetail, LocDetailStore);

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'flex-end' },
});
