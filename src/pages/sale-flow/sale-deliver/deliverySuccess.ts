/*
 * Turns the answer to a delivery into the configuration of the success page. The deliver type
 * selects the print type and the list that the page leads to, while permissions and a company
 * parameter decide which buttons accompany the one for continuing. The result supplies the bill
 * ids, the total and the business date, and the customers supply the ids and, for a single entry,
 * the address.
 */
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { DeliverType } from '@client/contract/DeliverType';
import { permissionMap } from '@client/contract/permissions';
import { PrintType } from '@client/contract/printTypes';
import type { DeliveryResult } from '@client/contract/saleDeliveries';
import type { Id } from '@client/contract/session';
import { BillType } from '@/billing/BillType';
import type { BillSuccessConfig, SuccessButton } from '@/billing/save/BillSuccessConfig';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';

interface Delivery {
  /**
   * Rows hold either plain bill ids or objects with a billId. Both forms are reduced to ids before
   * use.
   */
  result: DeliveryResult<string | { billId: string }>;
  deliverType: DeliverType;
  /** One entry per delivery. Entries without a customer have no id, or "0". */
  customers: readonly { dwId?: Id; dwName?: string; addr?: string }[];
  /** The page on which the user goes on delivering. */
  again: 'SaleDeliver' | 'SaleDeliverNewOwe';
}

function buttons(printType: PrintType, { deliverType, again }: Delivery): SuccessButton[] {
  // Orders get the print button without a permission check here. Other deliveries need the print
  // permission for sending goods.
  const mayPrint =
    deliverType === DeliverType.SaleOrder ||
    container.resolve(PermissionSvc).hasPermission(permissionMap.sendGoods.bill.print.id);
  const leadsHome = container.resolve(BizParamsStore).value('sales_order_deliver_mode') === '7';
  return [
    ...(mayPrint ? [{ title: i18n.t('print'), type: 'print', printType } as const] : []),
    ...(leadsHome ? [{ title: i18n.t('_billing.backHome'), type: 'backRoot' } as const] : []),
    {
      title: i18n.t('continueDelivery'),
      type: 'billAgain',
      screen: again,
      isImportant: true,
      payload: { id: '' },
    },
  ];
}

/** What the success page shows after owed goods were delivered. Orders are delivered by sales bills. */
export function deliverySuccess(delivery: Delivery): BillSuccessConfig {
  const { result, deliverType, customers } = delivery;
  // An answer without data counts as no rows and a total of 0. The defaults apply to undefined
  // only, not to null.
  const { rows = [], total = 0 } = result.data ?? {};
  const ids = rows.map((row) => (typeof row === 'object' ? row.billId : row));
  const isOrder = deliverType === DeliverType.SaleOrder;
  const printType = isOrder ? PrintType.Sale : PrintType.SaleDeliver;
  const [customer] = customers;
  // The total is shown only if at least one bill id came back, and is 0 otherwise. For dwid, ids
  // that are missing or "0" are dropped: "12", "0" and "15" give "12,15". Repeated customers are
  // not merged. Address and name are added only for exactly one entry, since spreading false adds
  // nothing.
  return {
    deliverType,
    billType: BillType.SaleDeliver,
    printType,
    pk: ids.join(),
    title: i18n.t('goodsDelivered'),
    listScreen: isOrder ? 'BillCenter' : 'SaleDeliverHistory',
    items: [
      { title: i18n.t('num'), value: punctuate`${i18n.t('sendGoods')}：${ids.length ? total : 0}` },
      { title: i18n.t('businessDate'), value: String(result.time ?? '').slice(0, 10) },
    ],
    dwid: customers.flatMap(({ dwId }) => (Number(dwId) ? String(dwId) : [])).join(),
    bottomItems: buttons(printType, delivery),
    ...(customers.length === 1 && { addr: customer?.addr, customerName: customer?.dwName }),
  };
}
