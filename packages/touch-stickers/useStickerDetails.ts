import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import type { StickerDetails } from './contract/records';
import { useTouchStickerHandler } from './contract/useTouchSticker';
import { useTouchStickerStore } from './stores/TouchStickerStore';

/** Loads a sticker, and puts its functions into the store. */
export function useStickerDetails(code: string) {
  const handler = useTouchStickerHandler();
  const store = useTouchStickerStore();
  return useLoaded(async (): Promise<Partial<StickerDetails>> => {
    store.open(code);
    const { data = {} }: { data?: Partial<StickerDetails> } = await handler.loadDetails({ code });
    // Another sticker may have been opened meanwhile.
    if (store.code === code) {
      store.setFuncs(data.funcs ?? []);
      if (data.shopInfo) store.setShopInfo(data.shopInfo);
    }
    return data;
  }, code);
}
