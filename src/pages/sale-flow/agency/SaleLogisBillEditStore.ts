import { container, injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { decimalMath } from '@client/base/math/decimalMath';
import { numberOf } from '@client/base/math/numberOf';
import { Submission } from '@client/base/request/Submission';
import { isIdSet } from '@client/base/util/isIdSet';
import type { Id } from '@client/contract/session';
import { action } from 'mobx';
import { saleKind } from '@/billing/kinds/sale';
import type { SavedBill } from '@/billing/SavedBill';
import { BizParamsStore, HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { SaleBillAgencyEditStore } from './SaleBillAgencyEditStore';

/** The logistics company of a saved sales bill, its waybill number and the money that it collects. */
@injectable()
export class SaleLogisBillEditStore extends SaleBillAgencyEditStore {
  private bill?: SavedBill;

  async load(pk: Id): Promise<void> {
    const bill = await saleKind.detail.load({ jsonparam: { pk } });
    this.bill = bill;
    const { finpay_agency = '', logis_dwid, show_logis_dwid, logis_billno } = bill;
    const company = numberOf(logis_dwid) ? logis_dwid : '';
    this.setData({ finpay_agency, logis_dwid: company, show_logis_dwid, logis_billno }, !this.showsMoney);
    this.relabel();
  }

  private get showsMoney(): boolean {
    return container.resolve(BizParamsStore).isShowMoney();
  }

  /** No field is required here, and the amount gets a title that tells its purpose. */
  @action private relabel() {
    for (const item of this.items) {
      item.isRequired = false;
      if (item.key === 'finpay_agency') item.title = i18n.t('agencyPay');
    }
  }

  /** What the company may collect. Later payments, which may be on delivery, too, leave less open. */
  private get most(): number {
    const { finpay_balance, finpay_agency } = this.bill ?? {};
    // Not every user sees what is open.
    if (finpay_balance === undefined) return Number.POSITIVE_INFINITY;
    return Math.max(numberOf(finpay_agency), decimalMath.minus(finpay_agency, finpay_balance), 0);
  }

  /** A company may carry the parcel without collecting money. */
  override get refusal(): string {
    const { t } = i18n;
    const { finpay_agency, logis_dwid } = this.getAgencyData();
    const amount = numberOf(finpay_agency);
    if (amount < 0 || (amount && !isIdSet(logis_dwid))) return super.refusal;
    if (amount <= this.most) return '';
    const value = this.showsMoney ? container.resolve(BizParamsStore).moneyText(this.most) : HIDDEN_MONEY;
    return this.most ? t('labelValue', { label: t('_billing.thisBillOwe'), value }) : t('nothingOpen');
  }

  async save(): Promise<void> {
    const { bill } = this;
    if (!bill) throw new Error(i18n.t('saveFailedRetry'));
    const { finpay_agency, logis_dwid, logis_billno } = this.getAgencyData();
    const { pk = '' } = bill;
    // Each save has its own key: the bill's version refuses a later one, whose input may differ.
    await new Submission().send(
      {
        ...bill,
        action: 'edit' as const,
        pk,
        details: [...(bill.details ?? [])],
        finpay_agency: finpay_agency || '0',
        logis_dwid: logis_dwid || '0',
        logis_billno,
      },
      saleKind.detail.save,
    );
    saleKind.event.emit({ pk });
  }
}
