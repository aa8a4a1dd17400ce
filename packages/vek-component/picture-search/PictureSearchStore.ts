import { i18n } from '@client/base/i18n/i18n';
import { LatestRequest } from '@client/base/request/LatestRequest';
import { send } from '@client/base/request/send';
import { type PictureQuery, pictureSearchOps, type SimilarGoods } from '@client/contract/pictureSearch';
import { toError } from '@client/platform/crash-report/toError';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { GlobalData } from '../provider/GlobalData';
import { buryingPoint } from '../tracking/buryingPoint';
import { uploadImage } from '../upload/uploadImage';

export class PictureSearchStore {
  /** The local file that is searched for; absent while the camera is shown. */
  @observable photo?: string;
  /** Absent while the search runs. */
  @observable.ref results?: readonly SimilarGoods[];
  @observable failure?: string;
  @observable isMultiSelect = false;
  /** In the order of choice. */
  @observable.ref chosen: readonly SimilarGoods[] = [];

  private readonly requests = new LatestRequest();

  constructor(private readonly scenario: PictureQuery['scenario']) {
    makeObservable(this);
  }

  async search(photo: string): Promise<void> {
    const isLatest = this.reset(photo);
    buryingPoint('uploadImageSearch');
    try {
      const fileId = await uploadImage(photo);
      const jsonParam = { fileId, scenario: this.scenario, invId: GlobalData.provider?.userInfo?.invId };
      const { data } = await send(pictureSearchOps.search, { jsonParam });
      runInAction(() => {
        if (isLatest()) this.results = data?.rows ?? [];
      });
    } catch (error) {
      runInAction(() => {
        if (isLatest()) this.failure = toError(error).message || i18n.t('loadFailedRetry');
      });
    }
  }

  retake(): void {
    this.reset(undefined);
  }

  @action toggleMultiSelect() {
    this.isMultiSelect = !this.isMultiSelect;
    this.chosen = [];
  }

  @action toggle(goods: SimilarGoods) {
    const others = this.chosen.filter((one) => one !== goods);
    this.chosen = others.length < this.chosen.length ? others : [...others, goods];
  }

  @action private reset(photo: string | undefined) {
    this.photo = photo;
    this.results = undefined;
    this.failure = undefined;
    this.chosen = [];
    return this.requests.start();
  }
}
