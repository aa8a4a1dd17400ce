import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { TInventoryFlag } from '@client/contract/locations';
import { ListFilterSaveKey } from '@client/contract/warehouse';
import { Button } from '@/components/button/Button';
import { useNavigation } from '@/core/navigation/useNavigation';
import { INVENTORY_FLAG_CONFIG, ON_SHELL_FLAG_CONFIG } from './billFlags';
import { LocationBillList } from './LocationBillList';
import { LocationBillRow } from './LocationBillRow';
import { OnShellListStore } from './OnShellListStore';
import { StockInventoryListStore } from './StockInventoryListStore';
import { StockTransferListStore } from './StockTransferListStore';

export const OnShellListScreen = withLocalStore(function OnShellList() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useLocalStore<OnShellListStore>();
  const refresh = () => store.reload();
  return (
    <LocationBillList
      store={store}
      title={t('_warehouse.putAway')}
      saveKey="OnShellList"
      onAdd={() => navigation.navigate('VAVUzo_OnShellForm', { viewType: 'create', refresh })}
      renderRow={({ id, billNo, flag, onLocatNames, totalNum, opStaffName, optime }) => (
        <LocationBillRow
          title={billNo}
          flag={ON_SHELL_FLAG_CONFIG[flag]}
          num={totalNum}
          facts={[onLocatNames, joinTexts([optime, opStaffName], '  ')]}
          onPress={() => navigation.navigate('VAVUzo_OnShellForm', { viewType: 'view', id })}
        />
      )}
    />
  );
}, OnShellListStore);

export const StockTransferListScreen = withLocalStore(function StockTransferList() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useLocalStore<StockTransferListStore>();
  const refresh = () => store.reload();
  return (
    <LocationBillList
      store={store}
      title={t('_warehouse.moves')}
      saveKey="StockTransferList"
      onAdd={() => navigation.navigate('VAVUzo_StockTransferForm', { viewType: 'create', refresh })}
      renderRow={({ id, billNo, offLocatName, onLocatName, totalNum, opStaffName, optime }) => (
        <LocationBillRow
          title={billNo}
          num={totalNum}
          facts={[joinTexts([offLocatName, onLocatName], ' → '), joinTexts([optime, opStaffName], '  ')]}
          onPress={() => navigation.navigate('VAVUzo_StockTransferForm', { viewType: 'view', id })}
        />
      )}
    />
  );
}, StockTransferListStore);

export const StockInventoryScreen = withLocalStore(function StockInventory() {
  const { t } = useTranslation();
  const navigation = useNavigation();
  const store = useLocalStore<StockInventoryListStore>();
  const refresh = () => store.reload();

  async function cancel(id: string) {
    if (!(await askToConfirm(t('_location.askCancelCount')))) return;
    await runWithLoading(() => store.cancelCheckBill(id), { success: t('operationDone') });
    // A refused count has been approved meanwhile.
    await refresh();
  }

  return (
    <LocationBillList
      store={store}
      title={t('locationStockCount')}
      saveKey={ListFilterSaveKey.InventoryList}
      onAdd={() => navigation.navigate('VAVUzo_StockInventoryForm', { viewType: 'create', refresh })}
      renderRow={({ id, vekBillNo, flag, locatName, remark, totalNum, opStaffName, optime }) => (
        <LocationBillRow
          title={vekBillNo}
          flag={INVENTORY_FLAG_CONFIG[flag]}
          num={totalNum}
          facts={[locatName, remark, joinTexts([optime, opStaffName], '  ')]}
          onPress={() => navigation.navigate('VAVUzo_StockInventoryForm', { viewType: 'view', id })}
        >
          {flag === TInventoryFlag.NotSet && (
            <Button
              kind="word"
              text={t('_location.cancelCount')}
              style={{ alignSelf: 'flex-end' }}
              onPress={() => cancel(id)}
            />
          )}
        </LocationBillRow>
      )}
    />
  );
}, StockInventoryListStore);
