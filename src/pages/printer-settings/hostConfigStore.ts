import { ConnectType, type PrinterConfig } from '@client/contract/printerConfig';
import type { PrintConfigStore } from '@client/print-module/add-printer/PrintConfigStore';
import type { BleSettingStore } from './BleSettingStore';
import { handleSaveConfig } from './handleSaveConfig';
import { printerPurposeList, purposeNameOf } from './printerPurposeList';

/**
 * Gives the add-printer screen the offers of the printer settings, and saves by their rules. `editConfig` opens the
 * page of the configuration that the store has just opened.
 */
export function hostConfigStore(
  store: BleSettingStore,
  scanCode: () => void,
  editConfig?: () => void,
): PrintConfigStore {
  const openExisting = (config: PrinterConfig) => store.upDateConfig(config).then(editConfig);
  const offers = (type: ConnectType) => store.connections.includes(type);
  return {
    scanCode,
    getSupportScene: () => printerPurposeList,
    getAllScenes: () =>
      printerPurposeList.map((scene) => ({ type: String(scene), name: purposeNameOf(scene) })),
    getConfigData: async () => ({ enableCloud: offers(ConnectType.cloud) }),
    getEnableBTServer: async () => (offers(ConnectType.program) ? '1' : '0'),
    getEnablePrintApp: async () => (offers(ConnectType.bluetoothProgram) ? '1' : '0'),
    getTemplates: (scene) => store.loadTemplates(scene),

    async getPrintLanguages() {
      await store.loadPrintLanguages().catch((error) => kwlog(`loadPrintLanguages ${error}`));
      return store.printLanugeList;
    },

    async saveConfig(config, sections) {
      const knownIds = store.configList?.map(({ id }) => id) ?? [];
      store.replace(config);
      if (!(await handleSaveConfig(store, sections, openExisting))) return undefined;
      // The response names no id, so a new configuration is looked up in the reloaded list.
      const added = store.configList?.findLast(({ id }) => !knownIds.includes(id));
      return { ...config, id: config.id ?? added?.id };
    },
  };
}
