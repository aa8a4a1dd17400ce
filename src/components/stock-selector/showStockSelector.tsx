import type { LayerHandle } from '@client/base/dialogs/layers';
import { slideModal } from '@client/base/dialogs/slideModal';
import { Keyboard } from 'react-native';
import { StockSelector, type StockSelectorProps } from './StockSelector';

/** Opens the location picker. The choice comes back through `onChange`. */
export function showStockSelector(props: StockSelectorProps): LayerHandle {
  Keyboard.dismiss();
  const sheet = slideModal.show(<StockSelector {...props} handleClose={() => sheet.hide()} />, {
    slideModalType: 'bottom',
    maskClosable: false,
    isSwipeable: false,
    onCode: props.onCode,
    onModalDidHidden: props.onHidden,
  });
  return sheet;
}
