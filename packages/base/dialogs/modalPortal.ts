import { isValidElement, type ReactElement, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { type AnimationIn, type AnimationOut, type LayerHandle, layers } from './layers';

export interface ModalOptions {
  /** A tap outside closes the modal, unless this is false. */
  maskClosable?: boolean;
  ignoresBackKey?: boolean;
  /** False disables the animation. */
  animation?: boolean;
  animationIn?: AnimationIn;
  animationOut?: AnimationOut;
  /** Replaces an open modal of the same kind instead of stacking on it. */
  unique?: boolean;
  /** Positions the content in the window (centred by default). A background colour here applies to the mask. */
  containerStyle?: StyleProp<ViewStyle>;
  onModalDidShow?: () => void;
  /** Called after the modal has closed, for any reason. */
  onModalDidHidden?: () => void;
}

type Parent = ReactElement<{ children?: ReactNode }>;

/** Whether two elements render the same component, ignoring wrapper views. */
function sameKind(a: ReactNode, b: ReactNode): boolean {
  if (!isValidElement(a) || !isValidElement(b)) return !isValidElement(a) && !isValidElement(b);
  return a.type === b.type && sameKind((a as Parent).props.children, (b as Parent).props.children);
}

/** Modals above all screens. Showing one leaves those below it open. */
export const modalPortal = {
  show(element: ReactElement, options: ModalOptions = {}): LayerHandle {
    const { animation = true, animationIn = 'fadeIn', animationOut = 'fadeOut', unique } = options;
    if (unique) {
      for (const open of layers.staying) if (sameKind(open.element, element)) layers.close(open.id);
    }
    return layers.open('panel', element, {
      maskClosable: options.maskClosable ?? true,
      ignoresBackKey: options.ignoresBackKey,
      animationIn: animation ? animationIn : undefined,
      animationOut: animation ? animationOut : undefined,
      containerStyle: options.containerStyle,
      onShown: options.onModalDidShow,
      onHidden: options.onModalDidHidden,
    });
  },

  /** Closes the topmost modal or sheet and resolves when it has closed. */
  hide: (): Promise<void> => layers.closeTopPanel(),
};
