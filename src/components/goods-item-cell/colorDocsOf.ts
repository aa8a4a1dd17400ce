import type { ColorDoc } from '@/components/image-view/media';

/** The colours of a style with the places of their pictures among its documents; others are left out. */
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
