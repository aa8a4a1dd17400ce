import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { ModalWrap, type ModalWrapProps } from './ModalWrap';

/** A bottom sheet of 80 % of the window's height, on pads a centred column. */
export function TallSheet({ style, ...props }: ModalWrapProps) {
  const { height } = useWindowDimensions();
  return <ModalWrap safeArea {...props} style={[pageColumn, { height: 0.8 * height }, style]} />;
}
