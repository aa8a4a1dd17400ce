import type { DocSvc } from '@/core/documents/DocSvc';

/** A stored image, or the URI of a new local file. */
export type FormPicture = string | { fileId?: string; fileid?: string };

/** A browser's local file URI contains a web URL after "blob:". */
const isLocalFile = (address: string) =>
  address !== '' && (/^blob:/.test(address) || !address.includes('http'));

/** Uploads the new files and returns the ids of all images, stored ones first. */
export async function storePictures(docSvc: DocSvc, pictures: readonly FormPicture[]): Promise<string[]> {
  const kept = pictures.map((picture) =>
    typeof picture === 'string' ? '' : String(picture.fileId || picture.fileid || ''),
  );
  const files = pictures.filter((picture) => typeof picture === 'string').filter(isLocalFile);
  const added = await Promise.all(files.map((file) => docSvc.uploadImage(file)));
  return [...kept, ...added].filter(Boolean);
}
