import type { DefaultConfig } from './Config';
import type { HostServices } from './TouchStickerContext';

export interface BindScreenParams {
  code: string;
  config?: DefaultConfig;
  other?: HostServices;
}

interface HostNavigation {
  push(route: 'TouchStickerBind', params: BindScreenParams): void;
}

/** Opens the form that binds a sticker. The host's route "TouchStickerBind" shows the package's pages. */
export function openBindScreen(
  code: string,
  config: DefaultConfig,
  navigation: HostNavigation,
  other: HostServices,
): void {
  navigation.push('TouchStickerBind', { code, config, other });
}
