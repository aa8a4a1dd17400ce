/*
 * Edits a title and a subtitle in two rows of one card, while the caller keeps both texts.
 */
import { View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditableView } from './EditableView';
import { SizeBox } from './SizeBox';

interface CommonHeaderProps {
  title: string;
  subTitle: string;
  /**
   * Gets both texts on each edit, the untouched one from the props: with "A" and "B", changing the
   * title to "C" reports "C" and "B".
   */
  onValueChange(title: string, subTitle: string): void;
}

/** The title and the subtitle of a function. */
export function CommonHeader({ title, subTitle, onValueChange }: CommonHeaderProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { edit } = useTouchStickerConstant();
  return (
    <View style={styles.card}>
      <EditableView
        title={edit.title}
        value={title}
        onValueChange={(text) => onValueChange(text, subTitle)}
      />
      <SizeBox style={styles.line} />
      <EditableView
        title={edit.subTitle}
        value={subTitle}
        onValueChange={(text) => onValueChange(title, text)}
      />
    </View>
  );
}
