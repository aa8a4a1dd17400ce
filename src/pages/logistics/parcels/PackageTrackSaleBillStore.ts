import { injectable } from '@client/base/container/storeContainer';
import type { SaleBillRecord } from '@client/contract/saleBills';
import { readOnlyItems } from '@/billing/items/readOnlyItems';
import { SaleBillFormStore } from '@/pages/sale-flow/sale-bill-form/SaleBillFormStore';

/** A saved sales bill whose parcel is tracked. Nothing on it can be changed. */
@injectable()
export class PackageTrackSaleBillStore extends SaleBillFormStore {
  protected get showsPoints(): boolean {
    return true;
  }

  protected buildItems(bill?: SaleBillRecord) {
    return readOnlyItems(super.buildItems(bill));
  }
}
