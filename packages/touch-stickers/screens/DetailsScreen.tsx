/*
 * Loads a sticker by its code and draws a tile for each of its functions. The loaded value decides
 * the title and the loading state, while the tiles come from the shared sticker store, so a
 * function saved or sorted on a later page shows here through the observer. Pressing a tile edits
 * that function, and both edit buttons open the sort page.
 */
import { useInsets } from '@client/base/window/useInsets';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { FuncItemCell } from '../cells/details/FuncItemCell';
import { SlogenView } from '../cells/SlogenView';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditButton } from '../controls/EditButton';
import { ThrottleButton } from '../controls/ThrottleButton';
import { useTouchStickerStore } from '../stores/TouchStickerStore';
import { useEditFunc } from '../useEditFunc';
import { usePackageNavigation, usePageParams } from '../usePackageNavigation';
import { useStickerDetails } from '../useStickerDetails';
import { TouchStickerPage } from './TouchStickerPage';

/** What a sticker offers. */
export const DetailsScreen = observer(function DetailsScreen() {
  const { code } = usePageParams('TouchStickerDetails');
  const styles = useTouchStickerThemedStyle().details;
  const { details, sort } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  const { bottom } = useInsets();
  const { value, error, reload } = useStickerDetails(code);
  const { funcs } = useTouchStickerStore();
  // Tiles pass the function they show along with its type; the sort page passes a type alone when
  // it adds one.
  const editFunc = useEditFunc(code);
  const openSort = () => navigation.navigate('TouchStickerSort', { code });
  // The title falls back with ||, so an empty name gives the general title just as a missing one
  // does. The floating button sits in the fixed slot, outside the scrolling content, and is raised
  // by the bottom inset.
  return (
    <TouchStickerPage
      title={value?.name || details.title}
      status={{ loading: !value, error, onRetry: reload }}
      fixed={
        <ThrottleButton
          aria-label={sort.functionAddOrSortTips}
          style={[styles.floating, { marginBottom: bottom }]}
          onPress={openSort}
        >
          <IconFont name="edit" size={24} color={styles.floatingIcon.color} />
        </ThrottleButton>
      }
    >
      <SlogenView />
      <View style={styles.tiles}>
        {funcs.map((func) => (
          <FuncItemCell key={func.type} func={func} toEdit={() => editFunc(func.type, func)} />
        ))}
      </View>
      <EditButton onPress={openSort} />
    </TouchStickerPage>
  );
});
