/*
 * Presents the single parameter `usescore` as a form with one switch. Loading and saving go
 * through ParamValueStore, so its permission check applies here too. The form is marked unchanged
 * after each successful load and save.
 */
import { injectable } from '@client/base/container/storeContainer';
import { makeObservable, override } from 'mobx';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { FormItemType, sameValue } from '@/components/form-edit/formItem';
import { ScoreApi } from '@/core/api/ScoreApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { ParamValueStore } from './ParamValueStore';
import { paramName } from './paramTree';

const USE_SCORE = 'usescore';

@injectable()
export class CustomerScoreSettingStore extends FormEditStore {
  constructor(
    private readonly param: ParamValueStore,
    private readonly scoreApi: ScoreApi,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    super();
    makeObservable(this);
  }

  /** The saved value, not the position of the switch. */
  get usesScore(): boolean {
    // Before loading the list is empty, so the answer is false.
    return this.param.paramsValues.some(({ sid, checked }) => checked && sid === '1');
  }

  /**
   * The order matters: `setup` builds the row from the loaded value, and only then can that row
   * become the unchanged state.
   */
  readonly load = async (): Promise<void> => {
    await this.param.loadDefaultValue(USE_SCORE);
    this.setup();
    this.markUnchanged();
  };

  @override setup() {
    super.setup();
    this.addItems([
      {
        key: USE_SCORE,
        type: FormItemType.switch,
        title: paramName(USE_SCORE),
        groupName: '1',
        ...sameValue(this.usesScore ? '1' : '0'),
      },
    ]);
  }

  @override async save() {
    // If this rejects, the form is not marked unchanged and the edit still counts as unsaved.
    await this.param.changeParamValue({ sid: String(this.rowsMap.get(USE_SCORE)?.paramValue) });
    this.markUnchanged();
  }

  async clearScore(): Promise<void> {
    await this.scoreApi.clearScore();
    // Not awaited: the points are already cleared on the server, so a failed sync is only logged
    // and does not make the clear fail.
    this.dbSyncSvc.syncDataWithTypes(['sc_dwxx']).catch((error) => kwlog(`sync after clearScore: ${error}`));
  }
}
