import { useKeyboardHeight } from '@client/base/dialogs/useKeyboardHeight';
import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { useInsets } from '@client/base/window/useInsets';
import type { Box } from '@client/ui/drop-down/placePopup';
import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Keyboard, type KeyboardProps, PANEL_COLOR } from './Keyboard';
import type { KeyboardPopover } from './KeyboardState';
import { placePopover } from './placePopover';

const PANEL = { width: 320, height: 240 };

/** The number keys in a popover beside the value that is typed. */
export function PopoverKeyboard({ measure, placement, offset, ...keys }: KeyboardPopover & KeyboardProps) {
  const styles = useStyles(getStyles);
  const { width, height } = useWindowDimensions();
  const { bottom } = useInsets();
  const [anchor, setAnchor] = useState<Box>();
  const systemKeyboard = useKeyboardHeight();
  // The value may move when the system's keyboard closes.
  useEffect(() => measure(setAnchor), [measure, systemKeyboard]);
  const corner = anchor && placePopover(anchor, PANEL, { width, height: height - bottom }, placement, offset);
  return (
    <View
      testID="keyboard_popover"
      style={[styles.panel, corner ? { left: corner.x, top: corner.y } : styles.unplaced]}
    >
      <Keyboard {...keys} />
    </View>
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
