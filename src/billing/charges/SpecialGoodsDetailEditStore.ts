/*
 * Holds the form for one kind of charge, either new or existing. `open` sets the model, `setup`
 * builds the three form items from it, and `save` merges the input into a full record and sends
 * it. `fetchRecord` keeps the server's copy in `stored`, which `save` needs to tell whether the
 * sign was switched.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { POINTS_DISCOUNT, type SpecialGoods } from '@client/contract/specialGoods';
import { makeObservable, override } from 'mobx';
import { FormEditStore } from '@/components/form-edit/FormEditStore';
import { FormItemType, sameValue } from '@/components/form-edit/formItem';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { CHARGE_KIND_TYPE } from './chargeParams';
import { loadChargeKind } from './loadChargeKind';

/**
 * Anything but the text "1", a missing kind included, counts as "0". Both sides of the comparison
 * in `save` go through here, so an absent value and "0" are no difference.
 */
const subtracts = (kind: Partial<SpecialGoods> | null | undefined) => (kind?.negative === '1' ? '1' : '0');

/** One kind of other charge. */
@injectable()
export class SpecialGoodsDetailEditStore extends FormEditStore<SpecialGoods> {
  /**
   * Absent until `fetchRecord` has run.
   */
  private stored?: SpecialGoods;

  constructor(private readonly api: SaleFlowApi) {
    super();
    makeObservable(this);
  }

  /** Edits a kind, or adds one. */
  open(kind?: SpecialGoods): void {
    // `fetchRecord` loads by this id; it is empty for a new kind.
    this.id = kind?.id ?? '';
    this.setModel(kind ?? null);
    this.markUnchanged();
  }

  protected override async fetchRecord(): Promise<SpecialGoods> {
    this.stored = await loadChargeKind(this.api, this.id);
    return this.stored;
  }

  /**
   * A new kind has no model, so its texts start empty and its switch at "0". Of the points
   * discount, the name stays editable.
   */
  @override setup() {
    super.setup();
    const { name = '', code = '' } = this.model ?? {};
    // The points discount is recognised by its code, and always subtracts.
    const disabled = code === POINTS_DISCOUNT;
    const input = { type: FormItemType.input, groupName: 'kind' };
    this.addItems([
      {
        ...input,
        key: 'name',
        title: i18n.t('name'),
        placeholder: i18n.t('inputOne', { name: i18n.t('name') }),
        isRequired: true,
        ...sameValue(name),
      },
      {
        ...input,
        key: 'code',
        title: i18n.t('code'),
        placeholder: i18n.t('inputOne', { name: i18n.t('code') }),
        disabled,
        ...sameValue(code),
      },
      {
        ...input,
        key: 'negative',
        type: FormItemType.switch,
        title: i18n.t('chargeSubtracts'),
        disabled,
        ...sameValue(subtracts(this.model)),
      },
    ]);
  }

  @override async save() {
    // Checked first, so a name of mere blanks fails before anything is saved.
    const typed = this.rowsMap.get('name')?.paramValue;
    if (!String(typed ?? '').trim()) throw new Error(i18n.t('_goods.nameCanNotBeEmpty'));
    const fields = await this.mergedFields();
    const { name = '', code = '', negative, delflag = 0 } = fields;
    // Has to follow the merge, during which `stored` may be filled. If `stored` has "1" and the
    // form still has "1", its `negativeVal` is sent back; if the form now has "0", that "0" is
    // sent. A new kind has no `negativeVal`, so the form's value is used.
    const isSwitched = subtracts(fields) !== subtracts(this.stored);
    // The form has no item for `delflag`, so editing a kind that is switched off leaves it off.
    // Where the field is missing, 0 is sent, which means in use.
    return this.api.saveSpecialGoods({
      jsonparam: {
        ...(this.model ? { action: 'edit', pk: this.model.id } : { action: 'add' }),
        typeid: CHARGE_KIND_TYPE,
        name: name.trim(),
        code: code.trim(),
        // The service has its own form of this value, which an unchanged one keeps.
        negative: (!isSwitched && this.stored?.negativeVal) || negative,
        flag: Number(delflag),
      },
    });
  }
}
