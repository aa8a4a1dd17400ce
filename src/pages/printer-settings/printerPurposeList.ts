import { i18n } from '@client/base/i18n/i18n';
import { ConfigScene } from '@client/contract/printerConfig';
import { sceneDescOf } from '@/core/print/printerNames';

/** The scenes that a printer can be set up for. */
export const printerPurposeList: readonly ConfigScene[] = [
  ConfigScene.ticket,
  ConfigScene.barcode,
  ConfigScene.express,
  ConfigScene.packageSticker,
  ConfigScene.locationBarcode,
];

export const purposeNameOf = (scene: ConfigScene): string =>
  scene === ConfigScene.locationBarcode ? i18n.t('_printing.locationLabel') : sceneDescOf(scene);
