/*
 * Adapts the rows of the inherited pending-bill list: the parent class builds the row, and this
 * class then replaces its subtitle and narrows its actions.
 */
import { container, injectable } from '@client/base/container/storeContainer';
import { joinTexts } from '@client/base/i18n/joinTexts';
import type { PendingBillRow } from '@client/contract/bills';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { UserStore } from '@/core/session/UserStore';
import { SalePendingBillListStore } from '@/pages/pending-bills/SalePendingBillListStore';

/** Actions with an icon stand below the row, and need no swipe. */
const ICONS = { share: 'share', print: 'print', disable: 'delete' } as const;

/** The pending sales bills, with their shop and clerk below the customer. */
@injectable()
export class SalePendingBillCenterStore extends SalePendingBillListStore {
  protected override get searchTypeKey(): string {
    return 'SaleListByPendingSearchLabel';
  }

  protected override originFacts(): [] {
    return [];
  }

  override getItemFormModel(bill: PendingBillRow): TableListCellItem<PendingBillRow> {
    const row = super.getItemFormModel(bill);
    const { isMultiShop } = container.resolve(UserStore);
    const subTitle = isMultiShop ? joinTexts([bill.shopname, bill.staffName], ' | ') : bill.staffName;
    // The order follows ICONS, not the parent's list. An action that the parent did not offer is
    // skipped, and one without an icon here is dropped, so a row with only print and disable gets
    // the icons 'print' and 'delete', in that order.
    const offered = Object.entries(ICONS).flatMap(([key, iconSrc]) => {
      const action = row.swipeoutItems?.find((each) => each.key === key);
      return action ? [{ ...action, iconSrc }] : [];
    });
    return { ...row, header: { ...row.header, subTitle }, swipeoutItems: offered };
  }
}
