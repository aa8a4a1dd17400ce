import type { CenterDoc, GoodsRow } from '@client/contract/selectMats';

/** The addresses of a style's pictures: the signed ones, or else those in `centerDocs`. */
export function pictureUrls({ fileidSigned }: GoodsRow, centerDocs: readonly CenterDoc[] = []): string[] {
  return fileidSigned ? fileidSigned.split(',') : [centerDocs[0]?.urls ?? []].flat();
}
