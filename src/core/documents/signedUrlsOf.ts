/** The image URLs of a row's `fileidSigned`, which is a list or joined by ",". */
export const signedUrlsOf = (urls?: string | readonly string[] | null): string[] =>
  (typeof urls === 'string' ? urls.split(',') : (urls ?? [])).filter(Boolean);
