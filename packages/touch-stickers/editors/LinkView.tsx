/*
 * Edits one link in a multiline box, under a label that depends on the function's kind, with a
 * tutorial button where one is available. Typing stays local to the input, and the caller hears of
 * it only when editing ends.
 */
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { View } from 'react-native';
import type { Constant } from '../constant';
import { isOffered } from '../contract/Handler';
import {
  useTouchStickerConstant,
  useTouchStickerHandler,
  useTouchStickerThemedStyle,
} from '../contract/useTouchSticker';
import { EditableView } from '../controls/EditableView';
import { ThrottleButton } from '../controls/ThrottleButton';
import { useEditedText } from '../controls/useEditedText';
import { ActionType } from '../stores/ActionType';

/**
 * Both DIANPING kinds share a label. A kind without an entry gets an empty title.
 */
const labels: Partial<Record<ActionType, keyof Constant['edit']>> = {
  [ActionType.FOLLOW_DOUYIN]: 'dyAccount',
  [ActionType.FOLLOW_XHS]: 'xhsAccount',
  [ActionType.BUY_GROUP]: 'groupBuyInfo',
  [ActionType.DIANPING_FAV]: 'dianpingHome',
  [ActionType.DIANPING_REVIEW]: 'dianpingHome',
};

interface LinkViewProps {
  type: ActionType;
  value?: string;
  onValueChange?(link: string): void;
}

/** The link to the shop's page on another platform. */
export function LinkView({ type, value, onValueChange }: LinkViewProps) {
  const styles = useTouchStickerThemedStyle().edit;
  const { common, edit } = useTouchStickerConstant();
  const handler = useTouchStickerHandler();
  // Holds the typed text and registers the edit with OpenEdits. When 'a' becomes 'ab', nothing is
  // reported until the box loses focus or OpenEdits.end() runs, and then 'ab' is. A save must
  // therefore end open edits before it reads the link.
  const input = useEditedText(value, onValueChange);
  const label = labels[type];
  // Two conditions must hold: the texts enable the tutorial for this kind, and the handler offers
  // the jump. Without the second check the button could call an operation that the host does not
  // provide.
  const hasTutorial = edit.tutorialVisible[type] && isOffered(handler, 'customTutorialJump');
  return (
    <View style={styles.card}>
      <View style={styles.linkHead}>
        <View style={styles.linkLabel}>
          <EditableView required editable={false} title={label ? String(edit[label]) : ''} />
        </View>
        {hasTutorial && (
          <ThrottleButton hitSlop={10} onPress={() => handler.customTutorialJump(type, [])}>
            <EText style={styles.link}>{common.showTutorialBtnText}</EText>
          </ThrottleButton>
        )}
      </View>
      <ETextInput
        {...input}
        multiline
        aria-label={edit.linkPlaceholder}
        placeholder={edit.linkPlaceholder}
        style={styles.textBox}
      />
    </View>
  );
}
