type Style = Record<string, string | number | undefined | false>;

export const escapeHtml = (text: string) =>
  text.replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/"/g, '&quot;');

/** A length as CSS writes it: React Native's numbers are pixels, and its percentages stay. */
export const cssLength = (value: unknown) => (typeof value === 'number' ? `${value}px` : String(value));

/** A colour that React Native has turned into a number for Android: alpha, red, green and blue. */
export function cssColor(value: unknown): string | undefined {
  if (typeof value !== 'number') return undefined;
  const [alpha, red, green, blue] = [24, 16, 8, 0].map((bits) => (value >>> bits) & 255);
  return `rgba(${red},${green},${blue},${(alpha! / 255).toFixed(3)})`;
}

/** An element with a style, whose entries without a value are left out. */
export function element(tag: 'div' | 'span' | 'img', style: Style, content = '', attributes = ''): string {
  const css = Object.entries(style)
    .filter(([, value]) => value !== undefined && value !== false && value !== '')
    .map(([name, value]) => `${name}:${value}`)
    .join(';');
  const start = `<${tag} ${attributes} style="${escapeHtml(css)}">`;
  return tag === 'img' ? start : `${start}${content}</${tag}>`;
}
