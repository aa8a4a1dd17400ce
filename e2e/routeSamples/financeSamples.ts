import { accountTransferOps } from '@client/contract/moneyBills';
import { saleBillOps } from '@client/contract/saleBills';
import { testRequester } from '../../local-server/testRequester';
import type { RouteSamples } from './RouteSample';

const customer = { id: '2002', name: 'Ann' };

export const financeSamples: RouteSamples = {
  AccountAdd: { params: { id: '4' } },
  AccountBalance: {},
  AccountListNew: {},
  AccountListView: {},
  CollectionRecordDetail: {
    async open({ client, service }) {
      const jsonparam = { action: 'add' as const, dwid: customer.id, details: [], cash: 50 };
      const { pk } = await testRequester(service)(saleBillOps.save, { jsonparam });
      await client.navigate({ route: 'CollectionRecordDetail', params: { id: pk } });
    },
  },
  CollectionRecordScreen: { params: { billId: '1', billData: { totalsum: 100, finpay_paysum: 40 } } },
  CollectPayment: { params: { customer, isFromBill: false } },
  DueAdjustEdit: { params: { providerItem: { id: '3001', title: 'Ann' } } },
  DueAdjustManage: {},
  IncomeExpenseCategoryEdit: { params: { type: 2 } },
  IncomeExpenseCategoryList: {},
  IncomeExpenseEntrace: {},
  IncomeExpenseFlow: {},
  IncomeExpenseForm: { params: { type: 2 } },
  IncomeExpenseSumDetails: { params: { id: '5' } },
  IncomeExpenseSumList: {},
  IncomeExpenseTableList: {},
  ReceivableAdjustBillEdit: { params: { customerItem: { id: customer.id, title: customer.name } } },
  ReceivableAdjustBillManage: {},
  RechargeBillEdit: {},
  RechargeBillManage: {},
  RevenueExpenditure: {},
  TransferBillAdd: {
    async open({ client, service }) {
      const jsonparam = { outaccountid: '1', inaccountid: '4', money: 50 };
      const { pk = '' } = await testRequester(service)(accountTransferOps.save, { jsonparam });
      await client.navigate({ route: 'TransferBillAdd', params: { pk } });
    },
  },
  TransferBillEdit: {},
  TransferBillList: {},
};
