import type { ColorDoc } from '@/components/image-view/media';

/** Maps a style's colours to the indexes of their images among its documents. Colours without one are omitted. */
export function colorDocsOf(
  fileid: string | undefined,
  colorDocs: Record<string, ColorDoc> | readonly ColorDoc[] = {},
): ColorDoc[] {
  if (!fileid) return [];
  const ids = fileid.split(',');
  return Object.values(colorDocs)
    .map((doc) => ({ ...doc, urlIndex: ids.indexOf(String(doc.docId)) }))
    .filter(({ urlIndex }) => urlIndex >= 0);
}

/** The colour images of a server row; nothing if its JSON is broken. */
export function parseColorDocs(text: string | undefined): ColorDoc[] | undefined {
  try {
    return (text && JSON.parse(text)) || undefined;
  } catch {
    return undefined;
  }
}
