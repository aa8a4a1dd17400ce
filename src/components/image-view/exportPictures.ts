import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ExportChoice, type OnExport } from './media';

/** Shares or saves the pictures of the browser as the user chose. */
export const exportPictures: OnExport = (medias, choice) => {
  const isAll = choice === ExportChoice.shareAll || choice === ExportChoice.saveAll;
  const urls = medias.filter(({ selected }) => isAll || selected).map(({ photo }) => photo);
  if (!urls.length) {
    toast.show(i18n.t('yxnij3t'));
    return;
  }
  throw new Error('exportPictures is not written yet');
};
