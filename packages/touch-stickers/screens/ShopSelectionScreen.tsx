/*
 * Filters the shops passed in as a page parameter by a search text and keeps a provisional choice
 * until the user confirms. Nothing is loaded here; the result goes back through the onSelect
 * parameter. Leaving by the mask drops the choice.
 */
import { containsText } from '@client/base/util/containsText';
import { useComposedText } from '@client/platform/keyboard/useComposedText';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useState } from 'react';
import { FlatList, View } from 'react-native';
import { ShopItemCell } from '../cells/ShopItemCell';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { BottomSheetPage } from './BottomSheetPage';

/** Chooses the shop of a sticker. */
export function ShopSelectionScreen() {
  const { shops, chosenId, onSelect } = usePageParams('TouchStickerShopSelection');
  const styles = useTouchStickerThemedStyle();
  const { shopSelection } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  // Starts from the opener's current shop, matched by id. It stays undefined if there was no
  // choice or the id is not in the list.
  const [chosen, setChosen] = useState(() => shops.find(({ id }) => id === chosenId));
  const [search, setSearch] = useState('');
  const typing = useComposedText(search, setSearch);
  // Only the view is filtered. A chosen shop that the search hides remains chosen and is what
  // confirm returns.
  const found = shops.filter(({ name }) => containsText(name, search));

  // The opener gets the shop before this page closes. Confirming without a choice only closes it,
  // leaving the opener's value alone.
  function confirm() {
    if (chosen) onSelect(chosen);
    navigation.goBack();
  }

  // The empty hint depends on shops, not on found, so a search without matches shows a blank list.
  // First and last are counted within found, so they follow the filter. Handled taps let a row be
  // pressed while the keyboard is open.
  return (
    <BottomSheetPage title={shopSelection.title} onConfirm={confirm}>
      <View style={styles.shopSelection.search}>
        <ETextInput
          aria-label={shopSelection.search}
          placeholder={shopSelection.search}
          style={styles.shopSelection.searchText}
          {...typing}
        />
      </View>
      <FlatList
        data={found}
        keyExtractor={({ id }) => id}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.shopSelection.list}
        ListEmptyComponent={
          shops.length ? undefined : <EText style={styles.common.hintText}>{shopSelection.empty}</EText>
        }
        renderItem={({ item, index }) => (
          <ShopItemCell
            item={item}
            isFirst={index === 0}
            isLast={index === found.length - 1}
            isSelected={item.id === chosen?.id}
            onPress={() => setChosen(item)}
          />
        )}
      />
    </BottomSheetPage>
  );
}
