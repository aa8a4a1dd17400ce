/*
 * Lists the money that logistics companies still hold, by company and shop. This pair identifies a
 * row throughout: it forms the key, and both ids go to the statement that the row opens.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { LogisBalance } from '@client/contract/balances';
import { shopRow } from '@/components/list-filter/rowMakers';
import { ReportStore } from '@/components/report/ReportStore';
import { salesMoney, text } from '@/components/report/reportFields';
import { name } from '@/components/report/reportHeads';
import { reportScreen } from '@/components/report/reportScreen';
import { LogisApi } from '@/core/api/LogisApi';

/** What logistics companies have collected for each shop and not paid over. */
@injectable()
export class LogisSumCreditListStore extends ReportStore<LogisBalance> {
  constructor(api: LogisApi) {
    super({
      title: '_balance.logistics',
      request: api.fecthLogisCreditList,
      search: 'name',
      searched: 'logisticsProvider',
      filters: () => [shopRow('shopid')],
      head: name('name'),
      // A company has a row for each shop.
      keyOf: ({ id, shopid }) => `${id}_${shopid}`,
      fields: { shopname: text('shop'), balance: salesMoney('_balance.withheld') },
      sort: ['balance'],
      row: ['shopname', 'balance'],
      figure: 'balance',
      sums: ['balance'],
      // The id alone does not tell a company's rows apart, so shopid has to go along. Company 5
      // with shops 1 and 2 has the keys 5_1 and 5_2 and opens two different statements.
      opens: ({ id: logisDwid, shopid, name: title }) => ({
        screen: 'LogisCreditDetailsList',
        payLoad: { logisDwid, shopid, title },
      }),
    });
  }
}

export const LogisSumCreditListScreen = reportScreen(LogisSumCreditListStore);
