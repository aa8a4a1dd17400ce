import { type RefObject, useContext, useImperativeHandle, useRef } from 'react';
import type { View } from 'react-native';
import { FieldValue, type NumberFieldProps } from './FieldValue';
import { KeyboardAvoidContext } from './KeyboardAvoidContext';
import type { KeyboardPopover } from './KeyboardState';
import type { Placement } from './placePopover';
import { useNumberKeys } from './useNumberKeys';

export interface PopoverKeyboardInputItemProps extends NumberFieldProps {
  placement?: Placement;
  /** The gap between the value and the popover. */
  offset?: number;
  /** The popover is placed beside this view, such as the value's row, so that it covers none of it. */
  beside?: RefObject<View | null>;
  /** Called when the keys open. */
  onOpen?(): void;
}

/**
 * A value that is typed on number keys in a popover beside it. The confirm key and a touch outside hand the typed value
 * over; the back key discards it. The touched control acts as usual, and sees the new value.
 */
export function PopoverKeyboardInputItem(props: PopoverKeyboardInputItemProps) {
  const avoidance = useContext(KeyboardAvoidContext);
  const view = useRef<View>(null);
  const { pending, isFocused, isOpen, open, blur } = useNumberKeys(props);

  function focus() {
    if (isOpen() || props.disabled) return;
    props.onOpen?.();
    const { placement = 'auto', offset = 6 } = props;
    const measure: KeyboardPopover['measure'] = (place) => {
      const anchor = view.current;
      if (!anchor) return;
      avoidance.reveal(anchor, () =>
        (props.beside?.current ?? anchor).measureInWindow((x, y, width, height) =>
          place({ x, y, width, height }),
        ),
      );
    };
    open({ popover: { measure, placement, offset } });
  }

  useImperativeHandle(props.ref, () => ({ focus, blur }));

  return <FieldValue viewRef={view} field={props} pending={pending} isFocused={isFocused} onPress={focus} />;
}
