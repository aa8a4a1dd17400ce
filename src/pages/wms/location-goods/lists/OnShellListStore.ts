import { injectable } from '@client/base/container/storeContainer';
import type { PutAwayRow } from '@client/contract/locations';
import { LocatOnApi } from '@/core/api/LocatOnApi';
import { LocationBillListStore, locationFilter, staffFilter } from './LocationBillListStore';

@injectable()
export class OnShellListStore extends LocationBillListStore<PutAwayRow> {
  constructor(private readonly api: LocatOnApi) {
    super();
  }

  override get filterConfigs() {
    return [
      staffFilter('staffFilterHint'),
      locationFilter('onLocatIds', 'putAwayLocation', 'selectLocation'),
    ];
  }

  protected requestPage(pageNo: number) {
    return this.api.getOnShellList({ pageNo, pageSize: this.pageSize, jsonParam: this.query });
  }
}
