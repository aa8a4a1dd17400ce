/** The place of the form for a count. Hermes lacks `Intl.PluralRules`. Languages that are not listed have one form. */
const places: Record<string, ((count: number) => number) | undefined> = {
  en: (count) => (count === 1 ? 0 : 1),
  'pt-br': (count) => (count >= 0 && count < 2 ? 0 : 1),
  ru(count) {
    if (!Number.isInteger(count)) return 1;
    const tens = count % 100;
    const ones = count % 10;
    if (tens > 10 && tens < 20) return 2;
    if (ones === 1) return 0;
    return ones > 1 && ones < 5 ? 1 : 2;
  },
};

/** Selects the form of a noun that goes with `count`, which may have group separators. */
export function pluralForm(locale: string, count: string, forms: readonly string[]): string {
  const place = places[locale]?.(Math.abs(Number(count.replace(/[\s,]/g, '')))) ?? 0;
  return forms[place] ?? forms.at(-1) ?? '';
}
