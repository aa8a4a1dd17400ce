import { getSmallProductLogoUrl } from '@client/base/config/networkConfig';
import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { PurchaseFlowApi } from '@/core/api/PurchaseFlowApi';
import { UserStore } from '@/core/session/UserStore';
import { ShareSvc } from '@/core/share/ShareSvc';

/** Shares a link to a purchase bill. Rejects when the bill cannot be read. */
export async function sharePurchaseBill(pk: string, shopLabel = i18n.t('shop')): Promise<void> {
  const api = container.resolve(PurchaseFlowApi);
  const [{ title, URL }, { show_shopid, totalnum }] = await Promise.all([
    api.fetchPurchaseBillShareInfo({ pk }),
    api.fetchPurchaseBillForm({ jsonparam: { pk } }),
  ]);
  const line = (label: string, value: string) => i18n.t('labelValue', { label, value });
  container.resolve(ShareSvc).shareBoard({
    title: String(title),
    url: URL,
    img: container.resolve(UserStore).user?.shopDetailsMessage?.logoUrl || getSmallProductLogoUrl(),
    text: `${line(shopLabel, show_shopid)}\n${line(i18n.t('num'), totalnum)}`,
  });
}
