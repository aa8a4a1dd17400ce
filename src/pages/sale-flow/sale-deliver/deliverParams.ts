import type { DeliverType } from '@client/contract/DeliverType';
import type { OwedFilter, OwedGrouping } from '@client/contract/owedGoods';
import type { Id } from '@client/contract/session';
import type { CustomerObj } from '@/pages/information/customer-info/CustomerInfoParams';

export interface OwedDeliveryParams {
  /** Shows only what this customer is owed. */
  customerItem?: CustomerObj;
  /** Defaults to the company's delivery mode. */
  deliverType?: DeliverType;
  /** The shops that the filter starts with. Ids and names are joined by ",". */
  shopId?: string;
  shopName?: string;
}

/** One customer or one style, with further filters. It is also the filter of the request. */
export interface DeliverDetailParams extends Partial<OwedFilter> {
  disType: OwedGrouping.customer | OwedGrouping.style;
  dwName?: string;
}

export interface WaitDeliverParams {
  deliverType?: DeliverType;
  /** Opened from the page that delivers owed goods. */
  isFromNewOwe?: boolean;
  /** The customer and the style that the list starts with. */
  dwxx?: { dwId: Id; dwName?: string };
  style?: { styleId: Id; styleName?: string };
}
