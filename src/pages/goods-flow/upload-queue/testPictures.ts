import { files } from '@client/platform/files';

/** Local files with different contents. */
export const writePictures = (...names: string[]) =>
  Promise.all(names.map((name) => files.writeTemporary(`${name}.jpg`, new TextEncoder().encode(name))));

/** The name that `writePictures` gave each uploaded file; any other id itself. */
export const namesOf = (uploads: ReadonlyMap<string, { bytes: Uint8Array }>, ids: string) =>
  ids
    .split(',')
    .filter(Boolean)
    .map((id) => uploads.get(id)?.bytes.toString() ?? id);
