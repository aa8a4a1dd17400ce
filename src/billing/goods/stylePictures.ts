/*
 * Reads picture ids by colour out of JSON text, and pairs a list of picture addresses with its
 * first one.
 */
import type { Id } from '@client/contract/session';
import type { DocUrl } from '@client/vek-component/upload/imageUrls';

/** The picture of each colour, by colour id. */
export type ColorDocs = Partial<Record<string, { docId?: Id }>>;

export interface SignedPictures {
  fileidSignedArr?: DocUrl[];
  /** The address of the first picture. */
  fileidSigned?: string;
}

export const LOCAL_PICTURE_ID = 'local_first';

/**
 * An empty list leaves `fileidSigned` undefined.
 */
export const signedPictures = (urls: DocUrl[]): SignedPictures => ({
  fileidSignedArr: urls,
  fileidSigned: urls[0]?.url,
});

export function colorDocsOf(extendJson: string | undefined): ColorDocs {
  // The text "undefined" would fail to parse, so it counts as absent and is not logged.
  if (!extendJson || extendJson === 'undefined') return {};
  try {
    // The text "null" parses to null and gives {} too.
    return JSON.parse(extendJson)?.colorDocs ?? {};
  } catch (error) {
    kwlog(`extendJson: ${error}`);
    return {};
  }
}
