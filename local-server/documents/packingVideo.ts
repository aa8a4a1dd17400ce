import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { lineUrls } from '../core/addresses';
import type { ServiceState } from '../core/ServiceState';

const FILE_ID = 'packing-video';

/** The address of the sample recording of a parcel being packed. */
export function packingVideoUrl({ files }: ServiceState, origin: string): string {
  if (!files.has(FILE_ID)) {
    files.set(FILE_ID, { type: 'video/mp4', bytes: readFileSync(join(__dirname, 'packing.mp4')) });
  }
  return `${lineUrls(origin)[0]}/readFile.do?fileid=${FILE_ID}`;
}
