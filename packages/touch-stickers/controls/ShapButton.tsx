/*
 * Wraps a title in a pressable without throttling. Other pressable props are spread after the
 * button role, so a caller can replace even that.
 */
import { EText } from '@client/vek-component/text/EText';
import { Pressable, type PressableProps, type StyleProp, type TextStyle } from 'react-native';

interface ShapButtonProps extends Omit<PressableProps, 'children'> {
  title: string;
  textStyle?: StyleProp<TextStyle>;
}

/** A plain button with a title. */
export const ShapButton = ({ title, textStyle, ...touch }: ShapButtonProps) => (
  <Pressable role="button" {...touch}>
    <EText style={textStyle}>{title}</EText>
  </Pressable>
);
