import { injectable } from '@client/base/container/storeContainer';
import { type FormPicture, storePictures } from '@/components/form-edit/storePictures';
import { DocSvc } from '@/core/documents/DocSvc';
import type { BillFormItem } from '../../items/billFormItem';

/** Uploads the pictures of an attachment item. */
@injectable()
export class BillFormEditViewStore {
  constructor(readonly docSvc: DocSvc) {}

  /**
   * Uploads the new files among `images`, then calls the item's handler with a copy of the item that holds the
   * thumbnails and the ids: stored pictures in grid order, then the new ones.
   */
  readonly onImageChangedForItem = async (item: BillFormItem, images: readonly FormPicture[]) => {
    const ids = await storePictures(this.docSvc, images);
    const fileidsStr = ids.join(',');
    const urlsStr = ids.map((id) => this.docSvc.docURLThumbsFromFileIDs(id)[0]).join(',');
    item.handler?.({ ...item, value: urlsStr, paramValue: fileidsStr });
    return { urlsStr, fileidsStr };
  };
}
