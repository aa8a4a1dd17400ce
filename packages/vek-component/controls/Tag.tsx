/*
 * Draws a one-line label in a tinted or filled box. One colour drives the background, the border
 * and the text, except that filled tags have white text. Without a colour the box gets no
 * background. The same box and text serve both the plain view and the pressable variant.
 */
import { hexToRGBA } from '@client/base/util/appUtils';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';

interface TagProps {
  title?: string;
  color?: string;
  /** "whiteText" fills the tag with its colour. The others use a tint, and "outline" adds a border. */
  type?: 'normal' | 'whiteText' | 'outline';
  size?: 'normal' | 'small';
  touchable?: boolean;
  onPress?(): void;
  style?: StyleProp<ViewStyle>;
}

export function Tag({
  title,
  color,
  type = 'normal',
  size = 'normal',
  touchable = false,
  onPress,
  style,
}: TagProps) {
  const isFilled = type === 'whiteText';
  const isNormal = size === 'normal';
  // `style` comes last, so the caller can override the height, the background and the border.
  const box = [
    styles.tag,
    { minHeight: isNormal ? 20 : 16, backgroundColor: isFilled ? color : color && hexToRGBA(color, 0.1) },
    type === 'outline' && { borderWidth: 0.5, borderColor: color },
    style,
  ];
  const text = (
    <EText numberOfLines={1} style={{ fontSize: isNormal ? 12 : 10, color: isFilled ? '#fff' : color }}>
      {title}
    </EText>
  );
  // `onPress` has no effect unless `touchable` is set.
  if (!touchable) return <View style={box}>{text}</View>;
  return (
    <Pressable role="button" hitSlop={12} style={box} onPress={onPress}>
      {text}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  tag: { justifyContent: 'center', paddingHorizontal: 4, borderRadius: 4 },
});
