import type { BillKind } from '@/billing/kinds/defineKind';
import { purchaseKind } from '@/billing/kinds/purchase';
import { purchaseOrderKind } from '@/billing/kinds/purchaseOrder';
import { requireGoodsKind } from '@/billing/kinds/requireGoods';
import { saleKind } from '@/billing/kinds/sale';
import { saleOrderKind } from '@/billing/kinds/saleOrder';
import { stockTakeKind } from '@/billing/kinds/stockTake';
import { transferOutKind } from '@/billing/kinds/transferOut';

const kinds = [
  saleKind,
  saleOrderKind,
  purchaseKind,
  purchaseOrderKind,
  transferOutKind,
  requireGoodsKind,
  stockTakeKind,
];

/** The kinds of bill that take the lines of a partner's bill. */
export const exportTargets = kinds.map(({ type, title, routes, rights, ...kind }) => ({
  key: String(type),
  routeName: routes.form,
  labelI18nKey: title,
  right: rights.add,
  /** Sold at the prices and discounts of the goods. */
  isSale: (kind as Partial<BillKind>).prices === 'sale',
  /** Takes no returned goods, whose quantities are negative. */
  isCount: type === stockTakeKind.type,
}));

export type ExportTarget = (typeof exportTargets)[number];
