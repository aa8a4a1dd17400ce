import { mergeFields, mergeIdTexts, mergeRows } from '@client/base/util/ownChanges';
import type { ColorDoc, GoodsRecord } from '@client/contract/goods';
import type { Id } from '@client/contract/session';
import { files } from '@client/platform/files';
import { splitIds } from '@/components/entity-picker/pickerRow';
import { type PendingImage, type TempToRealMap, type UploadTask } from './uploadTask';

const TEMP_PREFIX = 'temp_';

let generated = 0;

export function generateTempFileId(): string {
  generated += 1;
  return `${TEMP_PREFIX}${generated}`;
}

export const isTempFileId = (id: Id | undefined): boolean => String(id).startsWith(TEMP_PREFIX);

/** Keeps a picked file for a later upload. If that fails, `path` is the picked file itself. */
export async function stageLocalImage(
  path: string,
): Promise<{ staged: boolean; path: string; reason?: string }> {
  try {
    return { staged: true, path: await files.stage(path) };
  } catch (error) {
    return { staged: false, path, reason: (error as Error).message };
  }
}

export async function verifyLocalImageFile(path: string): Promise<{ ok: boolean; reason?: string }> {
  const size = await files.size(path).catch(() => undefined);
  return size ? { ok: true } : { ok: false, reason: size === 0 ? 'empty file' : 'file not found' };
}

/** Temporary ids without a document id are left out. */
export const rebuildFileidFromOrder = (order: string, map: TempToRealMap): string[] =>
  splitIds(order).flatMap((id) => (isTempFileId(id) ? (map[id] ?? []) : id));

const buildFileIdsFromMap = (images: readonly PendingImage[], map: TempToRealMap): string[] =>
  images.flatMap(({ tempFileId }) => map[tempFileId] ?? []);

const buildColorDocsFromPending = (images: readonly PendingImage[], map: TempToRealMap): ColorDoc[] =>
  images.flatMap(({ tempFileId, colorInfo }) => {
    const docId = map[tempFileId];
    return colorInfo && docId ? { colorId: colorInfo.colorId, docId } : [];
  });

/** Keeps each colour's last link, at the place of its first. */
export const oneLinkPerColor = (links: readonly ColorDoc[]): ColorDoc[] => [
  ...new Map(links.map((link) => [String(link.colorId), link])).values(),
];

type StyleMedia = Pick<GoodsRecord, 'fileid' | 'colorDocs'>;

/** The pictures with these ids, and their colour links. */
function mediaOf(ids: readonly string[], links: readonly ColorDoc[]): StyleMedia {
  const known = new Set(ids);
  return {
    fileid: [...known].join(),
    colorDocs: oneLinkPerColor(links.filter(({ docId }) => known.has(String(docId)))),
  };
}

/**
 * `mine`: the style's pictures and colour links with what the task has uploaded so far. `loaded`: those that the last save
 * has stored, and uploaded ones that are cancelled now, so that `mergeStyleMedia` removes them.
 */
export function buildAssociatePayload(task: UploadTask, cancelledTempIds: readonly string[]) {
  const { pendingImages, tempToRealMap: map, originalFileidOrder, existingFileIds } = task;
  const cancelled = cancelledTempIds.flatMap((id) => map[id] ?? []);
  const ids = originalFileidOrder
    ? rebuildFileidFromOrder(originalFileidOrder, map)
    : [...splitIds(existingFileIds), ...buildFileIdsFromMap(pendingImages, map)];
  const savedLinks = task.existingColorDocs.flatMap(({ colorId, docId }) =>
    rebuildFileidFromOrder(String(docId), map).map((id) => ({ colorId, docId: id })),
  );
  const links = [...savedLinks, ...buildColorDocsFromPending(pendingImages, map)];
  const saved = splitIds(originalFileidOrder || existingFileIds).filter((id) => !isTempFileId(id));
  return {
    mine: mediaOf(
      ids.filter((id) => !cancelled.includes(id)),
      links,
    ),
    loaded: mediaOf([...saved, ...cancelled], links),
  };
}

/** Keeps what others have stored since the last save. */
export const mergeStyleMedia = mergeFields<StyleMedia>({
  fileid: mergeIdTexts,
  colorDocs: mergeRows(({ colorId }) => colorId),
});

/** Gives the task's pictures the colours of a later save, which the earlier ones must not override. */
export function relinkColors({ pendingImages, tempToRealMap }: UploadTask, links: readonly ColorDoc[]) {
  return pendingImages.map((image): PendingImage => {
    const { tempFileId } = image;
    const colorInfo = links.find(({ docId }) =>
      [tempFileId, tempToRealMap[tempFileId]].includes(String(docId)),
    );
    return { ...image, colorInfo };
  });
}
