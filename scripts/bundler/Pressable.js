import { forwardRef, memo, useMemo, useRef, useState } from 'react';
import StyleSheet from 'react-native-web/dist/exports/StyleSheet';
import View from 'react-native-web/dist/exports/View';
import useMergeRefs from 'react-native-web/dist/modules/useMergeRefs';
import usePressEvents from 'react-native-web/dist/modules/usePressEvents';

/*
 * Replaces the buttons of React Native for Web, which also tell their style whether they have the focus or the pointer
 * is above them. That takes several listeners for each button, and renders it again when it gets the focus. Ours only
 * tell whether they are pressed, as in React Native.
 */
function Pressable(props, ref) {
  const { children, disabled, onBlur, onContextMenu, onFocus, onKeyDown, style, ...others } = props;
  const { delayLongPress, delayPressIn, delayPressOut, tabIndex = disabled ? -1 : 0, ...own } = others;
  const { onLongPress, onPress, onPressIn, onPressMove, onPressOut, ...rest } = own;
  const [pressed, setPressed] = useState(false);
  const host = useRef(null);
  const showsPress = typeof style === 'function' || typeof children === 'function';
  const config = useMemo(
    () => ({
      delayLongPress,
      delayPressStart: delayPressIn,
      delayPressEnd: delayPressOut,
      disabled,
      onLongPress,
      onPress,
      onPressChange: showsPress ? setPressed : undefined,
      onPressStart: onPressIn,
      onPressMove,
      onPressEnd: onPressOut,
    }),
    [
      delayLongPress,
      delayPressIn,
      delayPressOut,
      disabled,
      onLongPress,
      onPress,
      showsPress,
      onPressIn,
      onPressMove,
      onPressOut,
    ],
  );
  const press = usePressEvents(host, config);
  const ofItself = (handler) => handler && ((event) => event.target === host.current && handler(event));

  return (
    <View
      {...rest}
      {...press}
      aria-disabled={disabled}
      onBlur={ofItself(onBlur)}
      onContextMenu={(event) => {
        press.onContextMenu(event);
        onContextMenu?.(event);
      }}
      onFocus={ofItself(onFocus)}
      onKeyDown={(event) => {
        press.onKeyDown(event);
        onKeyDown?.(event);
      }}
      ref={useMergeRefs(ref, host)}
      tabIndex={tabIndex}
      style={[
        disabled ? styles.disabled : styles.active,
        typeof style === 'function' ? style({ pressed }) : style,
      ]}
    >
      {typeof children === 'function' ? children({ pressed }) : children}
    </View>
  );
}

const styles = StyleSheet.create({
  active: { cursor: 'pointer', touchAction: 'manipulation' },
  disabled: { pointerEvents: 'box-none' },
});

const MemoedPressable = memo(forwardRef(Pressable));
MemoedPressable.displayName = 'Pressable';
export default MemoedPressable;
