/*
 * Puts together the header of a style's statistics from a row of figures, a local record and a
 * fetched form. The row takes precedence for code, name and date, the local record for the
 * pictures. The picture ids are then exchanged for signed addresses.
 */
import type { Id } from '@client/contract/session';
import type { DocUrl } from '@client/vek-component/upload/imageUrls';

/**
 * 'a,,b,a' gives ['a', 'b'], and a missing text gives an empty list.
 */
export const dedupeFileids = (text?: string): string[] => [...new Set(text?.split(',').filter(Boolean))];

export interface StatisticHeader {
  fileid: string;
  fileSignedArr: readonly DocUrl[];
  code: string;
  name: string;
  marketdate?: string;
  stat?: { invnum?: Id; salesnum?: Id };
}

interface HeaderSources {
  dataList?: readonly { CODE: string; NAME: string; marketdate?: string; invnum?: Id; salesnum?: Id }[];
  localGoods?: { fileid?: string };
  fetchForm(): Promise<{ code: string; name: string; marketdate?: string; fileid?: string }>;
  getSigned(ids: string): Promise<DocUrl[]>;
  warn?(error: unknown): void;
}

/** The form is fetched only if the row or the local record is missing. Its failure rejects only without a row. */
export async function resolveStatisticHeader(sources: HeaderSources): Promise<StatisticHeader> {
  const { localGoods } = sources;
  const row = sources.dataList?.[0];
  const form =
    row && localGoods
      ? undefined
      : await sources.fetchForm().catch((error) => {
          if (!row) throw error;
          sources.warn?.(error);
        });
  // A local record without pictures settles the matter: the form is not consulted, and `getSigned`
  // is not called for an empty list.
  const fileid = localGoods ? (localGoods.fileid ?? '') : dedupeFileids(form?.fileid).join();
  const pictures = { fileid, fileSignedArr: fileid ? await sources.getSigned(fileid) : [] };
  // Without a row `stat` stays undefined, which differs from figures of 0.
  if (!row)
    return { ...pictures, code: form?.code ?? '', name: form?.name ?? '', marketdate: form?.marketdate };
  const { CODE: code, NAME: name, marketdate, invnum, salesnum } = row;
  return { ...pictures, code, name, marketdate, stat: { invnum, salesnum } };
}
