import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, override, runInAction } from 'mobx';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import { refuseScan } from '../picking-goods/refuseScan';
import type { LocationDraft } from './LocationDraft';
import { hasQuantity, LocationGoodsStore } from './LocationGoodsStore';
import type { LocationRow, NamedLocation } from './locationRow';

/** Moves goods from one location of the warehouse to another. */
@injectable()
export class StockTransferFormStore extends LocationGoodsStore {
  @observable.ref offLocat?: NamedLocation;
  @observable.ref onLocat?: NamedLocation;

  constructor(
    bizParams: BizParamsStore,
    userStore: UserStore,
    scanDataSvc: ScanDataSvc,
    invLocatApi: InvLocatApi,
  ) {
    // A scan may exceed what is free, since the goods are in the user's hand. The service has the last word.
    super(
      { jobType: 'MOVE', typedExcess: 'notEnoughStockAtLocation', checkTakesAll: true },
      bizParams,
      userStore,
      scanDataSvc,
      invLocatApi,
    );
    makeObservable(this);
  }

  override get goodsLocationId() {
    return this.offLocat?.id;
  }

  protected override get goodsFilter() {
    return { needOtherLocatNum: 1, hasStock: 1 };
  }

  protected override mayCheckAll({ lockNum }: LocationRow) {
    return lockNum === 0;
  }

  /** Refuses the location that the goods go to. Another location drops all choices. */
  @action setOffLocat([location]: readonly NamedLocation[]): void {
    if (refuseSame(location, this.onLocat)) return;
    this.offLocat = location;
    this.clearGoods();
  }

  @action setOnLocat([location]: readonly NamedLocation[]): void {
    if (refuseSame(location, this.offLocat)) return;
    this.onLocat = location;
    this.showFields();
    this.autoSave();
  }

  protected override toDraft(): LocationDraft {
    const { offLocat, onLocat } = this;
    return { ...super.toDraft(), offLocat, onLocat };
  }

  @override restore(draft: LocationDraft): void {
    super.restore(draft);
    this.offLocat = draft.offLocat;
    this.onLocat = draft.onLocat;
  }

  @action clearData(): void {
    this.offLocat = undefined;
    this.onLocat = undefined;
    this.clearGoods();
  }

  createInvLocatMoveBill() {
    const details = this.checkedRows
      .filter(hasQuantity)
      .map(({ matId = '', invNum, __opNum = 0 }) => ({ matId, invNum, num: __opNum }));
    const fields = {
      invId: this.invId,
      offLocatId: this.offLocat?.id ?? '',
      onLocatId: this.onLocat?.id ?? '',
      details,
    };
    return this.submit(fields, (jsonParam) => this.invLocatApi.createInvLocatMoveBill({ jsonParam }));
  }

  /** Shows a saved move. */
  async locatMoveBillfullDetail(id: Id): Promise<void> {
    const { data } = await this.invLocatApi.locatMoveBillfullDetail({ id });
    if (!data) return;
    runInAction(() => {
      this.offLocat = { id: data.offLocatId, name: data.offLocatName };
      this.onLocat = { id: data.onLocatId, name: data.onLocatName };
      this.showSaved(data.details.map(({ num, ...goods }) => ({ ...goods, __opNum: num })));
    });
  }
}

function refuseSame(location?: NamedLocation, other?: NamedLocation): boolean {
  const isSame = Boolean(location && other && sameId(location.id, other.id));
  if (isSame) refuseScan(i18n.t('chooseDifferentLocations'));
  return isSame;
}
