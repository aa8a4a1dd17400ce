import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { OpType } from '@client/contract/billHistory';
import { ServerBillType } from '@client/contract/bills';
import { permissionMap } from '@client/contract/permissions';
import { BillType } from '@/billing/BillType';
import type { Navigation } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { mayUseDelivery } from '../deliveries/deliveryRights';
import type { BillHistoryParams } from './BillHistoryParams';
import { getOptypeName, type RecordCard } from './recordCard';

interface Delivering {
  own: BillType;
  /** The kind of bill that delivers its goods. */
  by: BillType;
  mayOpen(): boolean;
}

const holds = ({ id }: { id: string }) => container.resolve(PermissionSvc).hasPermission(id);

const DELIVERING: Partial<Record<string, Delivering>> = {
  [ServerBillType.sale]: {
    own: BillType.Sale,
    by: BillType.SaleDeliver,
    mayOpen: () => mayUseDelivery('detail'),
  },
  [ServerBillType.saleOrder]: {
    own: BillType.SaleOrder,
    by: BillType.Sale,
    mayOpen: () => holds(permissionMap.sale.detail),
  },
  [ServerBillType.purchaseOrder]: {
    own: BillType.PurchaseOrder,
    by: BillType.Purchase,
    mayOpen: () => holds(permissionMap.purchase.detail),
  },
};

function gotoSaleDeliver(card: RecordCard, { by, mayOpen }: Delivering, navigation: Navigation) {
  if (!mayOpen()) return toast.show(i18n.t('w2izhhk'));
  const id = card.mainData.find(({ name }) => !name)?.newVal;
  if (id) navigation.push('NewBillDetail', { id: String(id), billType: by, hideEditBtn: true });
}

/** Opens the bill of a delivery record, or the terminations behind a change of owed quantities. */
export function recordLink(
  card: RecordCard,
  { billid, billType }: BillHistoryParams,
  navigation: Navigation,
) {
  const delivering = DELIVERING[billType];
  if (!delivering) return undefined;
  if (getOptypeName(card.opType) === 'send') return () => gotoSaleDeliver(card, delivering, navigation);
  if (card.opType !== OpType.owedChange) return undefined;
  return () => navigation.navigate('FinishRecord', { billId: billid, billType: delivering.own });
}
