/*
 * Shows a title and a note from the config's constants in the details style; with no props, a host
 * changes the text through its config alone.
 */
import { EText } from '@client/vek-component/text/EText';
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';

/** What a sticker is for. */
export function SlogenView() {
  const styles = useTouchStickerThemedStyle().details;
  const { details } = useTouchStickerConstant();
  return (
    <View style={styles.slogen}>
      <EText style={styles.slogenTitle}>{details.slogan}</EText>
      <EText style={styles.slogenDesc}>{details.sloganNote}</EText>
    </View>
  );
}
