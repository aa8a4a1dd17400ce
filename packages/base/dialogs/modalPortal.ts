import { isValidElement, type ReactElement, type ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { type AnimationIn, type AnimationOut, type LayerHandle, layers } from './layers';

export interface ModalOptions {
  /** A tap outside closes the modal, unless this is false. */
  maskClosable?: boolean;
  /** False shows and hides the modal at once. */
  animation?: boolean;
  animationIn?: AnimationIn;
  animationOut?: AnimationOut;
  /** Takes the place of an open modal of the same kind, which otherwise stays below. */
  unique?: boolean;
  /** Places the content in the window, centred without it; a background colour here is that of the mask. */
  containerStyle?: StyleProp<ViewStyle>;
  onModalDidShow?: () => void;
  /** Runs after the modal has gone, whatever closed it. */
  onModalDidHidden?: () => void;
}

type Parent = ReactElement<{ children?: ReactNode }>;

/** Whether two elements show the same thing, seen through the views around it. */
function sameKind(a: ReactNode, b: ReactNode): boolean {
  if (!isValidElement(a) || !isValidElement(b)) return !isValidElement(a) && !isValidElement(b);
  return a.type === b.type && sameKind((a as Parent).props.children, (b as Parent).props.children);
}

/** Modals above all screens; one shown over another leaves that open. */
export const modalPortal = {
  show(element: ReactElement, options: ModalOptions = {}): LayerHandle {
    const { animation = true, animationIn = 'fadeIn', animationOut = 'fadeOut', unique } = options;
    if (unique) {
      for (const open of layers.staying) if (sameKind(open.element, element)) layers.close(open.id);
    }
    return layers.open('panel', element, {
      maskClosable: options.maskClosable ?? true,
      animationIn: animation ? animationIn : undefined,
      animationOut: animation ? animationOut : undefined,
      containerStyle: options.containerStyle,
      onShown: options.onModalDidShow,
      onHidden: options.onModalDidHidden,
    });
  },

  /** Closes the topmost modal or sheet; settles when it has gone. */
  hide: (): Promise<void> => layers.closeTopPanel(),
};
