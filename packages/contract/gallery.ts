import { assumed } from './assumed';
import { byInterface, type DateFilter, type ListParams, type ListResult } from './operation';

export interface GalleryRow {
  id: string;
  code: string;
  name: string;
  prodate: string;
  color: string;
  size: string;
  customer: string;
  shop: string;
  clerk: string;
  num: string;
  price: string;
  money: string;
  remark: string;
}

export const GALLERY_EXPORT_TARGET = 'gallery';

/** Only the local service has these: they feed the gallery of controls. */
export const galleryOps = {
  rows: byInterface<ListParams<DateFilter & { search: string }>, ListResult<GalleryRow>>(
    assumed('ql-gallery-rows'),
  ),
};
