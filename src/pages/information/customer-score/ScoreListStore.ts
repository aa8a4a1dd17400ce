/*
 * Combines two requests: the rows, whose source a subclass names in `fetchRows`, and the
 * customer's current points. Both send `dwid`, so it must be set before the first load.
 */
import type { ListResult } from '@client/contract/operation';
import type { ScoreRow } from '@client/contract/scores';
import { makeObservable, observable, runInAction } from 'mobx';
import { type ListQuestion, PageTableBaseStore } from '@/components/page-tableview/PageTableBaseStore';
import type { ScoreApi } from '@/core/api/ScoreApi';

/** A list of one customer's point changes. Each first page also loads the current points. */
export abstract class ScoreListStore extends PageTableBaseStore<ScoreRow> {
  dwid = '';
  /**
   * Undefined means not loaded yet, which views show as blank rather than as 0.
   */
  @observable score?: string;

  constructor(readonly api: ScoreApi) {
    super();
    makeObservable(this);
    this.fastAddBtnHidden = true;
    this.updateSearchConfig({ hidden: true });
  }

  protected abstract readonly fetchRows: (
    params: Parameters<ScoreApi['fetchDetails']>[0],
  ) => Promise<ListResult<ScoreRow>>;

  setUpFilterSearchData(): void {
    this.setFilterRows([]);
  }

  protected async requestPage({ filter }: ListQuestion) {
    // Both requests run side by side, and if either fails, the load fails. On later pages the
    // second entry is simply `false`, which Promise.all passes through.
    const [page] = await Promise.all([
      this.fetchRows({ ...this.getCommonParam(), ...filter, dwid: this.dwid }),
      this.pageNo === 1 && this.loadScore(),
    ]);
    return page;
  }

  private async loadScore(): Promise<void> {
    const { score = '0' } = await this.api.fetchDwxxScore({ dwid: this.dwid });
    // Code after an `await` is outside any MobX action, so the change needs its own.
    runInAction(() => {
      this.score = score;
    });
  }

  getItemFormModel(originData: ScoreRow) {
    return { key: originData.id, originData };
  }
}
