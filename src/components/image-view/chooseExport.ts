import { i18n } from '@client/base/i18n/i18n';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import type { Media, OnExport } from './media';

/** Labels of the four choices: share selected, share all, save selected, save all. */
export type ExportLabels = readonly [string, string, string, string];

const defaultLabels = (): ExportLabels => [
  i18n.t('shareSelectedPictures'),
  i18n.t('shareAllPictures'),
  i18n.t('saveSelectedPictures'),
  i18n.t('saveAllPictures'),
];

/** Handler for the image browser's export button: asks what to do with the images. */
export const chooseExport =
  (onExport?: OnExport, labels: ExportLabels = defaultLabels()) =>
  (medias: Media[]): void =>
    actionSheet.showActionSheetWithOptions({ options: labels, cancelText: i18n.t('cancel') }, (index) => {
      if (index < labels.length) onExport?.(medias, index);
    });
