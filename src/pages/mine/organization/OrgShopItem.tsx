/*
 * Draws a shop as the header of its staff, with buttons that depend on the staff count and on
 * whether the shop is disabled. It holds no state: each press goes to a callback of the caller.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { ActivityIndicator } from 'react-native';
import { ShopLogo } from '../shop/ShopLogo';
import { isDisabled } from './enabling';
import type { OrgShop } from './OrganizationStore';
import { OrgRow } from './OrgRow';

interface OrgShopItemProps {
  data: OrgShop;
  staffCount: number;
  isLoadingStaff: boolean;
  isDisplayStaff: boolean;
  onShopClick(): void;
  onAddStaffClick(): void;
  onToggleStaffClick(): void;
  onOperateShopClick(): void;
}

/**
 * Staff rows use their bare id as key. The prefix keeps shop 7 ("shop_7") apart from staff member
 * 7, so only one of them is highlighted. The page must be opened with this same key.
 */
export const shopRowKey = ({ id }: OrgShop) => `shop_${id}`;

/**
 * The callbacks are gathered in `on`, apart from the data.
 */
export function OrgShopItem({ data, staffCount, isLoadingStaff, isDisplayStaff, ...on }: OrgShopItemProps) {
  const { t } = useTranslation();
  // A shop without staff has nothing to fold, so that button is left out. A disabled shop can't
  // get new staff from here, but keeps its menu, which is the way to enable it again. The labels
  // end with the shop's name, since the same icons repeat for every shop.
  return (
    <OrgRow
      record={data}
      rowKey={shopRowKey(data)}
      picture={<ShopLogo shop={data} size={40} />}
      facts={[t('_org.staffCount', { count: staffCount })]}
      onPress={on.onShopClick}
    >
      {isLoadingStaff && <ActivityIndicator />}
      {staffCount > 0 && (
        <HeaderIcon
          name={isDisplayStaff ? 'unfold' : 'open'}
          label={punctuate`${t(isDisplayStaff ? '_org.hideStaff' : '_org.showStaff')}：${data.name}`}
          onPress={on.onToggleStaffClick}
        />
      )}
      {!isDisabled(data) && (
        <HeaderIcon
          name="add"
          label={punctuate`${t('addStaff')}：${data.name}`}
          onPress={on.onAddStaffClick}
        />
      )}
      <HeaderIcon name="more" label={punctuate`${t('more')}：${data.name}`} onPress={on.onOperateShopClick} />
    </OrgRow>
  );
}
