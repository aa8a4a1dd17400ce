/*
 * Shows one sales bill, or just its lines of a single style when the route carries a
 * filterStyleId. The narrowing happens once, as the loaded bill is stored, so goods, sums and
 * closing facts work on the same cut-down bill. The route parameters must be set before load()
 * runs, because setModel() reads them.
 */
import { injectable } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sumField } from '@client/base/math/sumField';
import type { StatementBill } from '@client/contract/balances';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { CreditFormBaseStore, type Fact } from './CreditFormBaseStore';
import { creditFormScreen } from './creditFormScreen';

/** A sales bill, or only its lines of one style. */
@injectable()
export class BillFormDetailStore extends CreditFormBaseStore {
  constructor(
    private readonly api: SaleFlowApi,
    bizParamsStore: BizParamsStore,
  ) {
    super(bizParamsStore);
  }

  protected request(pk: string) {
    return this.api.fetchSalesBillForm({ jsonparam: { pk } });
  }

  /**
   * load() of the base class ends here. A bill without details keeps them undefined, and linesOf()
   * takes that as an empty list.
   */
  setModel(model: StatementBill): void {
    const { filterStyleId } = this.routeParam;
    const details = model.details?.filter(
      (line) => !filterStyleId || line.mat_propdres_styleid === filterStyleId,
    );
    super.setModel({ ...model, details });
  }

  /** The sums of the lines shown. */
  figuresOf(bill: StatementBill): Fact[] {
    // The bill's own totals cover all styles, so a narrowed bill adds up its lines: quantities 2
    // and 3 give 5.
    if (!this.routeParam.filterStyleId) return super.figuresOf(bill);
    const lines = this.linesOf(bill);
    return [
      { title: i18n.t('num'), value: String(sumField(lines, 'num')) },
      {
        title: i18n.t('money'),
        value: this.money(String(sumField(lines, 'total'))),
      },
    ];
  }

  /** The payments are those of the whole bill. */
  closingFactsOf(bill: StatementBill): Fact[] {
    return this.routeParam.filterStyleId ? [] : super.closingFactsOf(bill);
  }
}

export const BillFormDetailView = creditFormScreen(BillFormDetailStore);
