import { injectable } from '@client/base/container/storeContainer';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { computed, makeObservable, observable } from 'mobx';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { GroupSection } from '@/pages/home/function-groups/GroupTable';
import { financeTable, inventoryTable, summaryTable } from '@/pages/home/function-groups/groupTables';
import { offeredSections } from '@/pages/home/function-groups/offeredSections';
import { inTwoColumns } from './inTwoColumns';

const sectionsOf = ({ pages }: typeof summaryTable) => pages.flatMap(({ sections }) => sections);

/** The reports that the user may open. */
@injectable()
export class StatementStore {
  @observable.ref sectionList: readonly GroupSection<TextKey>[];

  constructor(private readonly params: BizParamsStore) {
    // The other sections of the stock board are bills and counts.
    this.sectionList = [...sectionsOf(summaryTable), ...sectionsOf(inventoryTable).slice(0, 1)];
    makeObservable(this);
  }

  @computed get filterList(): GroupSection[] {
    return offeredSections(this.sectionList, this.params);
  }

  /** The sections as a pad shows them. */
  @computed get padList() {
    return inTwoColumns(this.filterList);
  }
}

/** The accounts with customers and providers that the user may open. */
@injectable()
export class CreditStore extends StatementStore {
  constructor(params: BizParamsStore) {
    super(params);
    this.sectionList = sectionsOf(financeTable);
  }
}
