/*
 * Shows the statement between one logistics company and one shop. Both ids come by route from a
 * row of LogisSumCreditListStore, the user can narrow the dates, and the balance summed over the
 * lines corresponds to the amount in that row.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { LogisStatementLine } from '@client/contract/balances';
import { dateRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { optionalText, salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { LogisApi } from '@/core/api/LogisApi';

export interface LogisStatementParams {
  /** The logistics company. */
  logisDwid: string;
  /**
   * Required, because a company has a separate balance with each shop.
   */
  shopid: string;
  /** The company's name. */
  title?: string;
}

/** The bills whose payment a logistics company collected for a shop, and its payments to the shop. */
@injectable()
export class LogisCreditDetailsListStore extends ReportStore<LogisStatementLine> {
  constructor(api: LogisApi) {
    super({
      title: 'statementDetails',
      request: api.fecthLogisCreditDetailsList,
      // The route's logisDwid becomes the request's dwid, and title stays out of the request.
      params: ({ logisDwid: dwid, shopid }) => ({ dwid, shopid }),
      // Company and shop are fixed by the route, which leaves the date to choose.
      filters: () => [dateRow()],
      head: name('typeName', 'billno'),
      fields: {
        dwname: optionalText('customer'),
        prodate: text('date'),
        balance: salesMoney('_balance.withheld'),
      },
      sort: ['prodate', 'balance'],
      row: ['dwname', 'prodate', 'balance'],
      figure: 'balance',
      sums: ['balance'],
    });
  }
}

export const LogisCreditDetailsListScreen = reportScreen(LogisCreditDetailsListStore, { isSplit: false });
