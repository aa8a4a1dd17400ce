import { action, computed, makeObservable, observable } from 'mobx';

interface CheckableList<Row> {
  readonly rows: readonly Row[];
  /** Chosen rows that the newest search does not list. */
  readonly unlisted: readonly Row[];
  identityOf(row: Row): unknown;
}

/**
 * The rows of a list that the user has checked. Their keys are kept apart from the rows, so that they stay checked
 * while the user searches for others or the list loads again.
 */
export class CheckedRows<Row> {
  private readonly keys = observable.set<unknown>();

  constructor(private readonly list: CheckableList<Row>) {
    makeObservable(this);
  }

  /** In the order in which they were checked. */
  @computed get rows(): readonly Row[] {
    const byKey = new Map(
      [...this.list.unlisted, ...this.list.rows].map((row) => [this.list.identityOf(row), row]),
    );
    return [...this.keys].flatMap((key) => byKey.get(key) ?? []);
  }

  /** All rows that the list shows are checked. */
  @computed get isAll(): boolean {
    return this.list.rows.length > 0 && this.list.rows.every((row) => this.has(row));
  }

  has(row: Row): boolean {
    return this.keys.has(this.list.identityOf(row));
  }

  set(rows: readonly Row[], isChecked: boolean): void {
    this.setKeys(
      rows.map((row) => this.list.identityOf(row)),
      isChecked,
    );
  }

  /** For rows that have not been loaded yet. */
  @action setKeys(keys: readonly unknown[], isChecked: boolean): void {
    for (const key of keys) {
      if (isChecked) this.keys.add(key);
      else this.keys.delete(key);
    }
  }

  toggle(row: Row): void {
    this.set([row], !this.has(row));
  }

  /** Checks all rows that the list shows. */
  setAll(): void {
    this.set(this.list.rows, true);
  }

  /**
   * Waits for an action on checked rows, by default on all, and unchecks those once it has succeeded: the next action takes
   * only what is checked from then on. If the action fails, they stay checked.
   */
  async uncheckAfter<Result>(
    action: Promise<Result>,
    keys: readonly unknown[] = [...this.keys],
  ): Promise<Result> {
    const result = await action;
    this.setKeys(keys, false);
    return result;
  }

  @action clear(): void {
    this.keys.clear();
  }
}
