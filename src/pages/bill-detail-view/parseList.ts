/** A list that the server sends as JSON text; empty without a text. Throws when the text is no JSON. */
export function parseList<Item>(text: string | undefined): Item[] {
  const value: unknown = text ? JSON.parse(text) : [];
  return Array.isArray(value) ? value : [];
}
