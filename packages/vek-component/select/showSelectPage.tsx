/*
 * Puts `SelectView` into a tall sheet and gives both the same `close`, so the sheet's own closing
 * and a finished choice end the same way. The two shortcuts add a preset to the caller's config.
 */
import { slideModal } from '@client/base/dialogs/slideModal';
import { Keyboard } from 'react-native';
import { TallSheet } from '../dialogs/TallSheet';
import type { SelectConfig } from './SelectConfig';
import { SelectView } from './SelectView';
import { LOCATION_SELECT_CONFIG, SHOP_SELECT_CONFIG } from './selectConfigs';

/** Opens the select page as a bottom sheet. */
export function showSelectPage(config: SelectConfig): void {
  Keyboard.dismiss();
  const close = () => sheet.hide();
  const sheet = slideModal.show(
    <TallSheet title={config.title} showMenuSeparate={false} onClose={close}>
      <SelectView config={{ ...config, isShowInModal: true }} onClose={close} />
    </TallSheet>,
  );
}

/**
 * The caller's fields win, each as a whole: passing `api` replaces the preset's address and
 * parameters together.
 */
export const showShopSelectPage = (config: SelectConfig) =>
  showSelectPage({ ...SHOP_SELECT_CONFIG, ...config });

export const showLocationSelectPage = (config: SelectConfig) =>
  showSelectPage({ ...LOCATION_SELECT_CONFIG, ...config });
