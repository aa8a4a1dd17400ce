/*
 * Lists the package's pages with the parameters each takes, and gives typed access to navigation
 * and to the current page's parameters.
 */
import { useParams } from '@client/vek-component/flow/useParams';
import { useNavigation, useRoute } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { Shop, Sticker } from './contract/records';
import type { ActionType } from './stores/ActionType';

interface OfSticker {
  code: string;
}

/** The package's pages with their parameters. */
export type TouchStickerPages = {
  TouchStickerBind: OfSticker;
  TouchStickerBindSuccess: OfSticker;
  TouchStickerDetails: OfSticker;
  TouchStickerEdit: OfSticker & { type: ActionType };
  TouchStickerRecords: undefined;
  /**
   * A callback can't be serialised, so this page can't be restored from saved navigation state
   * with its parameters intact.
   */
  TouchStickerSelection: { onSelect?(sticker: Sticker): void };
  TouchStickerShare: OfSticker;
  TouchStickerShopSelection: { shops: readonly Shop[]; chosenId?: string; onSelect(shop: Shop): void };
  TouchStickerSort: OfSticker;
  TouchStickerStat: OfSticker;
  TouchStickerWechatTips: undefined;
};

export const usePackageNavigation = () => useNavigation<StackNavigationProp<TouchStickerPages>>();

/** The parameters of the enclosing page. Those of the flow's first page come from the host. */
export function usePageParams<Name extends keyof TouchStickerPages>(_name: Name): TouchStickerPages[Name] {
  // `_name` is there just to select the return type.
  const given = useParams()?.bizParams;
  // The route wins: code 'A' from the flow and 'B' from the route give 'B'. Either side may be
  // undefined, as spreading that adds nothing. The cast checks nothing at run time.
  return { ...given, ...useRoute().params } as TouchStickerPages[Name];
}
