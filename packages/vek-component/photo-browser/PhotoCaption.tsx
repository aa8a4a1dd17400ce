import { joinTexts } from '@client/base/i18n/joinTexts';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';

interface PhotoCaptionProps {
  code?: string;
  name?: string;
  /** The colour that the photo shows. */
  colorName?: string;
  fontSize: number;
  containerStyle?: StyleProp<ViewStyle>;
}

/** An overlay that names the goods in a photo. Renders nothing without that information. */
export function PhotoCaption({
  code = '',
  name = '',
  colorName,
  fontSize,
  containerStyle,
}: PhotoCaptionProps) {
  if (!code && !name && !colorName) return null;
  const text = [styles.text, { fontSize }];
  return (
    <View style={[styles.row, containerStyle]} pointerEvents="none">
      <View style={styles.box}>
        <EText numberOfLines={1} style={[text, { maxWidth: colorName ? '70%' : '100%' }]}>
          {joinTexts([code, name], '  ')}
        </EText>
        {colorName && (
          <View style={styles.color}>
            <View style={styles.bar} />
            <EText numberOfLines={1} style={[text, styles.colorName]}>
              {colorName}
            </EText>
          </View>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center' },
  box: {
    height: 36,
    minWidth: 100,
    maxWidth: '96%',
    paddingHorizontal: 12,
    borderRadius: 8,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, 0.20)',
  },
  // The shadow keeps the text readable on a white background.
  text: { color: '#ffffff', textAlign: 'center', textShadowColor: '#000000', textShadowRadius: 3 },
  color: { maxWidth: '30%', flexDirection: 'row', alignItems: 'center' },
  colorName: { flexShrink: 1 },
  bar: { width: 2, height: 10, marginHorizontal: 8, backgroundColor: '#ffffff' },
});
