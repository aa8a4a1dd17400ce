import { singleton } from '@client/base/container/storeContainer';
import type { PriceType } from '@client/contract/session';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { UserStore } from '@/core/session/UserStore';

/** The company's price types, and which of them the user may use. */
@singleton()
export class CommonSvc {
  constructor(
    private readonly userStore: UserStore,
    private readonly bizParamsStore: BizParamsStore,
  ) {}

  get filterAvailablePriceTypeItems(): PriceType[] {
    return this.userStore.availablePriceTypeItems.filter(
      ({ sid }) => this.bizParamsStore.hasSensitiveFieldsPermission(`stdprice${sid}`).val === '1',
    );
  }

  get filterAvailablePriceTypeExtraItems(): PriceType[] {
    return this.bizParamsStore.isShowExtPrice() ? this.userStore.availablePriceTypeExtraItems : [];
  }

  /** What a price type chooser offers: the standard types, then the extra ones. */
  get selectablePriceTypes(): PriceType[] {
    return [...this.filterAvailablePriceTypeItems, ...this.filterAvailablePriceTypeExtraItems];
  }

  /** The same with the types that the user may not see. */
  get priceTypes(): PriceType[] {
    return [...this.userStore.availablePriceTypeItems, ...this.filterAvailablePriceTypeExtraItems];
  }
}
