import { singleton } from '@client/base/container/storeContainer';
import { send, sender } from '@client/base/request/send';
import { replenishOps } from '@client/contract/replenish';
import { countedSender } from '@/core/usage/countedSender';

/** Goods to buy again, and the cart in which a shop collects them. Every member may be called without the instance. */
@singleton()
export class ReplenishApi {
  fetchReplenishList = sender(replenishOps.styles);
  fetchPreReplenishSkuList = sender(replenishOps.skus);
  getProviderList = sender(replenishOps.providers);

  addReplenishList = sender(replenishOps.addToCart);
  fetchReplenishDetail = () => send(replenishOps.cart, {});
  deleteReplenishSku = sender(replenishOps.removeFromCart);
  saveReplenishOrder = countedSender(replenishOps.saveCart, { key: 'purchage-order-by-replenish' });
}
