/*
 * Holds the exchange with the AI library's web page: building its address, reading the message it
 * posts back, and turning picked pictures into media entries. A message is checked and sorted into
 * usable and skipped entries before a caller sees it. Picked pictures then lose those already
 * present and are cut to the room left.
 */
import type { VideoDoc } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import type { WebPageMessage } from '@client/platform/web-view/types';
import type { DocSvc } from '@/core/documents/DocSvc';
import type { MediaEntry } from '../../form/items/goodsFormItem';

export interface AigcImage {
  docId: Id;
  url?: string;
}

export interface AigcResult {
  mediaType: 'image' | 'video';
  images: AigcImage[];
  videos: VideoDoc[];
  /** Chosen entries that could not be handed over. */
  skipped: unknown[];
}

export interface AigcRequest {
  mediaType: AigcResult['mediaType'];
  room: number;
  /** Ids that the style already has. */
  selectedIds: readonly string[];
}

export const aigcLog = (tag: string, data?: object) => kwlog(data ? `${tag} ${JSON.stringify(data)}` : tag);

export const aigcRemain = (limit: number, used: number): number => Math.max(0, limit - used);

export function capByRemain<Entry>(list: readonly Entry[], remain: number) {
  // A negative end would make `slice` count from the back, hence the lower bound of 0. Five
  // entries with room for 3 give 3 taken and 2 dropped.
  const taken = list.slice(0, Math.max(0, remain));
  return { taken, dropped: list.length - taken.length };
}

export function aigcPickerUrl(page: string, { mediaType, room, selectedIds }: AigcRequest): string {
  // The joined ids are encoded, so "7,8" travels as "7%2C8".
  const query = `mediaType=${mediaType}&remain=${room}&selected=${encodeURIComponent(selectedIds.join())}`;
  return `${page}${page.includes('?') ? '&' : '?'}${query}`;
}

/** The entries for those picked pictures that `present` lacks, up to the room. */
export function takeAigcImages(
  picked: readonly AigcImage[],
  present: readonly MediaEntry[],
  remain: number,
  docSvc: DocSvc,
) {
  // The map folds repeated picks into one entry, and the last address for an id wins.
  const urls = new Map(picked.map(({ docId, url }) => [String(docId), url]));
  for (const { fileid = '', centerDocId = '' } of present) {
    urls.delete(fileid);
    urls.delete(centerDocId);
  }
  const entries = [...urls].map(([fileid, url]): MediaEntry => {
    if (!url) aigcLog('[aigcSelect] no_url fallback_thumb', { fileid });
    return { fileid, uri: url || docSvc.docURLThumbFromFileIDs(fileid) };
  });
  // Capping comes last, so pictures the style already has neither use up room nor count as
  // dropped.
  return capByRemain(entries, remain);
}

const listOf = <Entry>(value: Entry[] | undefined): Entry[] => (Array.isArray(value) ? value : []);

/** Returns true for the message that reports a choice, which closes the library's page. */
export function handleAigcPickerMessage(
  message: WebPageMessage,
  onResult: (result: AigcResult) => void,
): boolean {
  // The text "null" parses without an error, so the type allows null and the check below uses
  // optional access.
  let event: { eventType?: string; data?: Partial<AigcResult> } | null;
  try {
    event = JSON.parse(message.nativeEvent.data);
  } catch {
    return false;
  }
  if (event?.eventType !== 'aigcSelect' || !event.data) return false;
  const { data } = event;
  // The ids go into comma-joined lists, so anything but a document id is skipped.
  const images = listOf(data.images).filter((image) => /^\d+$/.test(String(image?.docId)));
  const videos = listOf(data.videos).filter((video) => video?.videoId && video.videoUrl);
  const usable: unknown[] = [...images, ...videos];
  // Compares by identity, which works because the usable lists hold the very objects that were
  // parsed.
  const unusable = [...listOf(data.images), ...listOf(data.videos)].filter(
    (entry) => !usable.includes(entry),
  );
  const skipped = [...listOf(data.skipped), ...unusable];
  onResult({ mediaType: data.mediaType === 'image' ? 'image' : 'video', images, videos, skipped });
  return true;
}
