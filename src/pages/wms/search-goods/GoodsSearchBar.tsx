import { ListSearchBar } from '@client/vek-component/list/ListSearchBar';
import { observer } from 'mobx-react-lite';
import type { LocatedGoodsStore } from './LocatedGoodsStore';

interface GoodsSearchBarProps {
  store: LocatedGoodsStore;
  /** The page handles scanned codes, also those that are scanned into the field. */
  takesCodes?: boolean;
}

/** The search text and the field that it is looked for in. */
export const GoodsSearchBar = observer(function GoodsSearchBar({ store, takesCodes }: GoodsSearchBarProps) {
  return (
    <ListSearchBar
      filterHidden
      codesLeaveField={takesCodes}
      value={store.searchText}
      placeholder={store.searchPlaceholder}
      onChangeText={(text) => store.setSearchText(text)}
      filterTypeProps={{
        options: store.dropDownMenus,
        selectedIndex: store.activeItemIndex,
        onSelect: (index) => store.setActiveItemIndex(index),
      }}
    />
  );
});
