import { injectable } from '@client/base/container/storeContainer';
import { SlideFilterStore } from '@/components/list-filter/SlideFilterStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { customPropRow } from './customPropRow';

/** The filter for picking a bill's goods. */
@injectable()
export class SelectMatFilterStore extends SlideFilterStore {
  /** Codes of the account's own goods properties that the user filters by. */
  filterCustomProps: string[] = [];

  constructor(bizParamsStore: BizParamsStore, userStore: UserStore) {
    super(bizParamsStore, userStore, undefined);
  }

  setUpFilterSearchData(): void {
    const props = this.userStore.goodsCustomProps;
    this.setFilterRows(
      this.filterCustomProps
        .flatMap((code) => props.find((prop) => prop.code === code) ?? [])
        .map(customPropRow),
    );
  }
}
