import { isOffered } from './contract/Handler';
import type { StickerFunc } from './contract/records';
import { useTouchStickerHandler } from './contract/useTouchSticker';
import type { ActionType } from './stores/ActionType';
import { useTouchStickerStore } from './stores/TouchStickerStore';
import { usePackageNavigation } from './usePackageNavigation';

/** Opens the editor of one of the sticker's functions, or of a new one: the host's, or else the package's. */
export function useEditFunc(code: string) {
  const handler = useTouchStickerHandler();
  const store = useTouchStickerStore();
  const navigation = usePackageNavigation();
  return (type: ActionType, func?: StickerFunc): void => {
    if (isOffered(handler, 'customEdit')) handler.customEdit(code, type, func, store.putFunc);
    else navigation.navigate('TouchStickerEdit', { code, type });
  };
}
