import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { punctuate } from '@client/base/i18n/punctuate';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { isRefusal } from '@client/base/request/KWError';
import { isIdSet } from '@client/base/util/isIdSet';
import { CHANGED_MEANWHILE } from '@client/contract/bills';
import type { LocationGoods, OutdatedCount, TInventoryFlag } from '@client/contract/locations';
import type { Id } from '@client/contract/session';
import { action, makeObservable, observable, override, runInAction } from 'mobx';
import type { BillLine } from '@/billing/lines/billLine';
import { unitFactor } from '@/billing/money/lineAmount';
import { InvLocatApi } from '@/core/api/InvLocatApi';
import { LocatCheckBillApi } from '@/core/api/LocatCheckBillApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { ScanDataSvc } from '@/core/scan/ScanDataSvc';
import { UserStore } from '@/core/session/UserStore';
import type { LocationDraft } from './LocationDraft';
import { ALL_GOODS, LocationGoodsStore } from './LocationGoodsStore';
import { getShelfNum, getToPickNum, type LocationRow, type NamedLocation } from './locationRow';

/** Counts what one location of the warehouse holds. */
@injectable()
export class IStockInventoryFormStore extends LocationGoodsStore {
  @observable.ref inventoryLocat?: NamedLocation;
  @observable remark = '';
  /** The state of the saved count that is shown. */
  @observable flag?: TInventoryFlag;

  constructor(
    bizParams: BizParamsStore,
    userStore: UserStore,
    scanDataSvc: ScanDataSvc,
    invLocatApi: InvLocatApi,
    private readonly locatCheckBillApi: LocatCheckBillApi,
  ) {
    super({ jobType: 'CHECK', takesUnknown: true }, bizParams, userStore, scanDataSvc, invLocatApi);
    makeObservable(this);
  }

  override get goodsLocationId() {
    return this.inventoryLocat?.id;
  }

  override get showsBooks() {
    return true;
  }

  /** The draft keeps counted goods, and the remark with them. */
  override get hasChanges() {
    return !this.isReadOnly && !this.shoppingCarList.length && this.remark !== '';
  }

  protected override get goodsFilter() {
    return { hasInvStock: 1 };
  }

  /** Another location drops what was counted. */
  @action setInventoryLocat([location]: readonly NamedLocation[]): void {
    this.inventoryLocat = location;
    this.clearGoods();
  }

  @action setRemark(text: string): void {
    this.remark = text;
    this.autoSave();
  }

  // The draft: there is one for each warehouse, whoever counts.

  protected override get draftKey() {
    return `STOCK&INVENTORY&DRAFT&${this.invId ?? 'unknown'}`;
  }

  protected override get isWorthKeeping() {
    return this.shoppingCarList.length > 0;
  }

  protected override toDraft(): LocationDraft {
    const { inventoryLocat, remark, userStore } = this;
    return { ...super.toDraft(), inventoryLocat, remark, epid: String(userStore.epid) };
  }

  override async loadDraft() {
    const draft = await super.loadDraft();
    return draft?.epid === String(this.userStore.epid) ? draft : undefined;
  }

  @override restore(draft: LocationDraft): void {
    super.restore(draft);
    this.inventoryLocat = draft.inventoryLocat;
    this.remark = draft.remark ?? '';
  }

  /** A count that is left is offered again. */
  override dropDraft() {}

  protected override change(row: LocationRow, changes: Partial<LocationRow>): LocationRow {
    // Goods may leave while their pieces are counted one by one, so the figures of the first piece stay. The books of
    // goods without `matId` are not known yet.
    const isFirst = row.__bookedNum === undefined && row.matId;
    return super.change(row, {
      __isOutdated: undefined,
      ...(isFirst && { __bookedNum: getShelfNum(row), __correctedNum: row.correctedNum }),
      ...changes,
    });
  }

  /** A scan counts one piece, whatever was counted before. */
  protected override announce(goods: LocationGoods): void {
    super.announce(goods, 1);
  }

  /** Counts goods that were picked from the goods list. */
  @action addOtherLocGoods(lines: readonly BillLine[]): void {
    for (const line of lines) {
      const goods = {
        styleid: line.mat_propdres_styleid,
        colorid: line.mat_propdres_colorid,
        sizeid: line.mat_propdres_sizeid,
      };
      const num = decimalMath.times(line.num, unitFactor(line));
      const row = this.rowOfSku(goods) ?? {
        ...goods,
        styleName: line.mat_propdres_style_name ?? '',
        styleCode: line.show_mat_propdres_styleid || '-',
        color: line.show_mat_propdres_colorid ?? '',
        size: line.show_mat_propdres_sizeid ?? '',
        fileid: line.mat_propdres_style_fileid,
        invNum: 0,
        __realInvNum: 0,
      };
      this.change(row, { __opNum: decimalMath.plus(row.__opNum, num), __isChecked: true });
    }
  }

  /**
   * The goods of which fewer were counted than the books have: those for which nobody has entered a quantity, and those
   * of which a picker may have some. `checkAll` includes goods that are not checked.
   */
  async loadMissing(checkAll: boolean): Promise<Record<'uncounted' | 'withPickers', LocationGoods[]>> {
    const goods = await this.fetchGoods({}, ALL_GOODS);
    const missing = goods.filter((one) => {
      const row = this.rowOfSku(one);
      if (!row?.__isChecked && !checkAll) return false;
      const counted = row?.__isChecked ? numberOf(row.__opNum) : 0;
      return counted < (row?.__bookedNum ?? getShelfNum(one));
    });
    return {
      uncounted: missing.filter((one) => {
        const row = this.rowOfSku(one);
        return !row?.__isChecked || row.__opNum === undefined;
      }),
      withPickers: missing.filter((one) => getToPickNum(one) > 0),
    };
  }

  /** `checkAll`: goods of the location that are not listed were counted as 0. */
  async createInvLocatMoveBill(checkAll: boolean) {
    if (this.checkedRows.some(({ matId }) => !isIdSet(matId))) await this.loadChosen();
    const unknown = this.checkedRows.filter(
      ({ matId, styleid, colorid, sizeid }) => !isIdSet(matId) && !(isIdSet(styleid) && colorid && sizeid),
    );
    if (unknown.length) throw new Error(describeUnknown(unknown));
    const details = this.checkedRows.map(({ matId, styleid, colorid, sizeid, ...row }) => ({
      matId,
      invNum: row.__bookedNum ?? getShelfNum(row),
      correctedNum: row.__correctedNum ?? row.correctedNum,
      num: numberOf(row.__opNum),
      styleId: styleid,
      colorId: colorid,
      sizeId: sizeid,
    }));
    const fields = {
      invId: this.invId,
      remark: this.remark,
      checkAll: checkAll ? (1 as const) : (0 as const),
      stockVersion: checkAll ? this.stockVersion : undefined,
      locatId: this.inventoryLocat?.id ?? '',
      details,
    };
    try {
      return await this.submit(fields, (jsonParam) =>
        this.locatCheckBillApi.createInvLocatCheckBill({ jsonParam }),
      );
    } catch (error) {
      if (isRefusal(error) && error.msgId === CHANGED_MEANWHILE) {
        this.showOutdated(error.extErrorInfo as Partial<OutdatedCount>);
      }
      throw error;
    }
  }

  /** Lists the goods to count again first. What the user has entered stays, and is now compared with the new figures. */
  @action private showOutdated({ outdated = [], stockVersion }: Partial<OutdatedCount>) {
    this.stockVersion = stockVersion;
    const keys = outdated.map((goods) => this.refresh(goods));
    for (const goods of outdated) {
      const row = { ...this.rowOfSku(goods)!, __bookedNum: undefined };
      this.change(row, { __isOutdated: true });
    }
    this.chooseFirst(keys);
    this.setViewSelect(true);
  }

  @action clearData(): void {
    this.inventoryLocat = undefined;
    this.remark = '';
    this.clearGoods();
  }

  /** Shows a saved count. */
  async locatMoveBillfullDetail(id: Id): Promise<void> {
    const { data } = await this.locatCheckBillApi.locatCheckBillfullDetail({ id });
    if (!data) return;
    runInAction(() => {
      this.inventoryLocat = { id: '', name: data.LocatName };
      this.remark = data.remark;
      this.flag = data.flag;
      this.showSaved(data.details.map(({ num, ...goods }) => ({ ...goods, __opNum: num })));
    });
  }
}

function describeUnknown(rows: readonly LocationRow[]): string {
  const lines = rows.map(({ styleName, styleCode, color, size, __opNum }, index) => {
    const name = joinTexts([`${index + 1}.`, styleName || styleCode, color, size]);
    return punctuate`${name}\n ${i18n.t('quantity')}：${__opNum ?? 0}`;
  });
  return [...lines, i18n.t('goodsNotFoundAddAgain')].join('\n\n');
}
