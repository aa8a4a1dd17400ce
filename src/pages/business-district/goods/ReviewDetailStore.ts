import { injectable } from '@client/base/container/storeContainer';
import { fetchSuggestedGoods } from '../partnerApi';
import { PartnerGoodsStore } from './PartnerGoodsStore';

/** The links that the service found by style number. */
@injectable()
export class ReviewDetailStore extends PartnerGoodsStore {
  protected fetchGoods = fetchSuggestedGoods;
}
