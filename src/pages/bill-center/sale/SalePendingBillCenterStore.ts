import { container, injectable } from '@client/base/container/storeContainer';
import type { PendingBillRow } from '@client/contract/bills';
import type { TableListCellItem } from '@/components/table-list-cell/TableListCellItem';
import { UserStore } from '@/core/session/UserStore';
import { SalePendingBillListStore } from '@/pages/pending-bills/SalePendingBillListStore';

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
    const subTitle = isMultiShop ? `${bill.shopname} | ${bill.staffName}` : bill.staffName;
    return { ...row, header: { ...row.header, subTitle } };
  }
}
