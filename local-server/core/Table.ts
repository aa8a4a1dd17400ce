/*
 * Keeps rows in a map by id and notes when each was last changed or removed, so that callers can
 * ask for the differences since a time. Additions and changes go through `put`, which like
 * `remove` and a restored savepoint ends in `tellChange`. That drops the cached order and groups,
 * which are built again on the next read.
 */
import { Refusal } from './Refusal';
import { sumGroups } from './sums';
import { timeText } from './times';

export interface Stored {
  id: string;
}

/** Records of one kind in memory, with the times of their changes. */
export class Table<Row extends Stored> {
  private rows: Map<string, Row>;
  private changed = new Map<string, number>();
  private removed = new Map<string, number>();
  private readonly lastSeeded: number;
  private lastId: number;
  private ordered?: Row[];
  private readonly groups = new Map<(row: Row) => string, ReadonlyMap<string, { rows: Row[] }>>();

  /** `onChange` is called after each change of a record. */
  constructor(
    seeded: Row[],
    private readonly onChange = () => {},
  ) {
    this.rows = new Map(seeded.map((row) => [row.id, row]));
    // Ids that aren't numeric count as 0: after seeds "12" and "A3" the first new id is "13".
    this.lastSeeded = seeded.reduce((last, { id }) => Math.max(last, Number(id) || 0), 0);
    this.lastId = this.lastSeeded;
  }

  all(): Row[] {
    return [...this.rows.values()];
  }

  inOrderOfIds(): readonly Row[] {
    // Ids compare as text, so "10" comes before "9".
    this.ordered ??= this.all().sort((a, b) => (a.id < b.id ? -1 : 1));
    return this.ordered;
  }

  /** The rows for which `by` returns `value`. They stay grouped until a row changes, so `by` must be a constant. */
  allBy(by: (row: Row) => string, value: string): readonly Row[] {
    let groups = this.groups.get(by);
    if (!groups) {
      groups = sumGroups(this.all(), { by, sum: [] });
      this.groups.set(by, groups);
    }
    return groups.get(value)?.rows ?? [];
  }

  find(id: string | undefined): Row | undefined {
    return id === undefined ? undefined : this.rows.get(String(id));
  }

  get(id: string | undefined): Row {
    const row = this.find(id);
    if (!row)
      throw new Refusal([
        `记录不存在或已删除（${id ?? ''}）`,
        `This record does not exist or was deleted (${id ?? ''}).`,
      ]);
    return row;
  }

  add(fields: Omit<Row, 'id'> & { id?: string }): Row {
    // The counter advances even if the caller brings an id, so that number is skipped.
    this.lastId += 1;
    const row = { ...fields, id: fields.id || String(this.lastId) } as Row;
    return this.put(row);
  }

  change(id: string | undefined, changes: Partial<Row>): Row {
    // Builds a new row instead of altering the old one, because a savepoint copies the maps but
    // not the rows in them.
    return this.put({ ...this.get(id), ...changes });
  }

  remove(id: string) {
    if (!this.rows.delete(id)) return;
    // `changedSince` looks up each id noted here, so an id without a row must not stay.
    this.changed.delete(id);
    this.removed.set(id, Date.now());
    this.tellChange();
  }

  changedSince(time: number): Row[] {
    return [...this.changed].filter(([, at]) => at >= time).map(([id]) => this.rows.get(id)!);
  }

  removedSince(time: number): string[] {
    return [...this.removed].filter(([, at]) => at >= time).map(([id]) => id);
  }

  /** Ids that an earlier run may have assigned to new records. */
  idsOfEarlierRuns(): string[] {
    // With 12 as the last seeded id, these are "13" to "1012", less those in use now.
    return Array.from({ length: 1000 }, (_, index) => String(this.lastSeeded + 1 + index)).filter(
      (id) => !this.rows.has(id),
    );
  }

  /** Returns a function that restores the records as they are now. */
  savepoint(): () => void {
    const { lastId } = this;
    const [rows, changed, removed] = [new Map(this.rows), new Map(this.changed), new Map(this.removed)];
    return () => {
      // The copies become the live maps and later writes alter them, so each savepoint serves for
      // one restoration. Ids assigned since then are given out again.
      Object.assign(this, { rows, changed, removed, lastId });
      this.tellChange();
    };
  }

  private put(row: Row): Row {
    const now = Date.now();
    const stamped = 'optime' in row ? { ...row, optime: timeText(now) } : row;
    this.rows.set(row.id, stamped);
    this.changed.set(row.id, now);
    // A row added again under a removed id must no longer be reported as removed.
    this.removed.delete(row.id);
    this.tellChange();
    return stamped;
  }

  private tellChange() {
    // Both caches are emptied before `onChange`, so that a callback reading the table sees the new
    // rows.
    this.ordered = undefined;
    this.groups.clear();
    this.onChange();
  }
}
