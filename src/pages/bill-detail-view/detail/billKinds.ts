import { i18n } from '@client/base/i18n/i18n';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { ServerBillType } from '@client/contract/bills';
import { BillType } from '@/billing/BillType';
import { allKinds, kindOfServerType } from '@/billing/kinds/allKinds';
import type { BillKind } from '@/billing/kinds/defineKind';
import type { KindDetail } from '@/billing/kinds/KindDetail';
import { saleKind } from '@/billing/kinds/sale';
import type { BizParamsStore } from '@/core/params/BizParamsStore';

const { load, header } = saleKind.detail;

/** Any other kind is read like a sales bill, and has no actions. */
export const otherDetail: KindDetail = { load, header, actions: {} };
export const otherKind: BillKind = {
  type: BillType.Sale,
  serverType: ServerBillType.sale,
  side: 'sale',
  event: saleKind.event,
  changes: [],
};

/** Whether the user may see the amounts of a bill with this server type. */
export function showsAmounts(serverType: number | string | undefined, params: BizParamsStore): boolean {
  return params.isShowMoney() && (kindOfServerType(serverType)?.moneyRight?.(params) ?? true);
}

const named = (title: TextKey) => ({
  get name() {
    return i18n.t(title);
  },
});

/** The display names of the bill kinds, in the current language. */
export const BillTypeMap: Partial<Record<BillType, { readonly name: string }>> = Object.fromEntries(
  allKinds.flatMap(({ type, title }) => (title ? [[type, named(title)]] : [])),
);
