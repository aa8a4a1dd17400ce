/** Puts on `stored` what has changed from `loaded` to `mine`. */
export type Merge<Value> = (mine: Value, loaded: Value, stored: Value) => Value;

export const isSameValue = (a: unknown, b: unknown) => JSON.stringify(a) === JSON.stringify(b);

const textsOf = (ids: readonly unknown[]) => new Set(ids.map(String));

/**
 * Merges two lists of ids: what either side has added or removed is added or removed. The order is that of `mine` if it
 * has moved any id, otherwise that of `stored`.
 */
export function mergeIds<Id>(mine: readonly Id[], loaded: readonly Id[], stored: readonly Id[]): Id[] {
  const [own, before, now] = [textsOf(mine), textsOf(loaded), textsOf(stored)];
  const isKept = (id: Id) => !before.has(String(id)) || (own.has(String(id)) && now.has(String(id)));
  const shared = (ids: readonly Id[]) => ids.map(String).filter((id) => own.has(id) && before.has(id));
  const [ordered, other] = isSameValue(shared(mine), shared(loaded)) ? [stored, mine] : [mine, stored];
  const merged = ordered.filter(isKept);
  const places = merged.map(String);
  let next = 0;
  // An id of the other list alone keeps its place behind the one before it.
  for (const id of other.filter(isKept)) {
    const at = places.indexOf(String(id));
    if (at < 0) {
      merged.splice(next, 0, id);
      places.splice(next, 0, String(id));
    }
    next = (at < 0 ? next : at) + 1;
  }
  return merged;
}

const splitText = (text = '') => text.split(',').filter(Boolean);

/** For ids joined by ",". */
export const mergeIdTexts: Merge<string | undefined> = (mine, loaded, stored) =>
  mergeIds(splitText(mine), splitText(loaded), splitText(stored)).join();

/** The same where at least one id must remain. */
export const mergeRequiredIds: Merge<string | undefined> = (mine, loaded, stored) =>
  mergeIdTexts(mine, loaded, stored) || mine;

export type Merges<Fields> = { [Key in keyof Fields]?: Merge<Fields[Key]> };

/** Merges two records field by field. Where both have changed a field without a merge of its own, `mine` wins. */
export const mergeFields =
  <Fields extends object>(merges: Merges<Fields> = {}): Merge<Fields> =>
  (mine, loaded, stored) => {
    const merged = { ...stored };
    for (const key of Object.keys({ ...loaded, ...mine }) as (keyof Fields)[]) {
      if (isSameValue(mine[key], loaded[key])) continue;
      const merge = isSameValue(stored[key], loaded[key]) ? undefined : merges[key];
      merged[key] = merge ? merge(mine[key], loaded[key], stored[key]) : mine[key];
    }
    return merged;
  };

/** Merges two lists row by row, and the rows that both have by `mergeRow`. */
export const mergeRows =
  <Row extends object>(
    keyOf: (row: Row) => unknown,
    mergeRow: Merge<Row> = mergeFields<Row>(),
  ): Merge<Row[] | undefined> =>
  (mine = [], loaded = [], stored = []) => {
    const byKey = (rows: readonly Row[]) => new Map(rows.map((row) => [String(keyOf(row)), row]));
    const [own, before, now] = [byKey(mine), byKey(loaded), byKey(stored)];
    return mergeIds([...own.keys()], [...before.keys()], [...now.keys()]).map((key) => {
      const [row, old, current] = [own.get(key), before.get(key), now.get(key)];
      return row && current ? mergeRow(row, old ?? current, current) : (row ?? current)!;
    });
  };

/**
 * `mergeRows` for rows that get their `id` from the service. A new row may be stored without one in the form, if only the
 * response of its save was lost: it is then recognised by its text.
 */
export function mergeStoredRows<Row extends { id?: unknown }>(
  textOf: (row: Row) => string,
): Merge<Row[] | undefined> {
  const merge = mergeRows<Row>((row) => row.id ?? `new ${textOf(row)}`);
  return (mine, loaded, stored = []) => {
    const withId = (row: Row) =>
      row.id ? row : { ...row, id: stored.find((other) => textOf(other) === textOf(row))?.id };
    return merge(mine?.map(withId), loaded?.map(withId), stored);
  };
}

/**
 * What a user changes in a loaded record. A save sends the whole record, so it loads the record again and puts only
 * these changes on it. Otherwise it would undo what others have saved since.
 */
export class OwnChanges<Value> {
  /** The value as it was loaded, and as each save since has sent it. */
  private readonly states: Value[];

  constructor(
    loaded: Value,
    private readonly merge: Merge<Value>,
  ) {
    this.states = [loaded];
  }

  /** Whether `mine` differs from the value as it was loaded. */
  isChanged(mine: Value): boolean {
    return !isSameValue(mine, this.states[0]);
  }

  /** Call it before each save, and start anew after a successful one. */
  putOn(stored: Value, mine: Value): Value {
    // An earlier save may be stored although its response was lost, so a change that was taken back counts, too.
    this.states.push(mine);
    let merged = stored;
    for (let at = 1; at < this.states.length; at += 1) {
      merged = this.merge(this.states[at]!, this.states[at - 1]!, merged);
    }
    return merged;
  }
}
