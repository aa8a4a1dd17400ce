/*
 * Lets the user build a list of at most ten topics, with a counter in the heading and a delete
 * button on each entry. The list belongs to the caller and is reported as a new array on every
 * change, while the text being typed is local state until it is added.
 */
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { useState } from 'react';
import { Pressable, View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { ThrottleButton } from '../controls/ThrottleButton';

/**
 * Limits adding and appears in the counter, as in (3/10). A longer list passed in is still shown
 * in full.
 */
const MOST_TOPICS = 10;

interface TopicViewProps {
  title?: string;
  topics?: readonly string[];
  onValueChange?(topics: string[]): void;
}

/** A list of topics, to which the user adds. */
export function TopicView({ title, topics = [], onValueChange }: TopicViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { common, edit } = useTouchStickerConstant();
  // Unknown to the caller until add runs, so a topic that was typed but not added is not part of
  // the reported list.
  const [typed, setTyped] = useState('');

  // Runs from both the keyboard's submit and the add button. ' tea ' is added as 'tea', and blank
  // text is ignored. With ten topics present it returns before clearing the input, so the typed
  // text stays. Duplicates are accepted, which is why the list below removes by index and has the
  // index in its keys.
  function add() {
    const topic = typed.trim();
    if (!topic || topics.length >= MOST_TOPICS) return;
    onValueChange?.([...topics, topic]);
    setTyped('');
  }

  return (
    <View style={styles.card}>
      <EText style={[styles.heading, styles.topicHead]}>
        {`${title ?? edit.contentTopic} (${topics.length}/${MOST_TOPICS})`}
      </EText>
      <View style={styles.topicInput}>
        <EText style={styles.text}>#</EText>
        <ETextInput
          aria-label={edit.inputTopic}
          placeholder={edit.inputTopic}
          value={typed}
          style={styles.topicText}
          onChangeText={setTyped}
          onSubmitEditing={add}
        />
        {/* Two topics may follow each other quickly. */}
        <ThrottleButton interval={0} hitSlop={10} onPress={add}>
          <EText style={styles.link}>{common.addBtnTitle}</EText>
        </ThrottleButton>
      </View>
      <View style={styles.topics}>
        {topics.map((topic, index) => (
          <View key={`${index} ${topic}`} style={styles.topic}>
            <EText style={styles.topicName}>{`#${topic}`}</EText>
            <Pressable
              role="button"
              aria-label={`${common.deleteBtnTitle} ${topic}`}
              hitSlop={12}
              onPress={() => onValueChange?.(topics.filter((_, at) => at !== index))}
            >
              <EText style={styles.text}>×</EText>
            </Pressable>
          </View>
        ))}
      </View>
    </View>
  );
}
