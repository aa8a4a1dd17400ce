import type { AppBits } from '@client/contract/values';
import { systemParams, WAREHOUSE, warehouseParams } from '../seed/params';
import { Dice } from './random';
import { type Stored, Table } from './Table';
import { inLanguage, type Language, type Wording } from './wording';

/** The description of an account set, available without a session. */
export interface AccountSetProfile {
  epid: string;
  name: string;
  /** Serial number of the owning tenant. */
  sn: string;
  appBits: AppBits;
  industryChosen: boolean;
  /** The language of its sample data and of the service's messages. Chinese by default. */
  language?: Language;
  /** System parameters that differ from `systemParams`. */
  params?: Record<string, string>;
  /** System parameters of its warehouse that differ from `warehouseParams`. */
  warehouseParams?: Record<string, string>;
  /** Its first shop sells from the warehouse's stock. */
  sharesWarehouse?: boolean;
  /** The company that this one buys from, and the one that it sells to, by account set. */
  providerEpid?: string;
  customerEpid?: string;
  /** Its factories have the old web pages only. */
  hasOldFactoryPages?: boolean;
  /** For benchmarks: seeds the maximum amount of data. */
  isHuge?: boolean;
}

/** A table's name and its seed function, which may read other tables. */
export interface TableDefinition<Row extends Stored> {
  name: string;
  seed: (set: AccountSet, dice: Dice) => Row[];
}

const tableNames = new Set<string>();

export function defineTable<Row extends Stored>(
  name: string,
  seed: TableDefinition<Row>['seed'],
): TableDefinition<Row> {
  if (tableNames.has(name)) throw new Error(`The local service has two tables named "${name}".`);
  tableNames.add(name);
  return { name, seed };
}

/** The data of one account set. Each table is seeded on first use. */
export class AccountSet {
  /** Client data older than this is from an earlier run of the service. */
  readonly startedAt = Date.now();
  /** Parameters that were changed since the start, by code. */
  readonly params = new Map<string, string>();
  /** Counts the changes of all records. */
  recordChanges = 0;
  private readonly tables = new Map<string, Pick<Table<Stored>, 'savepoint'>>();

  constructor(readonly profile: AccountSetProfile) {}

  get language(): Language {
    return this.profile.language ?? 'zh';
  }

  say(wording: Wording): string {
    return inLanguage(wording, this.language);
  }

  /** The names of a wording that lists them, joined by ",". */
  sayEach(wording: Wording): string[] {
    return this.say(wording).split(',');
  }

  /** The value of a system parameter, which can differ for the users of the warehouse. */
  param(code: string, shopId?: string): string | undefined {
    const { params, warehouseParams: own } = this.profile;
    const ofShop = shopId === WAREHOUSE ? (own?.[code] ?? warehouseParams[code]) : undefined;
    return this.params.get(code) ?? ofShop ?? params?.[code] ?? systemParams[code];
  }

  table<Row extends Stored>({ name, seed }: TableDefinition<Row>): Table<Row> {
    let table = this.tables.get(name) as Table<Row> | undefined;
    if (!table) {
      table = new Table(seed(this, new Dice(`${name} ${this.profile.epid}`)), () => {
        this.recordChanges += 1;
      });
      this.tables.set(name, table);
    }
    return table;
  }

  /** Undoes the changes of `work` to the tables when it throws. Bills are not in tables: post one as the last step. */
  atomically<Result>(work: () => Result): Result {
    const restores = new Map([...this.tables].map(([name, table]) => [name, table.savepoint()]));
    try {
      return work();
    } catch (error) {
      for (const name of this.tables.keys()) {
        const restore = restores.get(name);
        if (restore) restore();
        // `work` was the first to use this table, and may have seeded it from records that are now restored.
        else this.tables.delete(name);
      }
      throw error;
    }
  }
}
