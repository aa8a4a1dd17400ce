/*
 * Gathers the definitions of the bill kinds in one array and looks them up in two ways: by form
 * type through a map, or by server type through a search from the front. Order in the array
 * therefore matters: the purchase, batch and by-order kinds share ServerBillType.purchase, and a
 * lookup with it gives purchaseKind because that stands first. A kind left out of the array is
 * found by neither lookup.
 */
import type { BillType } from '../BillType';
import { customerReturnNoticeKind } from './customerReturnNotice';
import type { BillKind } from './defineKind';
import { locationCountKind } from './locationCount';
import { otherStockOutPickingKind } from './otherStockOutPicking';
import { providerReturnNoticeKind } from './providerReturnNotice';
import { purchaseKind } from './purchase';
import { purchaseBatchKind } from './purchaseBatch';
import { purchaseByOrderKind } from './purchaseByOrder';
import { purchaseOrderKind } from './purchaseOrder';
import { purchaseOrderFromSalesKind } from './purchaseOrderFromSales';
import { receiveReturnKind } from './receiveReturn';
import { requireGoodsKind } from './requireGoods';
import { returnFactoryPickingKind } from './returnFactoryPicking';
import { saleKind } from './sale';
import { saleByOrderKind } from './saleByOrder';
import { saleDeliveryKind } from './saleDelivery';
import { saleOrderKind } from './saleOrder';
import { sampleLendingKind } from './sampleLending';
import { stockTakeKind } from './stockTake';
import { transferInKind } from './transferIn';
import { transferOutKind } from './transferOut';
import { transferOutPickingKind } from './transferOutPicking';
import { transferWaitingKind } from './transferWaiting';

/** Add a new kind here. */
export const allKinds: readonly BillKind[] = [
  saleKind,
  saleByOrderKind,
  saleOrderKind,
  saleDeliveryKind,
  customerReturnNoticeKind,
  purchaseKind,
  purchaseByOrderKind,
  purchaseBatchKind,
  purchaseOrderKind,
  purchaseOrderFromSalesKind,
  providerReturnNoticeKind,
  stockTakeKind,
  locationCountKind,
  transferOutKind,
  transferInKind,
  transferWaitingKind,
  requireGoodsKind,
  sampleLendingKind,
  returnFactoryPickingKind,
  transferOutPickingKind,
  otherStockOutPickingKind,
  receiveReturnKind,
];

/**
 * Built once, when the module loads. Of two kinds with the same type the map would keep the later
 * one, so each type may occur only once.
 */
const byType = new Map(allKinds.map((kind) => [kind.type, kind]));

/** The kind with its own form and list, where several kinds are saved as bills of this type. */
export const kindOfServerType = (serverType: number | string | undefined): BillKind | undefined =>
  allKinds.find((kind) => kind.serverType === String(serverType));

/**
 * Gives undefined both for a missing type and for one that no listed kind has, so callers must
 * handle that.
 */
export const kindOf = (type: BillType | undefined): BillKind | undefined =>
  type === undefined ? undefined : byType.get(type);
