export type UrlParams = Record<string, string | number>;

/** RFC 3986 over UTF-8; half of a cut emoji becomes the replacement character instead of failing the call. */
const escapeText = (text: string) =>
  encodeURIComponent(text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD')).replace(
    /[!'()*]/g,
    (char) => `%${char.charCodeAt(0).toString(16).toUpperCase()}`,
  );

const fieldText = (value: unknown) =>
  value === null || typeof value === 'object' ? JSON.stringify(value) : String(value);

/** Form fields of a record: objects, lists and null travel as JSON text, absent values not at all. */
export const encodeForm = (fields: object) =>
  Object.entries(fields)
    .filter(([, value]) => value !== undefined)
    .map(([name, value]) => `${escapeText(name)}=${escapeText(fieldText(value))}`)
    .join('&');

/** Adds parameters to the query of an address that may have one already. */
export function encodeUrl(url: string, urlParams?: object, commonUrlParams?: UrlParams) {
  if (!urlParams && !commonUrlParams) return url;
  const query = encodeForm({ ...commonUrlParams, ...urlParams });
  return query ? `${url}${url.includes('?') ? '&' : '?'}${query}` : url;
}
