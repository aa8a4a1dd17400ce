import { container } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { askToConfirm } from '@client/base/dialogs/askToConfirm';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { permissionMap } from '@client/contract/permissions';
import { AppStore } from '@/core/app/AppStore';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { BuryingPointSvc } from '@/core/usage/BuryingPointSvc';
import type { BillPartner } from '../billRecord';
import { findNoneInvSkus } from '../goods/findNoneInvSkus';
import type { BillFormRoute, BillKind } from '../kinds/defineKind';
import { purchaseKind } from '../kinds/purchase';
import { purchaseOrderKind } from '../kinds/purchaseOrder';
import { saleKind } from '../kinds/sale';
import { saleOrderKind } from '../kinds/saleOrder';
import { stockTakeKind } from '../kinds/stockTake';
import { transferOutKind } from '../kinds/transferOut';
import { type BillLine, isOtherCharge } from '../lines/billLine';
import { filterSkusByPart } from '../lines/copyLines';
import { buildPromptMsg } from '../lines/lineText';
import type { BillFormParams } from './BillFormParams';
import { copyAsDialog } from './copyAsDialog';

const TARGETS = {
  sale: saleKind,
  saleReturn: { ...saleKind, title: 'saleReturn' as const },
  saleOrder: saleOrderKind,
  purchase: purchaseKind,
  purchaseOrder: purchaseOrderKind,
  transferOut: transferOutKind,
  inventory: stockTakeKind,
};

export type CopyTarget = keyof typeof TARGETS;

/** What a bill between shops, or a stock count, can be copied into. */
export const STOCK_COPY_TARGETS: readonly CopyTarget[] = [
  'sale',
  'saleOrder',
  'purchase',
  'purchaseOrder',
  'transferOut',
  'inventory',
];

/** The bill that is copied. */
export interface CopySource {
  /** Its lines for a bill of the target route. */
  lines(route: BillFormRoute, isReturn: boolean): BillLine[];
  /** Goes along to a return, and to the other sales forms when the account copies customers. */
  customer?: BillPartner;
  /** Tells the target where the lines come from. */
  origin: Pick<BillFormParams, 'isCopyFormSale' | 'isCopyFormPurchage' | 'routeOfCopiedBill'>;
  /** A form replaces itself, a list navigates. */
  open(route: BillFormRoute, params: BillFormParams): void;
  /** Opens the owed goods of the bill's customer, for a return of goods that were never handed out. */
  editOwedGoods?(): void;
  /** A sales form opens without the question about lines that have no stock. */
  skipsStockCheck?: boolean;
}

/** Tells the target whether the lines' prices fit it. Those of a stock bill fit neither sales nor purchases. */
export const copyOriginOf = ({
  side,
}: Pick<BillKind, 'side'>): Omit<CopySource['origin'], 'routeOfCopiedBill'> => ({
  ...(side !== 'purchase' && { isCopyFormSale: true }),
  ...(side !== 'sale' && { isCopyFormPurchage: true }),
});

const sells = (route: BillFormRoute) => route === 'SaleBillForm' || route === 'SaleOrderBillForm';

/** Opens a sales form with copied lines, after offering to leave out those without stock. */
export async function onCopyToSaleClick(
  open: CopySource['open'],
  route: BillFormRoute,
  params: BillFormParams,
): Promise<void> {
  const { t } = i18n;
  const { skus = [] } = params;
  const { value: soldOut = [] } = await runWithLoading(() => findNoneInvSkus(skus));
  const leavesOut =
    soldOut.length > 0 &&
    (await askToConfirm(
      punctuate`${buildPromptMsg(soldOut)} \n\n${t('itemsOutOfStock')}，${t('leaveThemOutSuffix').trim()}？`,
      {
        confirmTitle: t('leaveOut'),
        cancleTitle: t('keepAll'),
      },
    ));
  open(route, leavesOut ? { ...params, skus: filterSkusByPart(skus, soldOut) } : params);
}

/** A return of goods that are still owed would add them to the stock, and leave them owed. */
async function refuseReturn({ editOwedGoods }: CopySource) {
  const message = i18n.t('returnNothingDelivered');
  const mayEdit =
    container.resolve(BizParamsStore).isSeparateMode &&
    container.resolve(PermissionSvc).hasPermission(permissionMap.basicMessage.customer.editOwedGoods.id);
  if (!editOwedGoods || !mayEdit) return alertHelper.alert(message);
  if (await askToConfirm(message, { confirmTitle: i18n.t('editOwedGoods') })) editOwedGoods();
}

/** A return pays back what a customer has paid, so deductions from that are taken along. */
function takesDeductions({ origin }: CopySource): boolean {
  const isFree =
    container.resolve(AppStore).isWms &&
    container.resolve(BizParamsStore).isWarehouseAssistSalesBackPriceZero();
  return !origin.isCopyFormPurchage && !isFree;
}

/** Copies a bill into a new one of the route's kind. */
export async function copyTo(source: CopySource, route: BillFormRoute, isReturn = false): Promise<void> {
  const lines = source.lines(route, isReturn);
  const skus = takesDeductions(source) ? lines : lines.filter((line) => !isOtherCharge(line));
  if (isReturn) {
    if (!skus.length && source.lines(route, false).length) return refuseReturn(source);
    container.resolve(BuryingPointSvc).pointUMEvent('copyToReturn');
    if (!(await askToConfirm(i18n.t('confirmNotReturnedYet')))) return;
  }
  const params: BillFormParams = {
    ...source.origin,
    isFromCopy: true,
    ...(isReturn && { isReturn }),
    skus,
  };
  if (!sells(route) || source.skipsStockCheck) return source.open(route, params);

  const { id, name, pricetype } = source.customer ?? {};
  // A return credits the customer who bought, while new business may be with another one.
  const copiesCustomer = isReturn || container.resolve(BizParamsStore).isOn('sc_copy_bill_dwxx');
  if (copiesCustomer && isIdSet(id)) params.customerItem = { id, name, pricetype };
  await onCopyToSaleClick(source.open, route, params);
}

/** The targets that the user may create. */
export const permittedTargets = (targets: readonly CopyTarget[]): CopyTarget[] =>
  targets.filter((target) => container.resolve(PermissionSvc).hasPermission(TARGETS[target].rights.add.id));

/** Lets the user choose among the permitted targets, and copies the bill into it. */
export function copyAs(source: CopySource, targets: readonly CopyTarget[]) {
  const optionItems = permittedTargets(targets).map((target) => ({
    key: TARGETS[target].routes.form,
    title: i18n.t(TARGETS[target].title),
    options: { isReturn: target === 'saleReturn' },
  }));
  if (!optionItems.length) return toast.show(i18n.t('please_enter_target_bill_permission'), 2);
  copyAsDialog.show({
    viewTitle: i18n.t('copyas'),
    optionItems,
    confirmHandler: (route, options) => void copyTo(source, route, options?.isReturn),
  });
}
