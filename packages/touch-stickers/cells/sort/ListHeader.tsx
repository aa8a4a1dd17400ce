/*
 * Shows the heading above the functions the sticker has, styled like the one in ListFooter.
 */
import { EText } from '@client/vek-component/text/EText';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../../contract/useTouchSticker';

export function ListHeader() {
  const styles = useTouchStickerThemedStyle().sort;
  return <EText style={styles.heading}>{useTouchStickerConstant().sort.hasAddTitle}</EText>;
}
