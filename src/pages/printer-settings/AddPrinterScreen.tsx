/*
 * Shows the printer editor, or the configuration view on a pad when no `printInfo` is given.
 * `hostConfigStore` ties these views to the settings store and to navigation. Codes from the scan
 * page and from `useScannerCodes` take the same way, as a `ble_scan_result` event.
 */
import { useModuleStore, withModuleStore } from '@client/base/container/storeContainer';
import { DeviceEventEmitter } from '@client/base/events/deviceEvents';
import { PrinterConfigView } from '@client/print-module/add-printer/PrinterConfigView';
import { PrinterEditor } from '@client/print-module/add-printer/PrinterEditor';
import { useEffect, useMemo } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { useScannerCodes } from '@/hooks/useScannerCodes';
import { useTheme } from '@/theme/useTheme';
import { BleSettingStore } from './BleSettingStore';
import { hostConfigStore } from './hostConfigStore';
import { useBlePrintService } from './useBlePrintService';

const takeCode = (text: string) => DeviceEventEmitter.emit('ble_scan_result', text);

/** Adds a printer by its QR code. A pad shows the device's printers beside it. */
function AddPrinter({ navigation, route }: ScreenProps<'AddPrinterScreen'>) {
  const printInfo = route.params?.printInfo;
  const store = useModuleStore<BleSettingStore>();
  const service = useBlePrintService();
  const { isPadLayout } = useTheme();
  // Memoized so that the views keep the same object from one render to the next.
  const configStore = useMemo(
    () =>
      hostConfigStore(
        store,
        () => navigation.navigate('Scan', { shouldGoBackWhenRecieve: true, completeHanlder: takeCode }),
        () => navigation.replace(store.modeRoute),
      ),
    [store, navigation],
  );
  useScannerCodes(takeCode);
  useEffect(() => {
    // An empty list counts as loaded and is not fetched again.
    if (!store.configList) void store.getPrintConfig();
  }, [store]);

  function leave() {
    // Does nothing once another page is in front, so a late call cannot close that page.
    if (navigation.isFocused() && navigation.canGoBack()) navigation.goBack();
  }

  // Has to stay below the hooks, which must run in the same order on every render.
  if (!service) return null;
  if (isPadLayout() && !printInfo) return <PrinterConfigView service={service} configStore={configStore} />;
  return <PrinterEditor {...{ service, configStore, printInfo }} onBack={leave} onDone={leave} />;
}

export const AddPrinterScreen = withModuleStore(AddPrinter, BleSettingStore);
