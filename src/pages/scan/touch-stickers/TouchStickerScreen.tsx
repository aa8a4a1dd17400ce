/*
 * Connects the sticker package to the app's navigation: the route's name selects the page, and its
 * parameters supply the code and may replace the configuration and services.
 */
import { TouchStickerFlow } from '@client/touch-stickers/TouchStickerFlow';
import { useState } from 'react';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { stickerServices } from './stickerServices';
import { TouchStickersConfig } from './TouchStickersConfig';

type FirstPage = 'TouchStickerBind' | 'TouchStickerDetails' | 'TouchStickerShare' | 'TouchStickerStat';

/** The sticker package, opened at the page that the route names. */
export function TouchStickerScreen({ route, navigation }: ScreenProps<FirstPage>) {
  const { code, config, other = stickerServices } = route.params;
  // The initialiser runs once, so later renders keep the same configuration and handler instead of
  // creating new ones.
  const [ownConfig] = useState(() => config ?? new TouchStickersConfig());
  return (
    <TouchStickerFlow
      page={route.name}
      code={code}
      config={ownConfig}
      other={other}
      onBack={() => navigation.canGoBack() && navigation.goBack()}
    />
  );
}
