/*
 * Builds the texts and colours by which a printer configuration is shown: the description of its
 * scene, a coloured tag for its connection type and, for print programs, an address. The functions
 * keep no state and don't depend on each other.
 */
import { i18n } from '@client/base/i18n/i18n';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';

export interface PrinterTag {
  title: string;
  bgColor: string;
  textColor: string;
}

/** Empty for a scene without a description. */
export function sceneDescOf(scene: number | string): string {
  // Built on each call rather than at import, so that the texts are looked up in the language in
  // use at that moment.
  const descriptions: Partial<Record<number, string>> = {
    [ConfigScene.common]: i18n.t('printTaskSceneCommon'),
    [ConfigScene.ticket]: i18n.t('printedReceipt'),
    [ConfigScene.barcode]: i18n.t('barCode'),
    [ConfigScene.express]: i18n.t('waybill'),
    [ConfigScene.packageSticker]: i18n.t('parcelLabel'),
  };
  // `Number` makes 2 and "2" find the same entry.
  return descriptions[Number(scene)] ?? '';
}

/**
 * `undefined` means that the connection type isn't set, an empty array that the type has no tag.
 */
export function tagsOf({ connectTypeId }: Partial<PrinterConfig>): PrinterTag[] | undefined {
  if (!connectTypeId) return undefined;
  const tag = (title: string, bgColor: string) => [{ title, bgColor, textColor: '#fff' }];
  if (connectTypeId === ConnectType.bluetooth) return tag(i18n.t('bluetooth'), '#4F71F2');
  if (connectTypeId === ConnectType.program) return tag(i18n.t('printProgramTag'), '#FF8C29');
  return connectTypeId === ConnectType.cloud ? tag(i18n.t('cloudPrinterTag'), '#FF8C29') : [];
}

/** Tells print programs apart, whose titles are all the same. */
export const programAddressOf = ({ params }: PrinterConfig): string =>
  params?.ipaddr && params.port ? `${params.ipaddr}:${params.port}` : '';
