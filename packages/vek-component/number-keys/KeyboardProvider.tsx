import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { GlobalSingleKeyboard } from './GlobalSingleKeyboard';
import { KeyboardState, KeyboardStateContext } from './KeyboardState';

/** Holds the keyboard state and renders the app-wide keyboard bar over the bottom of its children. */
export function KeyboardProvider({ children }: PropsWithChildren) {
  const [state] = useState(() => new KeyboardState());
  // Runs before the touched control's own handler, which then sees the value that was being typed.
  const noteTouch = () => {
    state.owner?.onTouchOutside();
    return false;
  };
  // In a browser the wheel scrolls a value away from the keys beside it. React Native has no such event.
  const wheel = { onWheel: noteTouch };
  return (
    <KeyboardStateContext value={state}>
      <View style={styles.content} onStartShouldSetResponderCapture={noteTouch} {...wheel}>
        {children}
      </View>
      <GlobalSingleKeyboard />
    </KeyboardStateContext>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 } });
