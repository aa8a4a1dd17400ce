import { container } from '@client/base/container/storeContainer';
import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import { type BillFormItem, BillFormSectionType } from '@/billing/items/billFormItem';
import { shopItem } from '@/billing/items/itemMakers';
import { UserStore } from '@/core/session/UserStore';

/** The shop whose stock the goods enter. It stands above the goods if it isn't the user's own. */
export function receivingShopItem(bill: object | undefined, key: 'invid' | 'deliverInvid'): BillFormItem {
  const { user, hasShopChoice } = container.resolve(UserStore);
  const item = shopItem(bill, { key, title: i18n.t('purchaseReceivingShop') });
  const isOwn = !item.paramValue || sameId(item.paramValue, user?.invid);
  return isOwn
    ? Object.assign(item, { groupName: BillFormSectionType.accessary, hidden: !hasShopChoice })
    : item;
}
