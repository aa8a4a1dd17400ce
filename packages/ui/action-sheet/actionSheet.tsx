import { slideModal } from '@client/base/dialogs/slideModal';
import { type ComponentType, type PropsWithChildren } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { sheetColumn } from '../theme/sheetColumn';
import { ActionSheetView } from './ActionSheetView';

export interface ActionSheetOptions {
  title?: string;
  /** Top to bottom. */
  options: readonly string[];
  /** Adds a row under the options, which reports an index behind theirs. */
  cancelText?: string;
  /** The option that deletes or ends something. */
  destructiveIndex?: number;
}

type SafeAreaContainer = ComponentType<PropsWithChildren<{ style?: StyleProp<ViewStyle> }>>;

let Container: SafeAreaContainer = View;

/** A sheet of options at the bottom edge. */
export const actionSheet = {
  /** Reports the option chosen, the top one as 0. A sheet that is closed in another way reports nothing. */
  showActionSheetWithOptions(options: ActionSheetOptions, onSelect: (index: number) => void): void {
    const sheet = slideModal.show(
      <ActionSheetView
        {...options}
        Container={Container}
        onSelect={(index) => {
          sheet.hide();
          onSelect(index);
        }}
      />,
      { isSwipeable: true, containerStyle: sheetColumn },
    );
  },

  /** The view that sheets draw in from now on. */
  setSafeAreaContainer(component: SafeAreaContainer): void {
    Container = component;
  },
};
