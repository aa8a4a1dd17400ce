import { sameId } from '@client/base/util/sameId';
import type { ColorDoc } from '@client/contract/goods';
import type { MediaEntry } from '../form/items/goodsFormItem';

export interface StyleColor {
  sid: string;
  name: string;
}

export const MOST_VIDEOS = 5;

const MOST_OTHER_MEDIA = 30;

/** How many videos and pictures without a colour a style may have. */
export const otherMediaLimit = (colorCount: number): number => MOST_OTHER_MEDIA + colorCount;

export const isVideo = ({ videoUrl }: MediaEntry): boolean => Boolean(videoUrl);

export const idsOf = (entries: readonly MediaEntry[]): string[] =>
  entries.flatMap(({ fileid }) => (fileid ? String(fileid) : []));

/** Splits the media into the pictures of the style's colours, which get their `colorInfo`, and the rest. */
export function mapColorDocsToMaintain(
  colorDocs: readonly ColorDoc[],
  colors: readonly StyleColor[],
  entries: readonly MediaEntry[],
) {
  const maintainArr: MediaEntry[] = [];
  const unMaintainedArr: MediaEntry[] = [];
  for (const entry of entries) {
    const link = colorDocs.find(({ docId }) => sameId(docId, entry.fileid));
    const color = link && colors.find(({ sid }) => sid === String(link.colorId));
    if (!link || !color) unMaintainedArr.push(entry);
    else
      maintainArr.push({
        ...entry,
        colorInfo: { colorId: color.sid, colorName: color.name, docId: link.docId },
      });
  }
  return { maintainArr, unMaintainedArr };
}

/** Puts each new entry after the nearest entry that precedes it in `order`, or first if there is none. */
export function insertByServerOrder(
  images: readonly MediaEntry[],
  order: readonly string[],
  added: readonly MediaEntry[],
): MediaEntry[] {
  const merged = [...images];
  for (const entry of added) {
    const place = order.indexOf(String(entry.fileid));
    const ids = idsOf(merged);
    const previous = order.slice(0, place).findLast((id) => ids.includes(id));
    merged.splice(place < 0 ? merged.length : ids.indexOf(previous ?? '') + 1, 0, entry);
  }
  return merged;
}
