/*
 * Builds the report of parent customers. The constructor hands ReportStore one definition with the
 * request, the searched field, the shown fields, the sorting and the totals, and reportScreen
 * makes the class a screen. The head and the link are worked out per row.
 */
import { injectable } from '@client/base/container/storeContainer';
import type { ParentCustomerBalance } from '@client/contract/balances';
import { ReportStore } from '@/components/report/ReportStore';
import { balance, quantity } from '@/components/report/reportFields';
import { reportScreen } from '@/components/report/reportScreen';
import { CustomerSumApi } from '@/core/api/CustomerSumApi';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { customerHead } from './customerHead';

/** The balances of parent customers, each with its child customers. */
@injectable()
export class CustomerBySuperListStore extends ReportStore<ParentCustomerBalance> {
  constructor(api: CustomerSumApi, bizParams: BizParamsStore) {
    super({
      title: '_balance.byParent',
      request: api.fetchBySuperCustomerList,
      search: 'dwname',
      searched: 'customer',
      // The phone goes through bizParams first, so the head shows what customerPhone returns and
      // not the raw field.
      head: ({ dwname, phone }) =>
        customerHead(dwname, [['_customer.phone', bizParams.customerPhone(phone)]]),
      fields: { childNum: quantity('subCustomers'), balance: balance('balance') },
      sort: ['balance', 'childNum'],
      row: ['childNum', 'balance'],
      figure: 'balance',
      sums: ['balance'],
      // The row's id is the parent customer, which the details screen expects as dwid.
      opens: ({ id: dwid, dwname: title }) => ({
        screen: 'CustomerBySuperDetails',
        payLoad: { dwid, title },
      }),
    });
  }
}

export const CustomerBySuperListScreen = reportScreen(CustomerBySuperListStore);
