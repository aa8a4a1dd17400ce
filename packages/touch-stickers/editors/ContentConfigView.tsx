/*
 * Gathers the inputs for text generation in one card: word count, theme, keywords and pictures.
 * The first three are fields of one prompt config and are reported together through one callback,
 * while the pictures have a list and a callback of their own. All of it is held by the caller.
 */
import { View } from 'react-native';
import type { AiImage, AiPromptConfig } from '../contract/records';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { EditableView } from '../controls/EditableView';
import { SizeBox } from '../controls/SizeBox';
import { ContentAddImageView } from './ContentAddImageView';
import { MutilLineInputView } from './MutilLineInputView';
import { TopicView } from './TopicView';

interface ContentConfigViewProps {
  aiImages: readonly AiImage[];
  aiPromptConfig: AiPromptConfig;
  onValueChange(aiPromptConfig: AiPromptConfig): void;
  /**
   * Separate from the config callback because the pictures are not part of AiPromptConfig.
   * FuncEditor stores them in another field of the function.
   */
  onDocIdsChange(images: AiImage[]): void;
}

/** What a text is generated from, and the pictures for it. */
export function ContentConfigView(props: ContentConfigViewProps) {
  // The theme box reports at every keystroke, so the caller must pass the new config back each
  // time for the box to keep up with the typing.
  const { aiImages, aiPromptConfig, onValueChange, onDocIdsChange } = props;
  const styles = useTouchStickerThemedStyle().edit;
  const { edit } = useTouchStickerConstant();
  // Lays the changed field over the current config, so the other fields survive. With theme 'tea'
  // and no keywords, change({ wordCnt: '200' }) reports '200', 'tea' and the empty list.
  const change = (fields: Partial<AiPromptConfig>) => onValueChange({ ...aiPromptConfig, ...fields });
  return (
    <View style={styles.card}>
      <EditableView editable={false} title={edit.contentConfig} titleStyle={styles.heading} />
      <SizeBox style={styles.line} />
      <EditableView
        title={edit.contentWordCount}
        value={aiPromptConfig.wordCnt}
        onValueChange={(wordCnt) => change({ wordCnt })}
      />
      <SizeBox style={styles.line} />
      <MutilLineInputView
        title={edit.contentTheme}
        value={aiPromptConfig.theme}
        placeholder={edit.themePlaceholder}
        onValueChange={(theme) => change({ theme })}
      />
      <SizeBox style={styles.line} />
      <TopicView
        title={edit.contentKeywords}
        topics={aiPromptConfig.keyWords}
        onValueChange={(keyWords) => change({ keyWords })}
      />
      <SizeBox style={styles.line} />
      <ContentAddImageView aiImages={aiImages} onDocIdsChange={onDocIdsChange} />
      <SizeBox height={20} />
    </View>
  );
}
