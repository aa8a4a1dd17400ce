/*
 * Decides whether a change record can be pressed and what a press opens. `recordLink` returns a
 * handler, or undefined for a record that leads nowhere, so its caller knows this before a press.
 * The right to open a delivery is checked at the press, and a user who lacks it gets a message.
 */
import { container } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { isIdSet } from '@client/base/util/isIdSet';
import { OpType } from '@client/contract/billHistory';
import { BillType } from '@/billing/BillType';
import { kindOf, kindOfServerType } from '@/billing/kinds/allKinds';
import type { BillKind } from '@/billing/kinds/defineKind';
import type { Navigation } from '@/core/navigation/Navigation';
import { PermissionSvc } from '@/core/params/PermissionSvc';
import { mayUseDelivery } from '../deliveries/deliveryRights';
import type { BillHistoryParams } from './BillHistoryParams';
import { getOptypeName, type RecordCard } from './recordCard';

/** Opens the bill of a delivery record, or the terminations behind a change of owed quantities. */
export function recordLink(
  card: RecordCard,
  { billid, billType }: BillHistoryParams,
  navigation: Navigation,
) {
  const kind = kindOfServerType(billType);
  const delivery = kindOf(kind?.deliveredBy);
  // A kind of bill that no other kind delivers has no links, not even for owed quantities.
  if (!kind || !delivery) return undefined;

  function openDelivery({ type, rights }: BillKind) {
    const mayOpen =
      type === BillType.SaleDeliver
        ? mayUseDelivery('detail')
        : rights?.detail && container.resolve(PermissionSvc).hasPermission(rights.detail.id);
    if (!mayOpen) return toast.show(i18n.t('noPermission'));
    // The id comes in the entry without a name, which `headFields` hides in the "send" tab.
    const id = card.mainData.find(({ name }) => !name)?.newVal;
    if (isIdSet(id)) navigation.push('NewBillDetail', { id: String(id), billType: type, hideEditBtn: true });
  }

  if (getOptypeName(card.opType) === 'send') return () => openDelivery(delivery);
  if (card.opType !== OpType.owedChange) return undefined;
  return () => navigation.navigate('FinishRecord', { billId: billid, billType: kind.type });
}
