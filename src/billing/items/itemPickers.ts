import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { numberUtil } from '@client/base/math/numberUtil';
import { isNumberKeyboard } from '@client/base/math/useDecimalComma';
import { openEntityPicker } from '@/components/entity-picker/openEntityPicker';
import type { ShopSelectParams } from '@/components/entity-picker/PickerParams';
import type { PickerRow } from '@/components/entity-picker/pickerRow';
import type { Customer } from '@/core/database/entities/Customer';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { SensitiveStore } from '@/core/params/SensitiveStore';
import type { BillType } from '../BillType';
import type { BillPartner } from '../billRecord';
import type { SpecialGoodsParams } from '../charges/chargeParams';
import { isPurchaseKind } from '../goods/billKinds';
import type { BillLine } from '../lines/billLine';
import type { ChargeItem } from '../lines/chargeLines';
import { openFromForm } from '../screen/openFromForm';
import type { ItemRefusal } from './BillItems';
import { type BillFormItem, type BillItemFields, itemText, sameValue } from './billFormItem';

export interface ItemForm {
  updateFormItemPropsForKey(key: string, fields: BillItemFields): ItemRefusal | undefined;
  /** Only on a working copy: runs `step` if and when the edits are written to the bill. */
  afterCommit?(step: () => void): void;
}

export interface PaidForm {
  /** Takes a typed amount into a pay item, which may change another one. */
  enterPayment(key: string, fields: BillItemFields): ItemRefusal | undefined;
}

export interface ChargesForm {
  readonly billType: BillType;
  readonly customer?: BillPartner;
  readonly specialSKUs: BillLine[];
  setSpecialGoods(charges: readonly ChargeItem[]): void;
  handleTotalSumToPayway(): void;
}

/** What a press on a form item does. */
export type ItemPicker<Form = ItemForm> = (item: BillFormItem, form: Form) => void;

type OnPartner = (row: PickerRow<Customer>) => void;

/** For a picker's `completeHanlder`: takes the chosen row over into the item. */
export const intoItem =
  ({ key }: BillFormItem, form: ItemForm) =>
  ([row]: PickerRow[]) =>
    row && form.updateFormItemPropsForKey(key, { value: row.id ? row.title : '', paramValue: row.id });

/** The form takes the customer over, since prices, address and balance follow. The "None" row has no `originData`. */
export const pickCustomer = (onPick: OnPartner) => () =>
  openEntityPicker(openFromForm, 'CustomerSelect', {
    isFromBill: true,
    completeHanlder: ([row]) => row && onPick(row),
  });

export const pickProvider = (onPick: OnPartner) => () => {
  if (!container.resolve(SensitiveStore).is_styleproviderid)
    return toast.show(i18n.t('noPermissionToChoose'));
  openEntityPicker(openFromForm, 'ProviderSelect', { completeHanlder: ([row]) => row && onPick(row) });
};

export const pickStaff: ItemPicker = (item, form) =>
  openEntityPicker(openFromForm, 'StaffSelect', { completeHanlder: intoItem(item, form) });

const shopPicker =
  (params?: Pick<ShopSelectParams, 'isShowAllInv'>): ItemPicker =>
  (item, form) =>
    openEntityPicker(master_navigate, 'ShopSelect', { ...params, completeHanlder: intoItem(item, form) });

/** Offers the user's own shops. */
export const pickShop = shopPicker();

export const pickAnyShop = shopPicker({ isShowAllInv: true });

export const pickCharges = (
  _item: BillFormItem | undefined,
  form: ChargesForm,
  params?: Pick<SpecialGoodsParams, 'hiddenScoreDiscount' | 'lowersReceived'>,
) =>
  openFromForm('SpecialGoods', {
    specialSKUs: form.specialSKUs,
    ...(isPurchaseKind(form.billType) ? { hiddenScoreDiscount: true } : { customer: form.customer }),
    ...params,
    completeHanlder(charges) {
      form.setSpecialGoods(charges);
      form.handleTotalSumToPayway();
    },
  });

/** Asks for an item's value in a dialog. `afterInput` runs once the item has taken it. */
export function handleInputForItem(item: BillFormItem, form: ItemForm, afterInput?: () => void) {
  const isNumeric = isNumberKeyboard(item.keyboardType);
  alertHelper.alertInput({
    title: item.title,
    defaultValue: String(item.paramValue),
    placeholder: item.placeholder,
    keyboardType: item.keyboardType,
    confirmHandler(typed) {
      const text = typed.trim();
      const isNoNumber = isNumeric && text !== '' && !numberUtil.isNumber(text);
      if (isNoNumber || item.valueCheckProcessHandler?.(text) === false) {
        return toast.show(isNumeric ? i18n.t('enterNumber') : i18n.t('inputOne', { name: item.title }));
      }
      const refusal = form.updateFormItemPropsForKey(
        item.key,
        sameValue(isNumeric && text ? Number(text) : text),
      );
      if (refusal) toast.show(refusal.errorMsg);
      else afterInput?.();
    },
  });
}

/** Asks for the amount of a pay item. */
export const askPayment = (item: BillFormItem, form: PaidForm, afterInput?: () => void) =>
  handleInputForItem(
    // The field may show a part of the whole amount.
    { ...item, paramValue: itemText(item) },
    { updateFormItemPropsForKey: (key, fields) => form.enterPayment(key, fields) },
    afterInput,
  );
