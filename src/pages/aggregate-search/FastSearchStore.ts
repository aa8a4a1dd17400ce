import { injectable } from '@client/base/container/storeContainer';
import { AggrregateType, type HitKind, LocalSearch } from './LocalSearch';
import { SearchStore } from './SearchStore';

const KINDS: HitKind[] = [AggrregateType.Goods, AggrregateType.Dwxx, AggrregateType.Provider];

/** The first three goods, customers and providers. */
@injectable()
export class FastSearchStore extends SearchStore {
  constructor(engine: LocalSearch) {
    super(engine, { historyKey: 'getSearchTagsCacgeKey', historyLength: 10, overviewSize: 3 });
  }

  get kinds() {
    return KINDS.filter((kind) => this.engine.isGranted(kind));
  }

  /** One failed query fails the whole search. */
  protected override onKindFailed(error: unknown): never {
    kwlog(`kwerror:fastload:${error instanceof Error ? error.message : error}`);
    throw error;
  }
}
