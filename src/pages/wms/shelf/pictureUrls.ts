import type { CenterDoc, GoodsRow } from '@client/contract/selectMats';
import { signedUrlsOf } from '@/core/documents/signedUrlsOf';

/** The addresses of a style's pictures: the signed ones, or else those in `centerDocs`. */
export const pictureUrls = (
  { fileidSigned }: GoodsRow,
  centerDocs: readonly CenterDoc[] | undefined,
): string[] => signedUrlsOf(fileidSigned || centerDocs?.[0]?.urls);
