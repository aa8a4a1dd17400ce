/** Returns the text unchanged if it is not valid percent-encoding, e.g. from a partial scan. */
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

  /** Removes all whitespace. */
  filterSpaceChar: (text: string): string => text.replaceAll(/\s/g, ''),

  /** Truncates a text for display. */
  lenLimit: (text: string, limit = 10): string => {
    const letters = [...text];
    return letters.length > limit ? `${letters.slice(0, limit).join('')}…` : text;
  },

  /** 1 if `first` is newer, -1 if `second` is newer, 0 if they are equal. */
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

  /** Parses a URL's query parameters, including those after a "#". */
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
