import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { numberUtil } from '@client/base/math/numberUtil';
import { hasUnclearComma } from '@client/base/math/typedNumber';
import { action, makeObservable, observable } from 'mobx';
import { BillType } from '../BillType';
import { type BillLine } from '../lines/billLine';
import { DISCOUNT_DIGITS } from '../money/discountText';
import { isLostByRounding, round } from '../money/rounding';
import type { EditorRules } from './editorRules';
import {
  type FieldKey,
  findField,
  GROUP_DIGITS,
  isQuantity,
  type LineEditorOptions,
  type LineField,
  type LineFields,
} from './lineFields';
import { takesReturns, withReturnSign } from './typedReturns';

type Values = Partial<Record<FieldKey, string | number>>;

/** A number, the beginning of one ("", "-", "12."), or one with an unclear comma, which `result` refuses. */
export const inputVerify = (text: string): boolean =>
  /^-?\d{0,10}(\.\d{0,6})?$/.test(text) || hasUnclearComma(text);

/** The fields of one bill line while it is edited, on the page or in the sheet. The line itself never changes. */
export class LineEditor {
  @observable.ref fields: LineFields;
  /** Quantities typed without a sign are returned ones. The minus and plus buttons can change that. */
  private isReturn: boolean;
  /** The quantity was last entered in packs. */
  private countsPacks = false;

  constructor(
    private readonly options: LineEditorOptions,
    private readonly rules: EditorRules,
  ) {
    this.fields = rules.fields;
    this.isReturn = takesReturns(options.sku, rules);
    makeObservable(this);
  }

  field(key: FieldKey): LineField | undefined {
    return findField(this.fields, key);
  }

  /** Whether closing the editor would lose input. */
  get hasChanges(): boolean {
    return this.fields.some(({ key }) => this.isChanged(key));
  }

  /** Takes a typed text. Its field keeps it as typed, except for the sign of a returned quantity. */
  handleItemDidChanged(key: FieldKey, typed: string) {
    this.change(key, isQuantity(key) && this.isReturn ? withReturnSign(typed) : typed);
  }

  /** The minus and plus buttons of a quantity. */
  symbolClick(step: number, key: FieldKey) {
    this.change(key, decimalMath.toText(decimalMath.plus(this.number(key), step)));
    if (this.number(key)) this.isReturn = this.number(key) < 0;
  }

  /** The fields that depend on the changed one follow. */
  @action private change(key: FieldKey, text: string) {
    const before = this.field(key);
    if (!before || (key !== 'rem' && !inputVerify(text))) return;
    const refusal = isQuantity(key) && this.signRefusal(numberOf(text));
    if (refusal) return toast.show(refusal);

    const isCapped = key === 'discount' && numberOf(text) > 1 && !this.options.discoThanOneOpen;
    this.set({ [key]: isCapped ? '1' : text });
    if (isQuantity(key)) this.countsPacks = key === 'groupnum';
    if (key === 'rem') return;
    if (key === 'total') return this.set(this.fromTotal());
    if (text !== before.value) this.set(this.otherQuantity(key));
    this.set(this.amounts());
  }

  /** A copy of the line with the edited values, or nothing after a toast for the first field that is refused. */
  result(): BillLine | undefined {
    const fields = this.fields.filter(
      ({ key, editable }) => editable || key === 'total' || key === 'realprice',
    );
    const isDeleted = this.options.zeroDeletes && Number(this.field('num')?.value) === 0;
    const refusal = !isDeleted && fields.map((field) => this.refusalOf(field)).find(Boolean);
    if (refusal) {
      toast.show(refusal);
      return undefined;
    }

    const line = { ...this.options.sku };
    for (const field of fields) {
      const { key, value, editable } = field;
      const hasValue = value !== '' || editable || this.rules.writesEmpty;
      kwlog(`item.paramValue = ${JSON.stringify(field)}`);
      kwlog(`hasParamValue = ${hasValue}`);
      if (key === 'rem') line.rem = value;
      else if (hasValue) line[key] = this.resultOf(key);
    }
    return line;
  }

  /** The number that is handed back. What was not changed keeps the decimals that it was stored with. */
  private resultOf(key: FieldKey): number {
    const number = this.number(key);
    return this.isChanged(key) ? round(number, this.field(key)?.decimalPlace ?? 0) : number;
  }

  private isChanged(key: FieldKey): boolean {
    return findField(this.rules.fields, key)?.value !== this.field(key)?.value;
  }

  private number(key: FieldKey): number {
    return numberOf(this.field(key)?.value);
  }

  private set(values: Values) {
    this.fields = this.fields.map((field) => {
      const value = values[field.key];
      return value === undefined ? field : { ...field, value: String(value) };
    });
  }

  /** The quantity for a new pack count, or the pack count for a new quantity. */
  private otherQuantity(changed: FieldKey): Values {
    const perGroup = numberOf(this.options.sku.numberOfGroup);
    if (changed === 'groupnum') {
      const packs = round(this.number('groupnum'), GROUP_DIGITS);
      return { num: round(decimalMath.times(perGroup, packs), GROUP_DIGITS) };
    }
    if (changed !== 'num' || !this.rules.derivesGroups) return {};
    return { groupnum: perGroup > 0 ? Math.trunc(decimalMath.divide(this.resultOf('num'), perGroup)) : 0 };
  }

  private amounts(): Values {
    const { realPriceOf, totalOf } = this.rules;
    // The rounding of discounted prices applies to the result alone, as on the bill.
    const price = this.resultOf('price');
    const discount = this.resultOf('discount');
    // A saved price may have been rounded by other settings. Only another price or discount replaces it.
    const isPriced = this.isChanged('price') || this.isChanged('discount');
    const realprice = (!isPriced && numberOf(this.options.sku.realprice)) || realPriceOf({ price, discount });
    return { realprice, total: totalOf({ price, discount, realprice, num: this.resultOf('num') }) };
  }

  /** The discount that gives the typed total. Without a price or a quantity there is none. */
  private fromTotal(): Values {
    const { factor, derivedPriceOf, derivesZeroDiscount } = this.rules;
    const price = this.number('price');
    const undiscounted = decimalMath.times(price, this.number('num'), factor);
    if (!undiscounted) return {};
    const discount = round(decimalMath.divide(this.number('total'), undiscounted), DISCOUNT_DIGITS);
    if (!discount) return derivesZeroDiscount ? { discount, realprice: 0 } : {};
    return { discount, realprice: derivedPriceOf({ price, discount }) || undefined };
  }

  private signRefusal(quantity: number): string | undefined {
    if (quantity > 0 && this.rules.isOnlyReturnGoods) return i18n.t('billForReturnsOnly');
    return quantity < 0 && this.rules.noBeNegative ? i18n.t('quantityBelowZero') : undefined;
  }

  private refusalOf({ key, value, hidden, decimalPlace = 0 }: LineField): string | undefined {
    if (key === 'rem') return undefined;
    // A lone "-" or ".". An empty text counts as 0, but a stock count takes only a typed 0.
    const isUncounted = key === 'num' && this.options.billType === BillType.check;
    if ((value !== '' || isUncounted) && !numberUtil.isNumber(value))
      return key === 'discount' ? i18n.t('enterValidLineDiscount') : i18n.t('enterNumber');
    const number = round(value, decimalPlace);
    const { billType, isKept, zeroDeletes } = this.options;
    if (key === 'num' && number === 0 && billType !== BillType.check && !zeroDeletes)
      return i18n.t(isKept ? 'quantityNotZero' : 'quantityZero');
    if (key === 'price' && number <= 0 && !this.rules.allowsNoPrice) return i18n.t('enterPriceAboveZero');
    if (key === 'discount' && number <= 0) return i18n.t('discountMustBeAboveZero');
    if ((key === 'price' || key === 'num') && isLostByRounding(value, decimalPlace))
      return i18n.t('wouldCountAsZero');
    if (key !== 'groupnum' || hidden || !this.countsPacks) return undefined;
    if (!Number.isInteger(number)) return i18n.t('enterWholePacks');
    return (this.isReturn ? -number : number) < 1 ? i18n.t('enterAtLeastOnePack') : undefined;
  }
}
