/*
 * Builds the titled explanation of the page's stock: one item names the shop it belongs to, and at
 * most one more tells how stock is counted. Both are looked up from the store at the same time,
 * and the shop comes first in the result.
 */
import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { isIdSet } from '@client/base/util/isIdSet';
import { sameId } from '@client/base/util/sameId';
import type { SelectMatDetailStore as Store } from '../detail/SelectMatDetailStore';
import type { Description } from './InventoryDescription';

async function shopItem({ bill, userStore }: Store) {
  const { user } = userStore;
  const { invid } = bill;
  kwlog(`shopItem = ${invid}`);
  // The user's own shop, or a bill without a shop, costs no request, as its details come with the
  // user.
  const shop =
    isIdSet(invid) && !sameId(invid, user?.invid)
      ? await userStore.loadShopDetailMessage(invid)
      : user?.shopDetailsMessage;
  const name = shop?.show_bindinvid || shop?.name;
  return {
    title: i18n.t('stockShop'),
    value: i18n.t(shop?.show_bindinvid ? 'bindShopTip' : 'curShopTip', { name }),
  };
}

async function countingItems({ bizParamsStore, bizParmApi }: Store) {
  const rule = Number(bizParamsStore.getStockSubOrderNum());
  // A setting that is no number becomes NaN, fails the comparison and ends here without a request,
  // as does rule 2 with separate sales.
  if (!(rule > 0) || (rule === 2 && bizParamsStore.getUseSaleSeparate())) return [];
  const { valList } = await bizParmApi.fecthSysParamDetail({ code: 'sc_stockSubOrderNum' });
  const option = valList?.find(({ sid }) => Number(sid) === rule);
  return option
    ? [
        {
          title: i18n.t('howStockIsCounted'),
          value: punctuate`${i18n.t('currentSettingPrefix')}【${option.name}】`,
        },
      ]
    : [];
}

/** Which shop the page's stock is of, and how it is counted. Rejects when a request fails. */
export async function describeStock(store: Store): Promise<Description> {
  const [shop, counting] = await Promise.all([shopItem(store), countingItems(store)]);
  return { title: i18n.t('aboutStock'), items: [shop, ...counting] };
}
