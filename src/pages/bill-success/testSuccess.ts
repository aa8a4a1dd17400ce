import { container } from '@client/base/container/storeContainer';
import { SaleFlowApi } from '@/core/api/SaleFlowApi';
import { scarves } from '../../../local-server/areas/sales/testSales';

/** For tests: saves a sales bill of 30 that is to be paid by code, and returns its id. */
export async function sellByCode(dwid = '2002'): Promise<string> {
  const jsonparam = { action: 'add' as const, dwid, details: [scarves(3)], aggregate_pay: 30 };
  return (await container.resolve(SaleFlowApi).saveSalesBillForm({ jsonparam })).pk;
}
