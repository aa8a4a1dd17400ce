const isNested = (text: string) => /^[[{]/.test(text);

function parseNested(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    // Not JSON after all: a remark may begin with a bracket.
    return text;
  }
}

/** Normalises parameters from a form, a JSON body or the query string. */
export function receivedFields(...sources: unknown[]): Record<string, unknown> {
  const fields: Record<string, unknown> = {};
  for (const source of sources) {
    if (typeof source !== 'object' || source === null) continue;
    for (const [name, value] of Object.entries(source)) {
      if (value === null || value === undefined || value === 'null') continue;
      if (typeof value === 'object') fields[name] = value;
      else fields[name] = isNested(String(value)) ? parseNested(String(value)) : String(value);
    }
  }
  return fields;
}
