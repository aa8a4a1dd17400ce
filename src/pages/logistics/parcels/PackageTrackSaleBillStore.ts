import { injectable } from '@client/base/container/storeContainer';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { BillFormSectionType, itemText } from '@/billing/items/billFormItem';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';

/** A saved sales bill whose parcel is tracked. Nothing on it can be changed, so further facts show only if it has them. */
@injectable()
export class PackageTrackSaleBillStore extends SaleBillFormStore {
  protected buildItems(bill?: SaleBillRecord) {
    return super.buildItems(bill).map((item) => {
      const isEmpty = item.groupName === BillFormSectionType.accessary && !itemText(item);
      return Object.assign(item, { disabled: true, hidden: item.hidden || isEmpty });
    });
  }
}
