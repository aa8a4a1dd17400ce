import { assumed } from './assumed';
import { byApiKey, type ServerResult } from './operation';

/** A style that looks like a photo. */
export interface SimilarGoods {
  id: string;
  code: string;
  name: string;
  /** The address of the style's picture that is most like the photo. */
  imgUrl?: string;
  /** Stock in the user's shop. */
  invnum?: string | number;
  /** Joined by ",". */
  colorids: string;
  sizeids: string;
}

export interface PictureQuery {
  /** The uploaded photo. */
  fileId: string;
  invId?: string | number;
  /** "goodsAdmin" finds disabled styles too. */
  scenario?: 'sale' | 'goodsAdmin';
}

export const pictureSearchOps = {
  /** The most similar style comes first. */
  search: byApiKey<{ jsonParam: PictureQuery }, ServerResult<{ rows: SimilarGoods[] }>>(
    assumed('qv-vek-searchGoodsByPic'),
  ),
};
