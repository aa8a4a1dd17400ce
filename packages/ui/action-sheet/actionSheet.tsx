import { slideModal } from '@client/base/dialogs/slideModal';
import { type ComponentType, type PropsWithChildren } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { sheetColumn } from '../theme/sheetColumn';
import { ActionSheetView } from './ActionSheetView';

export interface ActionSheetOptions {
  title?: string;
  /** Top to bottom. */
  options: readonly string[];
  /** Adds a cancel row below the options. Its index follows the last option's. */
  cancelText?: string;
  /** Index of the destructive option. */
  destructiveIndex?: number;
}

type SafeAreaContainer = ComponentType<PropsWithChildren<{ style?: StyleProp<ViewStyle> }>>;

let Container: SafeAreaContainer = View;

export const actionSheet = {
  /**
   * Calls `onSelect` with the chosen index. It is not called if the sheet is closed in another way. `onHidden` is called
   * in both cases, once the sheet is gone.
   */
  showActionSheetWithOptions(
    options: ActionSheetOptions,
    onSelect: (index: number) => void,
    onHidden?: () => void,
  ): void {
    const sheet = slideModal.show(
      <ActionSheetView
        {...options}
        Container={Container}
        onSelect={(index) => {
          sheet.hide();
          onSelect(index);
        }}
      />,
      { isSwipeable: true, containerStyle: sheetColumn, onModalDidHidden: onHidden },
    );
  },

  /** Sets the container component for subsequent sheets. */
  setSafeAreaContainer(component: SafeAreaContainer): void {
    Container = component;
  },
};
