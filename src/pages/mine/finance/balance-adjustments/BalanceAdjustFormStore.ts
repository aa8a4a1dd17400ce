import { dateUtil } from '@client/base/date/dateUtil';
import { i18n } from '@client/base/i18n/i18n';
import type { BalanceAdjustment } from '@client/contract/moneyBills';
import { makeObservable, override } from 'mobx';
import type { MoneyBillKind } from '@/billing/kinds/moneyBillKinds';
import { type ChooseItemType, DropDownType, FormItemType, sameValue } from '@/components/form-edit/formItem';
import { typed } from '@/components/form-edit/RecordFormStore';
import type { UserStore } from '@/core/session/UserStore';
import { amountInput, checkAmount } from '../money-bill/amountInput';
import { dateItem, partnerItem, remarkItem } from '../money-bill/billItems';
import { type LoadedBill, MoneyBillFormStore } from '../money-bill/MoneyBillFormStore';

const { t } = i18n;

/** What the page that opens the form has chosen already. */
export interface AdjustmentPreset {
  partner?: { id: string; title: string };
  /** Without a `value`, or with "0", no shop has been chosen. */
  shop?: { name?: string; value?: string };
}

/** The form of a correction of what a customer owes, or of what a provider is owed. */
export abstract class BalanceAdjustFormStore extends MoneyBillFormStore<BalanceAdjustment & LoadedBill> {
  private preset: AdjustmentPreset = {};

  constructor(
    kind: MoneyBillKind,
    userStore: UserStore,
    private readonly partnerType: ChooseItemType.customer | ChooseItemType.provider,
  ) {
    super(kind, userStore);
    makeObservable(this);
  }

  /** Call it before the form is built. */
  setPreset(preset: AdjustmentPreset): void {
    this.preset = preset;
  }

  @override override setup() {
    super.setup();
    const { partner, shop } = this.preset;
    const { user, isMultiShop } = this.userStore;
    const bill: Partial<BalanceAdjustment> = this.model ?? {
      dwid: partner?.id,
      show_dwid: partner?.title,
      ...(shop && Number(shop.value)
        ? { invid: shop.value, show_invid: shop.name }
        : { invid: String(user?.invid ?? ''), show_invid: user?.invname }),
      prodate: dateUtil.currentDate(),
    };
    this.addItems([
      partnerItem(bill, this.partnerType),
      {
        ...typed(t('shop')),
        key: 'invid',
        type: FormItemType.dropDown,
        dropDownType: DropDownType.shop,
        isRequired: true,
        noDel: true,
        hidden: !isMultiShop,
        value: bill.show_invid ?? '',
        paramValue: bill.invid ?? '',
      },
      {
        ...typed(t('money')),
        ...amountInput,
        key: 'money',
        placeholder: t('_finance.adjustHint'),
        isRequired: true,
        ...sameValue(bill.money),
      },
      dateItem(bill),
      remarkItem('rem', bill.rem),
    ]);
  }

  /** What the form sends. Throws for an invalid amount. */
  protected adjustment() {
    checkAmount(this.rowsMap.get('money'), true);
    return this.recordToSend();
  }
}
