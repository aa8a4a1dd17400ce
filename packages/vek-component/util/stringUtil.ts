/** The text as it stands when it isn't valid percent encoding, as on a half-read code. */
function decode(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

export const stringUtil = {
  isNull: (value: unknown): value is null | undefined | '' =>
    value === undefined || value === null || value === '',

  /** The text without its space characters. */
  filterSpaceChar: (text: string): string => text.replaceAll(/\s/g, ''),

  /** A long text cut for display. */
  lenLimit: (text: string, limit = 10): string => {
    const letters = [...text];
    return letters.length > limit ? `${letters.slice(0, limit).join('')}…` : text;
  },

  /** 1 when the first version is the later one, -1 when the second is, 0 when they are the same. */
  compareVersion(first: string, second: string): -1 | 0 | 1 {
    const [a, b] = [first, second].map((version) =>
      version.split('.').map((part) => Number.parseInt(part, 10) || 0),
    );
    const longer = Math.max(a?.length ?? 0, b?.length ?? 0);
    for (let i = 0; i < longer; i++) {
      const difference = (a?.[i] ?? 0) - (b?.[i] ?? 0);
      if (difference) return difference > 0 ? 1 : -1;
    }
    return 0;
  },

  decodeURL: decode,

  /** The query parameters of a link, also of one whose page stands behind a "#". */
  getDictFormURL(url: string): Record<string, string> {
    const queries = url.split('?').slice(1);
    const pairs = queries.flatMap((query) => query.replace(/#.*/s, '').split('&')).filter(Boolean);
    return Object.fromEntries(
      pairs.map((pair) => {
        const [name = '', ...value] = pair.split('=');
        return [decode(name), decode(value.join('='))];
      }),
    );
  },
};
