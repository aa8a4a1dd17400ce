import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ConnectType } from '@client/contract/printerConfig';
import { type BleSection, SectionShowType } from '@client/print-module/service/types';
import type { BleSettingStore } from './BleSettingStore';
import { withPrinterName } from './editedConfig';

function refuse(message: string): false {
  toast.show(message);
  return false;
}

/** Saves the edited configuration and reports the outcome. `sections` are those of the embedded printer view. */
export async function handleSaveConfig(
  store: BleSettingStore,
  sections: readonly BleSection[] = [],
): Promise<boolean> {
  const isBluetooth = store.connectType === ConnectType.bluetooth;
  if (isBluetooth) {
    const matched = sections.find(({ type }) => type === SectionShowType.PrinterPair)?.data[0];
    if (!matched) return refuse(i18n.t('connectBluetoothPrinterFirst'));
    store.replace(withPrinterName(store.printConfig, matched.name));
  }
  if (!store.printConfig.printCount) return refuse(i18n.t('enterNumberOfCopies'));
  store.userStore.buryingPointSvc.sendBuyingPointMessage({
    event: 'vek-printSetting',
    key: isBluetooth ? 'printSetting-blueteeth' : 'printSetting-box',
  });

  const { mustCloseSlm } = store;
  if (mustCloseSlm && !(await askToConfirm(i18n.t('confirmCloseOtherPrinting')))) return false;
  const options = { success: i18n.t('recordSaved'), failure: 'toast' } as const;
  return (await runWithLoading(() => store.savePrintConfig(mustCloseSlm), options)).ok;
}
