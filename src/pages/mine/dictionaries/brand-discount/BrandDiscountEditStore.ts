/*
 * Edits the price factors of one brand as a form. Loading fetches the rule and the price types,
 * `setup` turns both into rows, and saving reads the rows back, checks them, sends the merged
 * fields and syncs the local table. The key `discount` plus a `sid` ties a row to its field in the
 * record, so `setup` and `fieldsToSend` depend on the same naming.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import type { BrandDiscountRow } from '@client/contract/goodsBaseData';
import { makeObservable, override } from 'mobx';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { ChooseItemType, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { GoodsBaseDataApi } from '@/core/api/GoodsBaseDataApi';
import { DBSyncSvc } from '@/core/database/DBSyncSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';
import { refreshAfterSave } from '../saveAndRefresh';

const { t } = i18n;

/**
 * The `sid` that puts the purchase price among the price types; its row gets the key `discount0`.
 */
const PURCHASE_PRICE = 0;

/**
 * "0.85" and ".5" pass; "", "1.", "-1" and "1e3" fail the pattern. "0.00" matches it, so the
 * number is compared as well.
 */
const isFactor = (text: string) => /^\d*\.?\d+$/.test(text) && Number(text) > 0;

/** One brand's factors on the tag price: one for the purchase price and one per price type. */
@injectable()
export class BrandDiscountEditStore extends FormEditStore<Partial<BrandDiscountRow>> {
  constructor(
    private readonly api: GoodsBaseDataApi,
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
    private readonly dbSyncSvc: DBSyncSvc,
  ) {
    super();
    makeObservable(this);
  }

  protected override fetchRecord() {
    return this.api.fetchBrandDiscountDetail({ pk: this.id });
  }

  /** Loads the rule `id`, or starts a new one. */
  @override async loadGoodsForm() {
    // A new rule has no `id` and skips the fetch, but it still waits for the price types, because
    // `setup` makes a row for each of them.
    const [rule] = await Promise.all([
      this.id ? this.fetchRecord() : null,
      this.userStore.loadPriceTypeItems(),
    ]);
    await this.setModel(rule);
    this.markUnchanged();
  }

  @override setup() {
    super.setup();
    const { model } = this;
    const { priceTypeList, priceTypeExtraList } = this.userStore;
    const prices = [
      { sid: PURCHASE_PRICE, name: t('purchasePrice') },
      ...priceTypeList,
      ...priceTypeExtraList,
    ];
    this.addItems([
      {
        key: 'brandsid',
        type: FormItemType.choose,
        chooseType: ChooseItemType.brand,
        title: t('brand'),
        placeholder: t('selectOne', { name: t('brand') }),
        groupName: '1',
        isRequired: true,
        value: model?.brand ?? '',
        paramValue: model?.brandsid ?? '',
      },
      ...prices.map(({ sid, name }) => ({
        key: `discount${sid}`,
        title: name,
        groupName: '2',
        placeholder: '1',
        keyboardType: 'decimal-pad' as const,
        hidden: sid === PURCHASE_PRICE && !this.bizParamsStore.isSensitivePurprice(),
        ...sameValue(model?.[`discount${Number(sid)}`]),
      })),
    ]);
  }

  /**
   * Blank rows get a default by key: "0" for the brand, which `save` reads as not chosen, and "1"
   * for a factor, as its placeholder shows.
   */
  protected override fieldsToSend() {
    const fields: Partial<BrandDiscountRow> = {};
    for (const { key, paramValue } of this.rowsMap.values()) {
      fields[key as `discount${number}`] = String(paramValue).trim() || (key === 'brandsid' ? '0' : '1');
    }
    return fields;
  }

  /**
   * The checks run before any request and stop at the first bad row, whose title goes into the
   * message. A blank factor passes, having become "1" in `fieldsToSend`.
   */
  @override async save() {
    const { brandsid, ...factors } = this.fieldsToSend() as Record<string, string>;
    if (brandsid === '0') throw new Error(t('selectedHintPrefixSomeOne', { name: t('brand') }));
    for (const [key, factor] of Object.entries(factors)) {
      const title = this.rowsMap.get(key)?.title;
      if (!isFactor(factor)) throw new Error(punctuate`${title}：${t('discountMustBeAboveZero')}`);
    }
    const jsonparam = await this.mergedFields();
    // `pk` is sent only for an existing rule; spreading an empty `id` adds no field.
    await this.api.saveBrandDiscount({ ...(this.id && { pk: this.id }), jsonparam });
    await refreshAfterSave(() => this.dbSyncSvc.syncDataWithTypes(['sc_brand_discount']));
  }
}
