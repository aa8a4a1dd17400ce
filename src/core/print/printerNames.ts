import { i18n } from '@client/base/i18n/i18n';
import { ConfigScene, ConnectType, type PrinterConfig } from '@client/contract/printerConfig';

export interface PrinterTag {
  title: string;
  bgColor: string;
  textColor: string;
}

/** Empty for a scene without a description. */
export function sceneDescOf(scene: number | string): string {
  const descriptions: Partial<Record<number, string>> = {
    [ConfigScene.common]: i18n.t('printTaskSceneCommon'),
    [ConfigScene.ticket]: i18n.t('ibf1q4e'),
    [ConfigScene.barcode]: i18n.t('barCode'),
    [ConfigScene.express]: i18n.t('okxo3uf'),
    [ConfigScene.packageSticker]: i18n.t('kojgoa8'),
  };
  return descriptions[Number(scene)] ?? '';
}

export function tagsOf({ connectTypeId }: Partial<PrinterConfig>): PrinterTag[] | undefined {
  if (!connectTypeId) return undefined;
  const tag = (title: string, bgColor: string) => [{ title, bgColor, textColor: '#fff' }];
  if (connectTypeId === ConnectType.bluetooth) return tag(i18n.t('5F7aQw'), '#4F71F2');
  if (connectTypeId === ConnectType.program) return tag(i18n.t('q9ilwb6'), '#FF8C29');
  return connectTypeId === ConnectType.cloud ? tag(i18n.t('gno3qg'), '#FF8C29') : [];
}

/** Tells print programs apart, whose titles are all the same. */
export const programAddressOf = ({ params }: PrinterConfig): string =>
  params?.ipaddr && params.port ? `${params.ipaddr}:${params.port}` : '';
