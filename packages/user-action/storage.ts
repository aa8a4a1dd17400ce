import { localStorage } from '@client/base/storage/localStorage';

const keyOf = (name: string) => `USER_ACTION_LIB_${name}`;

/** An unreadable value is treated as missing. */
export const load = <Value>(name: string): Promise<Value | undefined> =>
  localStorage.load<Value>({ key: keyOf(name) }).catch(() => undefined);

export const save = (name: string, data: unknown): Promise<void> =>
  localStorage.save({ key: keyOf(name), data });

export type Days<Value> = Record<string, Value>;

/** Values by day, "YYYY-MM-DD". */
export class DayRecords<Value> {
  private lastChange: Promise<void> = Promise.resolve();

  constructor(readonly name: string) {}

  async load(): Promise<Days<Value>> {
    return (await load<Days<Value>>(this.name)) ?? {};
  }

  /** Changes run one at a time, so that each sees the previous one's result. */
  change(update: (days: Days<Value>) => void): Promise<void> {
    const change = this.lastChange.then(async () => {
      const days = await this.load();
      update(days);
      await save(this.name, days);
    });
    this.lastChange = change.catch(() => {});
    return change;
  }
}
