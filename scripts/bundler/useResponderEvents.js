import { useEffect } from 'react';
import {
  addNode,
  attachListeners,
  removeNode,
} from 'react-native-web/dist/modules/useResponderEvents/ResponderSystem';
import useStable from 'react-native-web/dist/modules/useStable';

/*
 * Replaces the registration of elements that respond to touches. The original runs an effect for every view and text
 * each time it is rendered, though few of them respond.
 */

const QUESTIONS = [
  'onMoveShouldSetResponder',
  'onMoveShouldSetResponderCapture',
  'onScrollShouldSetResponder',
  'onScrollShouldSetResponderCapture',
  'onSelectionChangeShouldSetResponder',
  'onSelectionChangeShouldSetResponderCapture',
  'onStartShouldSetResponder',
  'onStartShouldSetResponderCapture',
];

let lastId = 0;
const nextId = () => {
  lastId += 1;
  return lastId;
};

export default function useResponderEvents(hostRef, handlers = {}) {
  const id = useStable(nextId);
  const responds = QUESTIONS.some((name) => handlers[name] != null);

  useEffect(() => {
    if (!responds) return undefined;
    attachListeners();
    return () => removeNode(id);
  }, [id, responds]);

  const current = responds ? handlers : undefined;
  useEffect(() => {
    if (current) addNode(id, hostRef.current, current);
  }, [id, hostRef, current]);
}
