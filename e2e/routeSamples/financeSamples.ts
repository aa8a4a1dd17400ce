/*
 * Opens pages for accounts, collections, income, expenses and transfers. `collect` first creates a
 * credit sale and a payment against it, which the two collection pages then show, and the transfer
 * form gets a freshly saved transfer. The remaining entries use fixed params or none.
 */
import { accountTransferOps } from '@client/contract/moneyBills';
import { saleBillOps } from '@client/contract/saleBills';
import { scarves } from '../../local-server/areas/sales/testSales';
import { testRequester } from '../../local-server/testRequester';
import { afterRequests, type RouteSamples, type Surroundings } from './RouteSample';

const customer = { id: '2002', name: 'Ann' };

/** Sells on credit and collects the money afterwards. */
async function collect(service: Surroundings['service']) {
  const send = testRequester(service);
  const bill = { action: 'add' as const, dwid: customer.id };
  // No payment is sent, so the sale stays owed. The next bill needs its id, hence the order.
  const { pk: saleId } = await send(saleBillOps.save, { jsonparam: { ...bill, details: [scarves(5)] } });
  // The verified sum is negative and balances the cash of the second bill: 50 - 50 = 0. Both
  // spellings of the id field carry the same sale.
  const verified = { finpay_verifysum: -50, finpay_verifybillids: saleId, finpayVerifybillids: saleId };
  // With no goods lines, this bill only takes in money.
  const { pk: id } = await send(saleBillOps.save, {
    jsonparam: { ...bill, details: [], cash: 50, ...verified },
  });
  // Used unchanged as the params of `CollectionRecordDetail`; `CollectionRecordScreen` needs only
  // `saleId`.
  return { id, saleId };
}

export const financeSamples: RouteSamples = {
  AccountAdd: { params: { id: '4' } },
  AccountBalance: {},
  AccountListNew: {},
  AccountListView: {},
  CollectionRecordDetail: afterRequests('CollectionRecordDetail', collect),
  CollectionRecordScreen: afterRequests('CollectionRecordScreen', async (service) => {
    const { saleId: billId } = await collect(service);
    return { billId, billData: { totalsum: 50, finpay_paysum: 50 } };
  }),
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
      // Moves 50 from account 1 to account 4, and has to be saved first to obtain the `pk`.
      const jsonparam = { outaccountid: '1', inaccountid: '4', money: 50 };
      const { pk = '' } = await testRequester(service)(accountTransferOps.save, { jsonparam });
      await client.navigate({ route: 'TransferBillAdd', params: { pk } });
    },
  },
  TransferBillEdit: {},
  TransferBillList: {},
};
