/*
 * Loads one statement bill and turns it into title and value pairs for the page; subclasses supply
 * the request and say whether the bill is a purchase. load() fetches by pk and stores the result
 * through setModel(), which makes observers render again. The methods that build facts take the
 * bill as an argument and change nothing. Amounts go through visibleAmount(), so what a user sees
 * depends on the business parameters.
 */
import { i18n } from '@client/base/i18n/i18n';
import { groupBy } from '@client/base/util/groupBy';
import type { StatementBill } from '@client/contract/balances';
import { type BillLineRecord, CHARGE_LINE, payWays } from '@client/contract/bills';
import { action, makeObservable, observable } from 'mobx';
import { findPayWay } from '@/billing/money/payWays';
import type { BizParamsStore } from '@/core/params/BizParamsStore';
import { visibleAmount } from '@/core/params/visibleAmount';
import type { BillFormParams } from './BillFormParams';

const { t } = i18n;

export interface Fact {
  title: string;
  value: string;
}

/**
 * Drops facts whose value is undefined or an empty string. The string '0' is truthy and stays, so
 * a zero sum is still shown.
 */
const withValue = (facts: readonly Partial<Fact>[]) =>
  facts.filter((fact): fact is Fact => Boolean(fact.value));

/** One bill of a statement, read-only. */
export abstract class CreditFormBaseStore {
  title = t('statementDetails');
  /** The id of the bill. */
  pk = '';
  routeParam: Partial<BillFormParams> = {};
  /**
   * Observed by reference only: a new bill object triggers rendering, a change inside the same
   * object does not.
   */
  @observable.ref model?: StatementBill;
  /**
   * A subclass that overrides this field sets it after the base constructor has run, so the
   * constructor must not read it.
   */
  protected readonly isPurchase: boolean = false;

  constructor(protected readonly bizParamsStore: BizParamsStore) {
    makeObservable(this);
  }

  protected abstract request(pk: string): Promise<StatementBill>;

  async load(): Promise<void> {
    this.setModel(await this.request(this.pk));
  }

  @action setModel(model: StatementBill): void {
    this.model = model;
  }

  /** As the user may see it. Empty if the service sent none. */
  money(amount: string | undefined): string {
    if (amount === undefined) return '';
    return visibleAmount(this.bizParamsStore, this.isPurchase ? 'cost' : 'sales', amount);
  }

  /** The key figures above the fields. */
  figuresOf({ totalsum, finpay_paysum, finpay_balance }: StatementBill): Fact[] {
    return withValue([
      { title: t(this.isPurchase ? 'needPay' : 'receivable'), value: this.money(totalsum) },
      { title: t(this.isPurchase ? 'actuallyPay' : 'realReceive'), value: this.money(finpay_paysum) },
      {
        title: t('balance'),
        // What is still owed for a purchase tells its price.
        value:
          finpay_balance &&
          visibleAmount(this.bizParamsStore, this.isPurchase ? 'cost' : 'balance', finpay_balance),
      },
    ]);
  }

  factsOf(bill: StatementBill): Fact[] {
    // A purchase names its provider only to users who may see provider data. Otherwise the value
    // is empty and withValue() removes the row.
    const seesPartner = !this.isPurchase || this.bizParamsStore.isSensitiveProvide();
    return withValue([
      { title: t('billNo'), value: [bill.typeName, bill.billno].filter(Boolean).join(' ') },
      { title: t(this.isPurchase ? 'provider' : 'customer'), value: seesPartner ? bill.show_dwid : '' },
      { title: t('date'), value: bill.prodate },
      { title: t('shop'), value: bill.show_shopid },
      { title: t('clerk'), value: bill.show_deliver },
      { title: t('remark'), value: bill.remark },
    ]);
  }

  /** The goods, with the lines of a style one after another. */
  linesOf({ details = [] }: StatementBill): BillLineRecord[] {
    const goods = details.filter(({ flag }) => flag !== CHARGE_LINE);
    // Styles A, B, A come out with both A lines together.
    return [...groupBy(goods, (line) => line.mat_propdres_styleid).values()].flat();
  }

  /** The other charges, and the payments by their method. */
  closingFactsOf({ details = [], ...bill }: StatementBill): Fact[] {
    const charges = details
      .filter(({ flag }) => flag === CHARGE_LINE)
      .map(({ mat_propdres_style_name: title, total }) => ({ title, value: this.money(total) }));
    // A payment way with no amount, or with one such as '0.00', adds no row because Number() gives
    // NaN or 0.
    const payments = payWays.flatMap((way) => {
      const amount = bill[way];
      return Number(amount) ? { title: findPayWay(way)!.title(), value: this.money(amount) } : [];
    });
    return [...charges, ...payments];
  }
}
