import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { mergeFields, OwnChanges } from '@client/base/util/ownChanges';
import { sameId } from '@client/base/util/sameId';
import { PriceId } from '@client/contract/goods';
import { DictType } from '@client/contract/goodsBaseData';
import type { Id, PriceType } from '@client/contract/session';
import { action, makeObservable, observable, runInAction } from 'mobx';
import { BizParamApi } from '@/core/api/BizParamApi';
import { GoodsApi } from '@/core/api/GoodsApi';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { splitPriceTypes } from '@/core/session/userData';
import { refreshAfterSave } from '../dictionaries/saveAndRefresh';
import {
  assertNumbers,
  type Basis,
  basesOf,
  getMantissaMaxLength,
  isValidMantissaInput,
  rateOf,
  SettingKind,
} from './ruleInput';

const { t } = i18n;

const DEFAULT_PARAM = 'default_stdprice';
const BLANK_RULE = { rate: '', additional: '' };
const RULE_FIELDS = ['rate', 'additional', 'mantissa', 'priceValueField'] as const;

/** A new price type has no `sid` until it is saved. */
export interface PriceTypeItem extends Omit<PriceType, 'sid'> {
  sid?: Id;
  isDefault?: boolean;
  /** Makes the price type the default one when it is saved. */
  needSetDefault?: boolean;
}

/** Unlike in the other dictionaries, "1" means enabled. */
export const isInUse = ({ delflag }: PriceTypeItem): boolean => String(delflag) === '1';

function requireName({ name }: PriceTypeItem): string {
  if (!name?.trim()) throw new Error(t('_goods.nameCanNotBeEmpty'));
  return name.trim();
}

/** The company's price types, shared by their list and edit pages. */
@injectable()
export class PriceTypeStore {
  static moduleName = 'priceType';

  @observable.ref priceList: readonly PriceTypeItem[] = [];
  @observable.ref priceExtraList: readonly PriceTypeItem[] = [];
  @observable.ref currentPriceTypeItem?: Readonly<PriceTypeItem>;
  /** The edited price type was the default one when its page opened. */
  @observable isDefault = false;
  @observable isEdit = false;
  /** The list offers to update the goods' prices. */
  @observable isSyncEditing = false;
  @observable currentDropSid = '';
  mantissaEdited = false;
  originPriceTypeItem?: Readonly<PriceTypeItem>;
  private changes?: OwnChanges<Readonly<PriceTypeItem>>;

  constructor(
    private readonly userStore: UserStore,
    private readonly goodsBaseDataApi: GoodsBaseDataApi,
    private readonly goodsApi: GoodsApi,
    private readonly bizParamApi: BizParamApi,
    private readonly bizParamsStore: BizParamsStore,
  ) {
    makeObservable(this);
  }

  async getPriceTypeListData(): Promise<void> {
    const { standard, extra } = splitPriceTypes(await this.userStore.loadPriceTypeItems());
    const marked = (row: PriceType) => {
      const isDefault = String(row.sid) === this.getDefaultPriceType();
      return { ...row, isDefault, needSetDefault: isDefault };
    };
    runInAction(() => {
      this.priceList = standard.map(marked);
      this.priceExtraList = extra.map(marked);
    });
  }

  getDefaultPriceType(): string {
    return this.bizParamsStore.value(DEFAULT_PARAM) ?? '';
  }

  @action changeSyncEdit(): void {
    this.isSyncEditing = !this.isSyncEditing;
  }

  /** Asks the server to apply the rule to the goods launched between the two dates. */
  async batchUpdateMatsPrice({ sid = '' }: PriceTypeItem, startDate: string, endDate: string): Promise<void> {
    await this.goodsApi.saveBatchAdjustPriceDiscount({
      jsonparam: { priceType: sid, marketdate1: startDate, marketdate2: endDate },
    });
  }

  // Editing

  /** Makes a copy of the row the current item. Without a row, starts a new extra price type. */
  @action select(row?: PriceTypeItem): void {
    this.currentPriceTypeItem = row
      ? this.editedOf(row)
      : { name: '', delflag: '1', ...BLANK_RULE, isDefault: false, needSetDefault: false };
    this.currentDropSid = row?.priceValueField || PriceId.purchase;
  }

  private editedOf(row: PriceTypeItem): PriceTypeItem {
    return { ...row, ...(this.isEmptyPriceType(row) && BLANK_RULE) };
  }

  @action startEdit({ isEdit, isDefault }: { isEdit: boolean; isDefault: boolean }): void {
    this.isEdit = isEdit;
    this.isDefault = isDefault;
    this.originPriceTypeItem = this.currentPriceTypeItem;
    this.changes = new OwnChanges(this.item, mergeFields());
    this.resetMantissaEdited();
  }

  get dropPriceList(): Basis[] {
    return basesOf(this.priceList, this.currentPriceTypeItem?.sid);
  }

  get areExtraPricesOn(): boolean {
    return this.bizParamsStore.isShowExtPrice();
  }

  /** A new price type has no `sid` yet, and bills cannot use an extra one while those are switched off. */
  get mayBecomeDefault(): boolean {
    return this.isEdit && (this.areExtraPricesOn || this.priceList.some(({ sid }) => sid === this.item.sid));
  }

  get mantissaMaxLength(): number | undefined {
    return getMantissaMaxLength(this.currentPriceTypeItem?.mantissa);
  }

  @action change(fields: Partial<PriceTypeItem>): void {
    if (this.currentPriceTypeItem) this.currentPriceTypeItem = { ...this.currentPriceTypeItem, ...fields };
  }

  @action onDropPriceSelect(index: number): void {
    const sid = this.dropPriceList[index]?.sid;
    if (sid === undefined) return;
    this.currentDropSid = sid;
    this.change({ priceValueField: sid });
  }

  /** False if a last digit is refused. The two switches toggle and ignore `value`. */
  onPriceSettingChange(value: string, kind: SettingKind): boolean {
    if (kind === SettingKind.mantissa) {
      if (!isValidMantissaInput(value)) return false;
      this.mantissaEdited = true;
    }
    const { item } = this;
    this.change(
      {
        [SettingKind.rate]: { rate: value },
        [SettingKind.additional]: { additional: value },
        [SettingKind.inUse]: { delflag: isInUse(item) ? '0' : '1' },
        [SettingKind.isDefault]: { needSetDefault: !item.needSetDefault },
        [SettingKind.mantissa]: { mantissa: value },
      }[kind],
    );
    return true;
  }

  resetMantissaEdited(): void {
    this.mantissaEdited = false;
  }

  /** Whether the rule has changed since the edit page opened. */
  isShowRule(): boolean {
    return RULE_FIELDS.some((field) => this.item[field] !== this.originPriceTypeItem?.[field]);
  }

  isEmptyPriceType(item?: Pick<PriceType, 'rate' | 'additional'> | null): boolean {
    const { rate, additional } = item ?? {};
    return (!rate && !additional) || (rate === '0' && additional === '0');
  }

  // Saving

  /** Saves the current item: as a dictionary entry, unless it is new or its rule has changed. */
  async save(): Promise<void> {
    const item = await this.mergedItem();
    if (item.needSetDefault && !isInUse(item)) throw new Error(t('_priceType.defaultInUse'));
    if (!this.isEdit || this.isShowRule()) await this.savePriceSetting(item);
    else {
      const parenttypeid = isInUse(item) ? 1 : 0;
      await this.editPriceType({ ...item, parenttypeid, isDefault: item.needSetDefault });
    }
  }

  /** What the user has changed, put on the price type as others have saved it meanwhile. */
  private async mergedItem(): Promise<Readonly<PriceTypeItem>> {
    const { item, changes, originPriceTypeItem } = this;
    if (!this.isEdit || !changes) return item;
    const stored = (await this.userStore.loadPriceTypeItems()).find(({ id }) => sameId(id, item.id));
    return stored ? changes.putOn({ ...originPriceTypeItem, ...this.editedOf(stored) }, item) : item;
  }

  /** Saves the name and the in-use flag `parenttypeid`. Resolves to the `sid` if it became the default. */
  async editPriceType(item = this.item): Promise<Id | undefined> {
    const name = requireName(item);
    if (item.accode && !numberUtil.isNumber(item.accode)) throw new Error(t('enterNumberForPriceType'));
    const { sid = item.sid } = await this.goodsBaseDataApi.saveDictFull({
      jsonparam: {
        name,
        action: 'edit',
        rgbcode: numberUtil.toFixed(Number(item.accode ?? ''), 2),
        parenttypeid: numberOf(item.parenttypeid) ? 1 : 0,
        id: item.id,
        typeid: DictType.priceType,
      },
    });
    const becameDefault = !this.isDefault && item.isDefault;
    if (becameDefault) await this.saveDefault(sid);
    const updated = (row: PriceTypeItem) => {
      if (sameId(row.sid, sid)) return { ...item };
      return item.isDefault ? { ...row, isDefault: false, needSetDefault: false } : row;
    };
    runInAction(() => {
      this.priceList = this.priceList.map(updated);
      this.priceExtraList = this.priceExtraList.map(updated);
    });
    await refreshAfterSave(async () => {
      await this.userStore.loadPriceTypeItems();
      await this.userStore.loadBasicParamData();
    });
    return becameDefault ? sid : undefined;
  }

  /** Saves the default first, then the name, the in-use flag and the rule. Resolves to the record sent. */
  async savePriceSetting(item = this.item) {
    const name = requireName(item);
    const mantissa = String(item.mantissa ?? '');
    if (this.mantissaEdited && !isValidMantissaInput(mantissa)) throw new Error(t('mantissaOnlyOneDigit'));
    assertNumbers(item.rate, item.additional);
    const record = {
      parenttypeid: item.delflag ?? '0',
      name,
      ...(this.isEdit && { id: item.id }),
      priceValueField: item.priceValueField || PriceId.purchase,
      rate: rateOf(item.rate, item.additional),
      additional: item.additional || 0,
      mantissa,
    };
    // Another price type may have become the default since this one was opened as such.
    if (item.needSetDefault && !this.isDefault) await this.saveDefault(item.sid);
    if (this.isEdit) await this.bizParamApi.savePriceTypeData({ typeList: [record] });
    else await this.goodsBaseDataApi.batchSaveExtPrices({ typeList: [record] });
    await refreshAfterSave(() => this.userStore.loadBasicParamData());
    return record;
  }

  /** Whether leaving the page would lose input. */
  get hasChanges(): boolean {
    return this.changes?.isChanged(this.item) ?? false;
  }

  private get item(): Readonly<PriceTypeItem> {
    return this.currentPriceTypeItem ?? { name: '' };
  }

  private async saveDefault(sid: Id | undefined): Promise<void> {
    if (sid === undefined) return;
    const val = String(sid);
    await this.bizParamApi.editSystemParams({ code: DEFAULT_PARAM, val });
    this.bizParamsStore.syncSystemParamMap(DEFAULT_PARAM, { val, name: DEFAULT_PARAM });
  }
}
