import { singleton } from '@client/base/container/storeContainer';
import { CacheManager } from '../CacheManager';
import { DBConfigure } from '../DBConfigure';
import { DBSvc } from '../DBSvc';
import { Color } from '../entities/Color';
import { Size } from '../entities/Size';
import type { EntityClass } from '../entities/table';
import { BaseDao, type Id } from './BaseDao';

type Dictionary<Entry> = Map<string, Entry>;

/** The colour and size dictionaries, loaded in full and cached until they change. */
@singleton()
export class ColorSizeDao extends BaseDao {
  constructor(
    config: DBConfigure,
    dBSvc: DBSvc,
    private readonly cache: CacheManager,
  ) {
    super(config, dBSvc);
  }

  async getColorItem(sid: Id): Promise<Color | undefined> {
    return (await this.colors()).get(String(sid));
  }

  async getSizeItem(sid: Id): Promise<Size | undefined> {
    return (await this.sizes()).get(String(sid));
  }

  /** Includes disabled colours. In the order of `sids`, or in dictionary order if `sorted`. */
  async getColorItemsWithSids(sids: readonly Id[], sorted = false): Promise<Color[]> {
    return pick(await this.colors(), sids, sorted);
  }

  /** Includes disabled sizes. In the order of `sids`, or in dictionary order if `sorted`. */
  async getSizeItemsWithSids(sids: readonly Id[], sorted = false): Promise<Size[]> {
    return pick(await this.sizes(), sids, sorted);
  }

  /** The colours in use, in dictionary order. */
  async getColorItemsInUse(): Promise<Color[]> {
    return inUse(await this.colors());
  }

  /** The sizes in use, in dictionary order. */
  async getSizeItemsInUse(): Promise<Size[]> {
    return inUse(await this.sizes());
  }

  async getColorItemByName(name: string): Promise<Color | undefined> {
    return findByName(await this.colors(), name);
  }

  async getSizeItemByName(name: string): Promise<Size | undefined> {
    return findByName(await this.sizes(), name);
  }

  private colors(): Promise<Dictionary<Color>> {
    return this.dictionary('color', Color);
  }

  private sizes(): Promise<Dictionary<Size>> {
    return this.dictionary('size', Size);
  }

  /** Caches the promise, so that a change during loading invalidates it too. */
  private dictionary<Entry extends Color | Size>(
    key: string,
    entity: EntityClass<Entry>,
  ): Promise<Dictionary<Entry>> {
    const kept = this.cache.getData<Promise<Dictionary<Entry>>>(key);
    if (kept) return kept;
    const loading = this.getRepo(entity)
      .then((repo) => repo.find())
      .then((entries) => new Map(entries.map((entry) => [entry.sid, entry])));
    this.cache.setData(key, loading);
    loading.catch(() => {
      if (this.cache.getData(key) === loading) this.cache.clearData(key);
    });
    return loading;
  }
}

const byPosition = (a: Color | Size, b: Color | Size) => Number(a.parenttypeid) - Number(b.parenttypeid);

function pick<Entry extends Color | Size>(
  dictionary: Dictionary<Entry>,
  sids: readonly Id[],
  sorted: boolean,
): Entry[] {
  const entries = [...new Set(sids.map(String))].flatMap((sid) => dictionary.get(sid) ?? []);
  return sorted ? entries.sort(byPosition) : entries;
}

const inUse = <Entry extends Color | Size>(dictionary: Dictionary<Entry>): Entry[] =>
  [...dictionary.values()].filter(({ delflag }) => Number(delflag) === 0).sort(byPosition);

/** Prefers an enabled entry to a disabled one of the same name. */
function findByName<Entry extends Color | Size>(
  dictionary: Dictionary<Entry>,
  name: string,
): Entry | undefined {
  const named = [...dictionary.values()].filter((entry) => entry.name === name);
  return named.find((entry) => Number(entry.delflag) === 0) ?? named[0];
}
