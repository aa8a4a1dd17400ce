import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { type LayerHandle, type LayerOptions, layers } from './layers';

export interface SlideModalOptions {
  /** The edge that the sheet slides in from. */
  slideModalType?: 'bottom' | 'right';
  /** A tap outside closes the sheet, unless this is false. */
  maskClosable?: boolean;
  /** A swipe back to its edge closes the sheet. */
  isSwipeable?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  /** Takes the codes that are scanned while the sheet covers a page that takes scans. */
  onCode?: (code: string) => unknown;
  onModalDidShow?: () => void;
  /** Called after the sheet has closed, for any reason. */
  onModalDidHidden?: () => void;
}

const styles = StyleSheet.create({
  bottom: { justifyContent: 'flex-end', alignItems: 'stretch' },
  right: { justifyContent: 'flex-start', alignItems: 'flex-end' },
});

const edges = {
  bottom: { animationIn: 'slideInUp', animationOut: 'slideOutDown' },
  right: { animationIn: 'slideInRight', animationOut: 'slideOutRight' },
} satisfies Record<string, Partial<LayerOptions>>;

/** Sheets that slide in from an edge, above all screens. */
export const slideModal = {
  show(element: ReactElement, options: SlideModalOptions = {}): LayerHandle {
    const { slideModalType = 'bottom', maskClosable = true, isSwipeable = false } = options;
    return layers.open('panel', element, {
      ...edges[slideModalType],
      maskClosable,
      isSwipeable,
      onCode: options.onCode,
      containerStyle: [styles[slideModalType], options.containerStyle],
      onShown: options.onModalDidShow,
      onHidden: options.onModalDidHidden,
    });
  },

  /** Closes the topmost sheet or modal and resolves when it has closed. */
  hide: (): Promise<void> => layers.closeTopPanel(),
};
