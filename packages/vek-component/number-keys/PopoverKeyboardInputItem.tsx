import { type LayerHandle, layers } from '@client/base/dialogs/layers';
import { i18n } from '@client/base/i18n/i18n';
import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import type { Box } from '@client/ui/drop-down/placePopup';
import { type RefObject, useContext, useEffect, useImperativeHandle, useRef, useState } from 'react';
import { Pressable, StyleSheet, Keyboard as SystemKeyboard, useWindowDimensions, View } from 'react-native';
import { FieldValue, type NumberFieldProps } from './FieldValue';
import { Keyboard, type KeyboardProps, PANEL_COLOR } from './Keyboard';
import { KeyboardAvoidContext } from './KeyboardAvoidContext';
import { type Placement, placePopover } from './placePopover';
import { useNumberEntry } from './useNumberEntry';

export interface PopoverKeyboardInputItemProps extends NumberFieldProps {
  placement?: Placement;
  /** The gap between the value and the popover. */
  offset?: number;
  /** The popover is placed beside this view, such as the value's row, so that it covers none of it. */
  beside?: RefObject<View | null>;
  /** Called when the keys open. */
  onOpen?(): void;
}

const PANEL = { width: 320, height: 240 };

/**
 * A value that is typed on number keys in a popover beside it. The confirm key and a tap outside hand the typed value
 * over; the back key discards it.
 */
export function PopoverKeyboardInputItem(props: PopoverKeyboardInputItemProps) {
  const avoidance = useContext(KeyboardAvoidContext);
  const view = useRef<View>(null);
  const layer = useRef<LayerHandle>(undefined);
  const [isFocused, setFocused] = useState(false);
  const { pending, entry } = useNumberEntry(props);

  function close() {
    layer.current?.hide();
    layer.current = undefined;
    setFocused(false);
  }

  function blur() {
    close();
    entry.commit();
  }

  function focus() {
    if (layer.current || props.disabled) return;
    SystemKeyboard.dismiss();
    props.onOpen?.();
    const {
      isNegative,
      isPrecision,
      confirmText = i18n.t('keyboardDone'),
      placement = 'auto',
      offset = 6,
    } = props;
    const measure = (place: (anchor: Box) => void) => {
      const anchor = view.current;
      if (!anchor) return;
      avoidance.reveal(anchor, () =>
        (props.beside?.current ?? anchor).measureInWindow((x, y, width, height) =>
          place({ x, y, width, height }),
        ),
      );
    };
    const onConfirm = () => {
      blur();
      entry.submit();
    };
    const opened = layers.open(
      'panel',
      <Popover
        {...{ measure, placement, offset }}
        keys={{
          ...{ isNegative, isPrecision, confirmText, onConfirm },
          onItemClick: entry.type,
          onLeave: blur,
          keepText: entry.keepText,
        }}
        onPressOutside={blur}
      />,
      {
        maskClosable: false,
        containerStyle: { backgroundColor: 'transparent' },
        onHidden() {
          if (layer.current !== opened) return;
          entry.discard();
          close();
        },
      },
    );
    layer.current = opened;
    setFocused(true);
  }

  useImperativeHandle(props.ref, () => ({ focus, blur }));
  useEffect(() => () => void layer.current?.hide(), []);

  return <FieldValue viewRef={view} field={props} pending={pending} isFocused={isFocused} onPress={focus} />;
}

interface PopoverProps {
  measure(place: (anchor: Box) => void): void;
  placement: Placement;
  offset: number;
  keys: KeyboardProps;
  onPressOutside(): void;
}

function Popover({ measure, placement, offset, keys, onPressOutside }: PopoverProps) {
  const styles = useStyles(getStyles);
  const window = useWindowDimensions();
  const [anchor, setAnchor] = useState<Box>();
  useEffect(() => measure(setAnchor), [measure]);
  const corner = anchor && placePopover(anchor, PANEL, window, placement, offset);
  return (
    <>
      <Pressable
        accessible={false}
        tabIndex={-1}
        testID="keyboard_outside"
        style={StyleSheet.absoluteFill}
        onPress={onPressOutside}
      />
      <View
        testID="keyboard_popover"
        style={[styles.panel, corner ? { left: corner.x, top: corner.y } : styles.unplaced]}
      >
        <Keyboard {...keys} />
      </View>
    </>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    panel: {
      ...PANEL,
      position: 'absolute',
      padding: 5,
      justifyContent: 'center',
      borderRadius: 8,
      backgroundColor: PANEL_COLOR,
      boxShadow: `0 2px 16px ${colors.borderShadowColor}, 0 0 0 1px ${colors.borderColor}`,
    },
    unplaced: { left: -PANEL.width },
  });
