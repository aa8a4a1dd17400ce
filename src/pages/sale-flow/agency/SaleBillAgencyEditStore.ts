/*
 * Holds the company, waybill number and amount of a collection as form items, and turns them back
 * into plain data. Each item has a shown value and a paramValue for the result, which differ for
 * the company (name and id) and for a hidden amount. setData must come first, because the other
 * methods look up items that it creates. It also keeps a copy of the data, against which later
 * changes are measured.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { isSameValue } from '@client/base/util/ownChanges';
import type { LogisCompany } from '@client/contract/logisCompanies';
import { action, makeObservable, observable } from 'mobx';
import {
  type BillFormItem,
  BillFormItemType,
  getFormItem,
  itemText,
  sameValue,
} from '@/billing/items/billFormItem';
import { isPayAmountText } from '@/billing/money/payWays';
import { HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import type { AgencyPayData } from '../sale-bill-form/SaleBillFormStore';

/** Which logistics company collects money from the customer, and how much. */
@injectable()
export class SaleBillAgencyEditStore {
  /**
   * Only replacing the array is tracked by this property; setText and setCompany change the items
   * in place.
   */
  @observable.ref items: readonly BillFormItem[] = [];
  /**
   * The data as it was right after setData; undefined before that.
   */
  private opened?: AgencyPayData;

  constructor() {
    makeObservable(this);
  }

  /** A hidden amount is not shown, but stays until another one is typed. */
  @action setData(
    { logis_dwid, show_logis_dwid, logis_billno, finpay_agency }: AgencyPayData,
    isAmountHidden = false,
  ) {
    const { t } = i18n;
    // For a hidden amount the empty value is spread after sameValue and so replaces only the shown
    // text. With '120' the field looks empty, yet paramValue is still '120' and is what
    // getAgencyData returns.
    this.items = [
      getFormItem({
        key: 'logis_dwid',
        type: BillFormItemType.choose,
        title: t('logisticsProvider'),
        placeholder: t('selectOne', { name: t('logisticsProvider') }),
        isRequired: true,
        value: show_logis_dwid ?? '',
        paramValue: logis_dwid ?? '',
      }),
      getFormItem({
        key: 'logis_billno',
        type: BillFormItemType.input,
        title: t('saleWaybillNo'),
        placeholder: t('inputOne', { name: t('saleWaybillNo') }),
        ...sameValue(logis_billno),
      }),
      getFormItem({
        key: 'finpay_agency',
        title: t('money'),
        placeholder: isAmountHidden ? HIDDEN_MONEY : t('inputMoney'),
        keyboardType: 'numeric',
        isRequired: true,
        valueCheckProcessHandler: isPayAmountText,
        ...sameValue(finpay_agency),
        ...(isAmountHidden && { value: '' }),
      }),
    ];
    // Taken from the items and not from the argument, so that both sides of the comparison have
    // passed through the same defaults, such as '' for an undefined amount.
    this.opened = this.getAgencyData();
  }

  /**
   * The check for undefined comes first because getAgencyData would fail while there are no items.
   */
  get hasChanges(): boolean {
    return this.opened !== undefined && !isSameValue(this.getAgencyData(), this.opened);
  }

  @action setText(item: BillFormItem, text: string) {
    // Sets the shown text and the result together, so typing also replaces a hidden amount.
    Object.assign(this.itemOf(item.key), sameValue(text));
  }
  @action setCompany({ id, nameshort }: Pick<LogisCompany, 'id' | 'nameshort'>) {
    Object.assign(this.itemOf('logis_dwid'), { value: nameshort, paramValue: id });
  }

  private itemOf(key: string): BillFormItem {
    // The assertion holds for the three keys of setData, and only after it has run.
    return this.items.find((item) => item.key === key)!;
  }

  /** Why the entries can't be confirmed. Empty if they can. */
  get refusal(): string {
    const { title, paramValue } = this.itemOf('logis_dwid');
    if (!paramValue) return i18n.t('selectOne', { name: title });
    // Empty text becomes 0 and unreadable text NaN, and neither is above 0, so both are refused
    // just like '0'. The waybill number is optional and not checked.
    return Number(this.itemOf('finpay_agency').paramValue) > 0 ? '' : i18n.t('enterValidAmount');
  }

  getAgencyData(): AgencyPayData {
    const company = this.itemOf('logis_dwid');
    return {
      finpay_agency: this.itemOf('finpay_agency').paramValue ?? '',
      logis_dwid: company.paramValue,
      show_logis_dwid: itemText(company),
      logis_billno: itemText(this.itemOf('logis_billno')),
    };
  }
}
