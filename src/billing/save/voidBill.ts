import { i18n } from '@client/base/i18n/i18n';
import type { Id } from '@client/contract/session';
import { BillType } from '../BillType';
import type { BillKind } from '../kinds/defineKind';
import { saleKind } from '../kinds/sale';

export interface ChangeScope {
  /** The sales event follows, whatever the kind. */
  toSalesLists?: boolean;
}

/** Emits the change event of the bill's kind. */
export function emitChange({ event }: BillKind, pk: Id, { toSalesLists = false }: ChangeScope = {}) {
  event?.emit({ pk });
  if (toSalesLists && event !== saleKind.event) saleKind.event.emit({ pk });
}

/** Voids a bill and announces it. */
export async function voidBill(
  kind: BillKind,
  pk: Id,
  announce = (scope: ChangeScope) => emitChange(kind, pk, scope),
): Promise<void> {
  if (!kind.detail?.disable) throw new Error(i18n.t('noPermission'));
  await kind.detail.disable({ pk });
  // Intended: pages of other bills listen to the sales event for these two kinds as well.
  announce({ toSalesLists: [BillType.SaleDeliver, BillType.transferOut].includes(kind.type) });
}
