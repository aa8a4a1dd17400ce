import type { CenterDoc, GoodsRow } from '@client/contract/selectMats';
import { signedUrlsOf } from '@/core/documents/signedUrlsOf';

/** The addresses of a style's pictures: the signed ones, or else those in `centerDocs`. */
export function pictureUrls({ fileidSigned }: GoodsRow, centerDocs?: readonly CenterDoc[]): string[] {
  const signed = signedUrlsOf(fileidSigned);
  return signed.length ? signed : signedUrlsOf(centerDocs?.[0]?.urls);
}
