export type UrlParams = Record<string, string | number>;

/** RFC 3986 encoding of UTF-8. A lone surrogate becomes the replacement character instead of throwing. */
const escapeText = (text: string) =>
  encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD')).replace(
    /[!'()*]/g,
    (char) => `%${char.charCodeAt(0).toString(16).toUpperCase()}`,
  );

const fieldText = (value: unknown) =>
  value === null || typeof value === 'object' ? JSON.stringify(value) : String(value);

/** Form-encodes an object. Objects, arrays and null are sent as JSON; undefined values are omitted. */
export const encodeForm = (fields: object) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${escapeText(name)}=${escapeText(fieldText(value))}`)
    .join('&');

/** Adds query parameters to a URL that may already have some. */
export function encodeUrl(url: string, urlParams?: object, commonUrlParams?: UrlParams) {
  if (!urlParams && !commonUrlParams) return url;
  const query = encodeForm({ ...commonUrlParams, ...urlParams });
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url;
}
