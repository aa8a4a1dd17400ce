/*
 * Finds the route to the bill behind a stock change. One table holds, for each supported server
 * type, the app's own type, the right that is needed and the route of the form.
 * `isBillTypeSupported` only asks whether the table has an entry, while `stockBillLink` also
 * checks the right and picks the screen. It returns undefined silently for an unknown type, and
 * after a toast for a missing right.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import type { StockFlowRow } from '@client/contract/stock';
import { BillType } from '@/billing/BillType';
import type { RouteLink } from '@/core/navigation/RouteParamList';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { UserStore } from '@/core/session/UserStore';

interface StockBill {
  billType: BillType;
  right: { id: string };
  form(id: string): RouteLink;
}

const { sale, sendGoods, purchase, transferOut, transferIn } = permissionMap;

/** The bills that the stock flow opens, by the server's type. */
const SUPPORTED_BILL_TYPES: Partial<Record<string, StockBill>> = {
  [ServerBillType.sale]: {
    billType: BillType.Sale,
    right: sale.detail,
    form: (id) => ({ screen: 'SaleBillForm', payLoad: { id } }),
  },
  [ServerBillType.saleDelivery]: {
    billType: BillType.SaleDeliver,
    right: sendGoods.bill.detail,
    // This form takes the id as `pk`, unlike the other forms here.
    form: (id) => ({ screen: 'SaleDeliverBillForm', payLoad: { pk: id } }),
  },
  [ServerBillType.purchase]: {
    billType: BillType.Purchase,
    right: purchase.detail,
    form: (id) => ({ screen: 'PurchaseBillForm', payLoad: { id } }),
  },
  [ServerBillType.transferOut]: {
    billType: BillType.transferOut,
    right: transferOut.detail,
    form: (id) => ({ screen: 'TransferOutForm', payLoad: { id } }),
  },
  [ServerBillType.transferIn]: {
    billType: BillType.transterIn,
    right: transferIn.done.detail,
    form: (id) => ({ screen: 'TransferInForm', payLoad: { id } }),
  },
};

/**
 * Says nothing about rights: a bill can look like a link and still be refused when it is pressed.
 */
export const isBillTypeSupported = (billType: number): boolean => String(billType) in SUPPORTED_BILL_TYPES;

/** The form of a bill, or its detail for users who don't edit bills at once. Reports a missing right. */
export function stockBillLink({
  billId,
  billType: serverType,
}: Pick<StockFlowRow, 'billId' | 'billType'>): RouteLink | undefined {
  const bill = SUPPORTED_BILL_TYPES[serverType];
  if (!bill) return undefined;
  const { billType, right, form } = bill;
  if (!container.resolve(PermissionSvc).hasPermission(right.id)) {
    toast.show(i18n.t('noPermission'));
    return undefined;
  }
  const id = String(billId);
  // The detail screen serves all types, so it needs the app's `billType` besides the id; each form
  // already stands for one type.
  return container.resolve(UserStore).isCanEditBill
    ? form(id)
    : { screen: 'NewBillDetail', payLoad: { id, billType } };
}
