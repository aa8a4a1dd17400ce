/*
 * Provides the common report behind every statement list; a subclass supplies the title, the
 * request, the page a bill opens and, if needed, its own filters. The route parameters are kept as
 * received, and the two getters derive from them what the following pages get.
 */
import type { StatementFilter, StatementLine } from '@client/contract/balances';
import type { ListParams, ListResult } from '@client/contract/operation';
import { dateRow } from '@/components/list-filter/rowMakers';
import type { ReportDefinition, ReportLink } from '@/components/report/ReportDefinition';
import { ReportStore } from '@/components/report/ReportStore';
import { balance, cost, optionalText, salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import type { StatementParams } from './StatementParams';

interface LinesDefinition extends Pick<ReportDefinition<StatementLine>, 'title' | 'filters'> {
  request(params: ListParams<StatementFilter>): Promise<ListResult<StatementLine>>;
  /** The page that shows a bill. */
  opens: ReportLink<StatementLine>;
  /** The list has the bills of several customers. */
  hasSeveralPartners?: boolean;
  isOfProvider?: boolean;
}

/** The bills behind a balance. */
export abstract class StatementLinesStore extends ReportStore<StatementLine> {
  /** As the page received them. */
  params: StatementParams = {};

  constructor({ hasSeveralPartners, isOfProvider, ...definition }: LinesDefinition) {
    // One choice sets the kind of money and both labels, so a provider's list cannot mix cost
    // amounts with sales labels.
    const [money, due, paid] = isOfProvider
      ? ([cost, 'needPay', 'actuallyPay'] as const)
      : ([salesMoney, 'receivable', 'realReceive'] as const);
    super({
      // Stands before the spread, so a definition with filters of its own replaces it.
      filters: () => [dateRow()],
      ...definition,
      params: ({ dwid, shopid }) => ({ dwid, shopid }),
      head: name('typeName', 'billno'),
      fields: {
        dwname: text('customer'),
        prodate: text('date'),
        shopname: text('shop'),
        settledBillnos: { ...optionalText('_billing.offset'), hasOwnLine: true },
        due: money(due),
        paid: money(paid),
        balance: balance('balance', isOfProvider),
      },
      sort: ['prodate', 'balance'],
      row: [
        ...(hasSeveralPartners ? (['dwname'] as const) : []),
        'prodate',
        'shopname',
        'settledBillnos',
        'due',
        'paid',
        'balance',
      ],
      figure: 'balance',
      sums: ['balance', 'due', 'paid'],
    });
  }

  /** The parameters with the filters that the user has set since, for the pages behind the statement. */
  get shownParams(): StatementParams {
    const { period, ...params } = this.params;
    // The period fills in the dates just when the user has set neither. With a period from day 1
    // to day 31 and no dates chosen, the next list starts with 1 to 31; with a start of 10 alone,
    // the period is ignored.
    const filters = this.filterSections.map(({ key, value, paramValue, start, end }) => [
      key,
      { value, paramValue, start, end, ...(key === 'prodate' && !start && !end && period) },
    ]);
    return { ...params, filterParams: Object.fromEntries(filters) };
  }

  /** An export has no filters of its own. */
  get exportedParams(): StatementParams {
    // The shop filter wins over the route: filter 3 over route 1 exports shop 3. Without a filter
    // the route's shopid remains.
    const { shopid = this.params.shopid } = this.getFilterParam();
    return { ...this.params, ...(shopid && { shopid: String(shopid) }) };
  }

  setRouteParam(params: StatementParams = {}): void {
    this.params = params;
    // The report base takes initial filters under another name, so filterParams is passed on as
    // defaultFilterParams.
    super.setRouteParam({ ...params, defaultFilterParams: params.filterParams });
  }
}
