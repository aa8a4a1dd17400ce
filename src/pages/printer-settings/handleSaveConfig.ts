import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import { type BleSection, SectionShowType } from '@client/print-module/service/types';
import type { BleSettingStore } from './BleSettingStore';
import { isSameCloudPrinter, withPrinterName } from './editedConfig';
import { purposeNameOf } from './printerPurposeList';

function refuse(message: string): false {
  toast.show(message);
  return false;
}

/**
 * Saves the edited configuration and reports the outcome. `sections` are those of the embedded printer view.
 * `openExisting` shows the configuration of a printer that would be added twice.
 */
export async function handleSaveConfig(
  store: BleSettingStore,
  sections: readonly BleSection[] = [],
  openExisting = (config: PrinterConfig): unknown => store.upDateConfig(config),
): Promise<boolean> {
  const isBluetooth = store.connectType === ConnectType.bluetooth;
  if (isBluetooth) {
    const matched = sections.find(({ type }) => type === SectionShowType.PrinterPair)?.data[0];
    if (!matched) return refuse(i18n.t('connectBluetoothPrinterFirst'));
    store.replace(withPrinterName(store.printConfig, matched.name));
  }
  if (!store.printConfig.printCount) return refuse(i18n.t('enterNumberOfCopies'));
  const { printConfig } = store;
  const existing = store.configList?.find(
    (config) => config.id !== printConfig.id && isSameCloudPrinter(config, printConfig),
  );
  if (existing) {
    const question = i18n.t('_printing.alreadyAdded', { purpose: purposeNameOf(existing.scene) });
    if (await askToConfirm(question, { confirmTitle: i18n.t('edit') })) await openExisting(existing);
    return false;
  }
  store.userStore.buryingPointSvc.sendBuyingPointMessage({
    event: 'vek-printSetting',
    key: isBluetooth ? 'printSetting-blueteeth' : 'printSetting-box',
  });

  const { mustCloseSlm } = store;
  if (mustCloseSlm && !(await askToConfirm(i18n.t('confirmCloseOtherPrinting')))) return false;
  const options = { success: i18n.t('recordSaved'), failure: 'toast' } as const;
  return (await runWithLoading(() => store.savePrintConfig(mustCloseSlm), options)).ok;
}
