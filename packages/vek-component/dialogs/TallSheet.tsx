import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { pageColumn } from '@client/ui/theme/pageColumn';
import { StyleSheet } from 'react-native';
import { ModalWrap, type ModalWrapProps } from './ModalWrap';

/** A bottom sheet of 80 % of the window's height. It shrinks above the keyboard and is a centred column on pads. */
export function TallSheet({ style, ...props }: ModalWrapProps) {
  const { height } = useWindowDimensions();
  return <ModalWrap safeArea {...props} style={[styles.sheet, { height: 0.8 * height }, style]} />;
}

const styles = StyleSheet.create({
  sheet: { flexShrink: 1, ...pageColumn },
});
