/*
 * Offers the stickers already in the shared list store and returns the confirmed one through the
 * onSelect parameter. It loads nothing itself, so the opener has to have filled the store.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { FlatList } from 'react-native';
import { TouchStickerCell } from '../cells/TouchStickerCell';
import type { Sticker } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { useTouchStickerListStore } from '../stores/TouchStickerListStore';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { BottomSheetPage } from './BottomSheetPage';

/** Chooses one of the user's stickers. */
export const TouchStickerSelectionScreen = observer(function TouchStickerSelectionScreen() {
  const { onSelect } = usePageParams('TouchStickerSelection');
  const { items } = useTouchStickerListStore();
  const { touchStickerSelection: styles } = useTouchStickerThemedStyle();
  const { touchStickerSelection } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  // Begins empty on each opening, as the opener passes no current choice.
  const [chosen, setChosen] = useState<Sticker>();

  // Without a choice, or without a callback, confirming just closes the page.
  function confirm() {
    if (chosen) onSelect?.(chosen);
    navigation.goBack();
  }

  // The choice is passed as extraData because the rows depend on it while data stays the same.
  // Rows are matched by code, which is also their key and so must be unique.
  return (
    <BottomSheetPage title={touchStickerSelection.title} onConfirm={confirm}>
      <FlatList
        data={items}
        extraData={chosen}
        keyExtractor={({ code }) => code}
        contentContainerStyle={styles.list}
        renderItem={({ item }) => (
          <TouchStickerCell item={item} isSelected={item.code === chosen?.code} onPress={setChosen} />
        )}
      />
    </BottomSheetPage>
  );
});
