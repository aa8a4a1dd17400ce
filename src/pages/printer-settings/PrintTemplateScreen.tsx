/*
 * Lists the configured printers grouped by purpose and leads to adding, editing and deleting them.
 * The list belongs to the store and is loaded on mounting. Adding or opening a printer first
 * prepares the draft in the store and then navigates to the store's own edit route, so the edit
 * screen needs no route parameters. The one list component is exported twice, each time with a
 * different store.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { observer } from 'mobx-react-lite';
import { useCallback, useEffect, useState } from 'react';
import { Button } from '@/components/button/Button';
import { SettingCard } from '@/components/setting-rows/SettingCard';
import { SettingRow } from '@/components/setting-rows/SettingRow';
import { SettingsPage } from '@/components/setting-rows/SettingsPage';
import { settingScreenStyles } from '@/components/setting-rows/settingScreenStyles';
import { useNavigation } from '@/core/navigation/useNavigation';
import { programAddressOf } from '@/core/print/printerNames';
import { useStyles } from '@/theme/withPropsStyles';
import { askToDelete, printerTitleOf } from './askToDelete';
import { BleSettingStore, connectionNameOf } from './BleSettingStore';
import { choose } from './choose';
import { purposeNameOf } from './printerPurposeList';
import { WarehouseBleSettingStore } from './WarehouseBleSettingStore';

/** This device's printers, one card per purpose. */
const PrinterList = observer(function PrinterList() {
  const { t } = useTranslation();
  const styles = useStyles(settingScreenStyles);
  const navigation = useNavigation();
  const store = useModuleStore<BleSettingStore>();
  const { configList } = store;
  // The list is undefined both while it loads and after a failed load. This flag tells them apart,
  // so the retry view does not flash up during the first load.
  const [hasTried, setHasTried] = useState(false);
  // Stable for a given store, so the effect below loads once, and the retry button can reuse it.
  const load = useCallback(() => void store.getPrintConfig().then(() => setHasTried(true)), [store]);
  useEffect(load, [load]);

  const add = () =>
    choose(
      t('_print.devices.add'),
      store.navRightItems,
      ({ title }) => title,
      ({ type }) => {
        // The draft has to exist before the edit screen opens, since that screen reads it from the
        // store.
        store.addConfig(type);
        navigation.navigate(store.modeRoute);
      },
    );

  // Navigates only after the entry has become the draft. If its Bluetooth printer can't be
  // restored, the alert appears and the user stays on the list.
  const open = (config: PrinterConfig) =>
    store.upDateConfig(config).then(() => navigation.navigate(store.modeRoute), alertHelper.alert);

  // A row without a program address falls back to the connection name, and a missing count reads
  // as 1, just as upDateConfig opens it.
  const renderRow = (config: PrinterConfig) => (
    <SwipeCell
      key={config.id}
      rightItems={[{ text: t('delete'), type: 'delete', onPress: () => askToDelete(store, config) }]}
    >
      <SettingRow
        label={printerTitleOf(config)}
        note={programAddressOf(config) || connectionNameOf(config.connectTypeId)}
        value={t('labelValue', { label: t('printCopies'), value: config.printCount || 1 })}
        onPress={() => open(config)}
      />
    </SwipeCell>
  );

  const scanButton = (
    <HeaderIcon
      name="scan"
      label={t('_print.add.byCode')}
      onPress={() => navigation.navigate('AddPrinterScreen')}
    />
  );
  // Yields each purpose once, in numeric order: scenes 10, 2, 10 become 2, 10. The comparator
  // matters because the default sort compares as text and would put 10 first. Before the first
  // load the result is empty, so no cards are drawn.
  const scenes = [...new Set(configList?.map(({ scene }) => scene))].sort((a, b) => a - b);
  return (
    <SettingsPage title={t('_printing.settings')} rightItem={store.addsByCode ? scanButton : undefined}>
      {!configList && hasTried && (
        <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />
      )}
      {configList?.length === 0 && <EmptyView desc={t('_printing.none')} />}
      {scenes.map((scene) => (
        <SettingCard key={scene} caption={purposeNameOf(scene)}>
          {configList?.filter((config) => config.scene === scene).map(renderRow)}
        </SettingCard>
      ))}
      <Button kind="main" text={t('_print.devices.add')} style={styles.button} onPress={add} />
      <SettingCard>
        <SettingRow label={t('connectPrinter')} onPress={() => navigation.navigate('ConnectBluePrinter')} />
        <SettingRow
          label={t('_printing.receive')}
          onPress={() => navigation.navigate('PrinterReceiveH5Screen')}
        />
      </SettingCard>
    </SettingsPage>
  );
});

export const PrintTemplateScreen = withModuleStore(PrinterList, BleSettingStore);
/**
 * With this store the add menu offers only Bluetooth and cloud, the scan button is absent, and
 * rows open the warehouse edit route.
 */
export const WarehousePrintTemplateScreen = withModuleStore(PrinterList, WarehouseBleSettingStore);
