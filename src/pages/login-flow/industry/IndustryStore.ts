/*
 * Loads the industries, keeps track of the checked one and saves it as a parameter. Loading takes
 * two requests, as the first gives the id that the second needs. Loading and saving both note
 * failures in `hasFailed` and let the error reach the caller.
 */
import { injectable } from '@client/base/container/storeContainer';
import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { PositionApi } from '@/core/api/PositionApi';
import { UserStore } from '@/core/session/UserStore';

export interface IndustryItem {
  /** The industry's value. */
  paramChooseItem: string;
  checked: boolean;
}

const INDUSTRY = 'sc_industry';

/** The account set's industry, chosen from the service's list. */
@injectable()
export class IndustryStore {
  /**
   * Observed by reference, so only a new array notifies the page; changing an item in place would
   * not.
   */
  @observable.ref industryList: IndustryItem[] = [];
  /** There was nothing to choose from, or the choice was not saved. The user may then go on without one. */
  @observable hasFailed = false;
  private readonly names = new Map<string, string>();

  constructor(
    private readonly positionApi: PositionApi,
    readonly userStore: UserStore,
  ) {
    makeObservable(this);
  }

  @computed get checkedIndusItem(): IndustryItem | undefined {
    return this.industryList.find(({ checked }) => checked);
  }

  async loadScIndustryData(): Promise<void> {
    try {
      const { id } = await this.positionApi.fecthCurrentValue({ code: INDUSTRY });
      const { dataList = [] } = await this.positionApi.fecthParamValueList({ id });
      // The names are not observable, so they must be in place before the new list causes a
      // redraw.
      for (const { sid, name } of dataList) this.names.set(String(sid), name);
      runInAction(() => {
        this.industryList = dataList.map(({ sid }) => ({ paramChooseItem: String(sid), checked: false }));
      });
    } finally {
      // Runs after errors too. An empty answer counts as a failure, but a failed reload that
      // leaves earlier items does not.
      this.noteFailure(!this.industryList.length);
    }
  }

  getIndustryName(paramChooseItem: string): string {
    return this.names.get(paramChooseItem) ?? '';
  }

  /**
   * Pressing b of a, b, c gives false, true, false; pressing it again leaves it checked.
   */
  @action chgCheckedStatus({ paramChooseItem }: IndustryItem) {
    this.industryList = this.industryList.map((item) => ({
      ...item,
      checked: item.paramChooseItem === paramChooseItem,
    }));
  }

  async chgIndustry(): Promise<void> {
    try {
      await this.positionApi.saveParamValue({
        code: INDUSTRY,
        val: this.checkedIndusItem?.paramChooseItem ?? '',
      });
    } catch (error) {
      this.noteFailure(true);
      throw error;
    }
  }

  @action private noteFailure(hasFailed: boolean) {
    this.hasFailed = hasFailed;
  }
}
