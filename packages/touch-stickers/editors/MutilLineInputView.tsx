/*
 * Puts a title above a multiline text box and passes each change of the text on. Unlike LinkView
 * it does not use useEditedText, so there is no open edit to end before a save.
 */
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { View } from 'react-native';
import { useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditableView } from '../controls/EditableView';

interface MutilLineInputViewProps {
  title: string;
  /**
   * No copy is kept here, so the caller has to store each reported text and pass it back.
   */
  value?: string;
  placeholder?: string;
  /** Called at every keystroke. */
  onValueChange?(text: string): void;
}

/** A heading above a text box. */
export function MutilLineInputView({ title, value, placeholder, onValueChange }: MutilLineInputViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  return (
    <View>
      <EditableView editable={false} title={title} titleStyle={styles.heading} />
      <ETextInput
        multiline
        aria-label={title}
        value={value}
        placeholder={placeholder}
        style={styles.textBox}
        onChangeText={onValueChange}
      />
    </View>
  );
}
