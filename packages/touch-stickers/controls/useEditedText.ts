import { useFollowingState } from '@client/base/util/useFollowingState';
import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { useContext, useEffect } from 'react';
import { OpenEditsContext } from './OpenEdits';

/** The props of an input that holds its text and reports it when editing ends. A new `value` replaces the text. */
export function useEditedText(value = '', onEnd?: (text: string) => void) {
  const [text, setText] = useFollowingState(value);
  const edits = useContext(OpenEditsContext);
  const end = useLatestCallback(() => onEnd?.(text));
  const endChanged = useLatestCallback(() => {
    if (text !== value) end();
  });
  useEffect(() => edits.add(endChanged), [edits, endChanged]);
  return { value: text, onChangeText: setText, onBlur: end };
}
