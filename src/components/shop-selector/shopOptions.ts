import { i18n } from '@client/base/i18n/i18n';
import { sameId } from '@client/base/util/sameId';
import type { Id, ShopEntry } from '@client/contract/session';
import { StorageType } from '@client/contract/values';
import type { OptionChip } from '@client/vek-component/drop-sheet/OptionChips';

export interface ShopChoice {
  name: string;
  /** The shop's id; 0 means all shops. */
  value: Id;
}

export type ShopOption = OptionChip<Id>;

export interface ShopOffer {
  shopData?: readonly ShopEntry[];
  showAllShop?: boolean;
  hideDefectiveLoc?: boolean;
}

const ALL_SHOPS = 0;
const isAll = (id?: Id) => !id || sameId(id, ALL_SHOPS);

/** Splits the joined ids. An empty value means all shops. */
const idsOf = (chosen: Id = '') => (String(chosen) || String(ALL_SHOPS)).split(',');

/** The options, with the chosen ones marked. */
export function shopOptions(chosen: Id | undefined, offer: ShopOffer): ShopOption[] {
  const { shopData = [], showAllShop = true, hideDefectiveLoc = false } = offer;
  const shops = shopData.filter(
    ({ id, typeid }) =>
      !(showAllShop && isAll(id)) && !(hideDefectiveLoc && Number(typeid) === StorageType.defective_storage),
  );
  const all = showAllShop ? [{ id: ALL_SHOPS, name: i18n.t('allShops') }] : [];
  const ids = idsOf(chosen);
  return [...all, ...shops].map(({ id, name }) => ({
    value: id,
    title: name,
    checked: ids.includes(String(id)),
  }));
}

/** Toggles one option. "All shops" and single shops are mutually exclusive. */
export function toggleShop(options: readonly ShopOption[], value: Id): ShopOption[] {
  return options.map((option) => {
    if (option.value === value) return { ...option, checked: !option.checked };
    return isAll(option.value) || isAll(value) ? { ...option, checked: false } : option;
  });
}

/** Marks every single shop, or none when all of them are marked. */
export function markAllShops(options: readonly ShopOption[]): ShopOption[] {
  const checked = options.some((option) => !isAll(option.value) && !option.checked);
  return options.map((option) => ({ ...option, checked: checked && !isAll(option.value) }));
}
