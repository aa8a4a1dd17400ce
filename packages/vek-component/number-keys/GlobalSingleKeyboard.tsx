import { onBackKey } from '@client/base/dialogs/backKey';
import { layers } from '@client/base/dialogs/layers';
import { useTranslation } from '@client/base/i18n/localization';
import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { useInsets } from '@client/base/window/useInsets';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { Keyboard } from './Keyboard';
import { type KeyboardState, useKeyboardState } from './KeyboardState';
import { PopoverKeyboard } from './PopoverKeyboard';

/** Below this height a window that is wider than high has space for low keys only. */
const LOW_WINDOW = 480;

function useLowKeys(): boolean {
  const { width, height } = useWindowDimensions();
  return width > height && height < LOW_WINDOW;
}

/** The height that the bar covers at the bottom of the caller's page, which may end above the system's bar. */
export function useKeyboardBarHeight(): number {
  return (useLowKeys() ? Keyboard.lowHeight : Keyboard.height) + useInsets().bottom;
}

/** Closes the keys on the back key, and when a dialog or sheet opens that they would cover. */
function closeWhenLeft(state: KeyboardState): () => void {
  const below = new Set(layers.staying.map(({ id }) => id));
  const stopLayers = layers.subscribe(() => {
    if (layers.staying.some(({ id, kind }) => kind !== 'notice' && !below.has(id))) state.close();
  });
  const stopBackKey = onBackKey(() => {
    state.owner?.onBackKey?.();
    state.close();
    return true;
  });
  return () => {
    stopLayers();
    stopBackKey();
  };
}

/** The app's number keys, shown while an input owns them: in a bar at the bottom of the window, or beside the input. */
export const GlobalSingleKeyboard = observer(function GlobalSingleKeyboard() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const state = useKeyboardState();
  const height = useKeyboardBarHeight();
  const isLow = useLowKeys();
  const { owner, currentKeyboardProps } = state;
  const isUsed = owner !== undefined;
  useEffect(() => {
    state.barHeight = height;
  }, [state, height]);
  useEffect(() => (isUsed ? closeWhenLeft(state) : undefined), [isUsed, state]);

  if (!owner) return null;
  if (owner.popover)
    return <PopoverKeyboard confirmText={t('keyboardDone')} {...owner.popover} {...currentKeyboardProps} />;
  return (
    <View testID="keyboard_bar" style={[styles.bar, { height }]}>
      <Keyboard
        renderDismissIcon
        isLow={isLow}
        confirmText={t('keyboardDone')}
        confirmStyle={styles.confirm}
        confirmTextStyle={styles.confirmText}
        {...currentKeyboardProps}
      />
    </View>
  );
});

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    bar: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      paddingTop: 2,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    confirm: { backgroundColor: colors.primaryBackgroundColor },
    confirmText: { color: colors.primaryThemeColor },
  });
