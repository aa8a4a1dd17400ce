import { localStorage } from '@client/base/storage/localStorage';

const keyOf = (name: string) => `USER_ACTION_LIB_${name}`;

/** What can't be read counts as never written. */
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

  /** One change after another: each starts from what the one before has written. */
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
