import { container } from '@client/base/container/storeContainer';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { permissionMap } from '@client/contract/permissions';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import type { BillPartner } from '../billRecord';
import { isPartnerId } from '../goods/billKinds';
import { findNoneInvSkus } from '../goods/findNoneInvSkus';
import type { BillLine } from '../lines/billLine';
import { filterSkusByPart } from '../lines/copyLines';
import { buildPromptMsg } from '../lines/lineText';
import type { BillFormParams } from './BillFormParams';
import { copyAsDialog } from './copyAsDialog';

const TARGETS = {
  sale: { route: 'SaleBillForm', title: () => i18n.t('_billing.saleBill'), right: permissionMap.sale.add },
  saleReturn: { route: 'SaleBillForm', title: () => i18n.t('saleReturn'), right: permissionMap.sale.add },
  saleOrder: {
    route: 'SaleOrderBillForm',
    title: () => i18n.t('_billing.saleOrderBill'),
    right: permissionMap.saleOrder.add,
  },
  purchase: {
    route: 'PurchaseBillForm',
    title: () => i18n.t('_billing.purchaseBill'),
    right: permissionMap.purchase.add,
  },
  purchaseOrder: {
    route: 'PurchaseOrderBillForm',
    title: () => i18n.t('_billing.purchaseOrderBill'),
    right: permissionMap.purchaseOrder.add,
  },
  transferOut: {
    route: 'TransferOutForm',
    title: () => i18n.t('_billing.transferOutBill'),
    right: permissionMap.transferOut.add,
  },
  inventory: {
    route: 'InventoryFormScreen',
    title: () => i18n.t('_billing.InventoryBill'),
    right: permissionMap.inventory.add,
  },
} as const;

export type CopyTarget = keyof typeof TARGETS;
export type CopyRoute = (typeof TARGETS)[CopyTarget]['route'];

/** The bill that is copied. */
export interface CopySource {
  /** Its lines for a bill of the target route. */
  lines(route: CopyRoute, isReturn: boolean): BillLine[];
  /** Goes along to the sales forms when the account copies customers. */
  customer?: BillPartner;
  /** Tells the target where the lines come from. */
  origin: Pick<BillFormParams, 'isCopyFormSale' | 'isCopyFormPurchage' | 'routeOfCopiedBill'>;
  /** A form replaces itself, a list navigates. */
  open(route: CopyRoute, params: BillFormParams): void;
  /** A sales form opens without the question about lines that have no stock. */
  skipsStockCheck?: boolean;
}

const sells = (route: CopyRoute) => route === 'SaleBillForm' || route === 'SaleOrderBillForm';

/** Opens a sales form with copied lines, after offering to leave out those without stock. */
export async function onCopyToSaleClick(
  open: CopySource['open'],
  route: CopyRoute,
  params: BillFormParams,
): Promise<void> {
  const { t } = i18n;
  const { skus = [] } = params;
  const { value: soldOut = [] } = await runWithLoading(() => findNoneInvSkus(skus));
  const leavesOut =
    soldOut.length > 0 &&
    (await askToConfirm(`${buildPromptMsg(soldOut)} \n\n${t('4aQmdQ')},${t('wFiMnQ')}?`, {
      confirmTitle: t('kg984qc'),
      cancleTitle: t('pepwsek'),
    }));
  open(route, leavesOut ? { ...params, skus: filterSkusByPart(skus, soldOut) } : params);
}

/** Copies a bill into a new one of the route's kind. */
export async function copyTo(source: CopySource, route: CopyRoute, isReturn = false): Promise<void> {
  if (isReturn) {
    container.resolve(BuryingPointSvc).pointUMEvent('copyToReturn');
    if (!(await askToConfirm(i18n.t('careDuplicateReturn')))) return;
  }
  const params: BillFormParams = {
    ...source.origin,
    isFromCopy: true,
    ...(isReturn && { isReturn }),
    skus: source.lines(route, isReturn),
  };
  if (!sells(route) || source.skipsStockCheck) return source.open(route, params);

  const { id, name, pricetype } = source.customer ?? {};
  const copiesCustomer =
    container.resolve(BizParamsStore).hasSystemParamPermission('sc_copy_bill_dwxx').val === '1';
  if (copiesCustomer && isPartnerId(id)) params.customerItem = { id, name, pricetype };
  await onCopyToSaleClick(source.open, route, params);
}

/** Lets the user choose among the targets that they may create, and copies the bill into it. */
export function copyAs(source: CopySource, targets: readonly CopyTarget[], scale = 0.53) {
  const rights = container.resolve(PermissionSvc);
  const optionItems = targets
    .filter((target) => rights.hasPermission(TARGETS[target].right.id))
    .map((target) => ({
      key: TARGETS[target].route,
      title: TARGETS[target].title(),
      options: { isReturn: target === 'saleReturn' },
    }));
  if (!optionItems.length) return toast.show(i18n.t('please_enter_target_bill_permission'), 2);
  copyAsDialog.show({
    scale,
    viewTitle: i18n.t('copyas'),
    optionItems,
    confirmHandler: (route, options) => void copyTo(source, route, options?.isReturn),
  });
}
