import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { DOC_URL_SEP } from '@client/contract/documents';
import { Image } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import { ThumbType } from './ThumbType';

export interface MergePicture {
  uri: string;
  /** Height divided by width. */
  ratio: number;
}

/** More full-size pictures than this can exhaust a cheap phone's memory. */
const MOST_FULL_SIZE = 12;

const isDocId = (image: string) => /^\d+$/.test(image);

/** Uses the first of several joined URLs that responds. */
async function measure(urls = ''): Promise<MergePicture> {
  for (const uri of urls.split(DOC_URL_SEP).filter(Boolean)) {
    const ratio = await new Promise<number>((resolve) =>
      Image.getSize(
        uri,
        (width, height) => resolve(height / width),
        () => resolve(0),
      ),
    );
    if (ratio) return { uri, ratio };
  }
  throw new Error(i18n.t('_file.downloadFailed'));
}

/** `images` are document ids or URLs. Rejects if one of them can't be loaded. */
export async function loadMergePictures(images: readonly string[]): Promise<MergePicture[]> {
  const type = images.length > MOST_FULL_SIZE ? ThumbType.compression360 : ThumbType.org;
  const signed = await container
    .resolve(DocSvc)
    .batchGetImageUrls(images.filter(isDocId).join(), type === ThumbType.org ? undefined : Number(type));
  return Promise.all(
    images.map((image) => measure(isDocId(image) ? signed.find(({ id }) => id === image)?.url : image)),
  );
}
