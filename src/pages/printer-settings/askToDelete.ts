import { alertHelper } from '@client/base/dialogs/alertHelper';
import { i18n } from '@client/base/i18n/i18n';
import type { PrinterConfig } from '@client/contract/printerConfig';
import { type BleSettingStore, connectionNameOf } from './BleSettingStore';

export const printerTitleOf = ({ params, code, connectTypeId }: PrinterConfig): string =>
  params?.rem || code || connectionNameOf(connectTypeId);

export function askToDelete(store: BleSettingStore, config: PrinterConfig, onDeleted?: () => void): void {
  alertHelper.alertConfirm(
    i18n.t('_print.devices.deleteQuestion', { name: printerTitleOf(config) }),
    async () => {
      if (config.id !== undefined && (await store.deletePrintConfig(config.id))) onDeleted?.();
    },
  );
}
