import { useGuardedPress } from '@client/base/util/useGuardedPress';
import { type ReactNode, useRef } from 'react';
import {
  ActivityIndicator,
  type ColorValue,
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { alertConfirmAsync } from '../dialogs/kitAlert';
import { showReplacedInput } from '../form-edit-cell/replacedInput';
import { useNoticedPage } from '../navigation/useNoticedPage';

export interface ConfirmConfig {
  title?: string;
  message?: string;
  confirmTitle?: string;
  cancleTitle?: string;
  needCancel?: boolean;
  /** The number of presses that run `onOk` without asking. */
  triggerClickTimes?: number;
  onOk?: () => unknown;
  onCancel?: () => unknown;
}

export interface ThrottleButtonProps extends Omit<PressableProps, 'onPress' | 'style' | 'children'> {
  /** A returned promise keeps the button busy until it settles. */
  onPress?: (event: GestureResponderEvent) => unknown;
  /** Milliseconds after an accepted press in which further presses are ignored. */
  interval?: number;
  /**
   * For buttons that save: ignores a press on something that the user has not seen yet. That is a page that has only
   * just appeared, or an input that replaced a wrong text when the press took its focus.
   */
  waitsForNotice?: boolean;
  /** Asks for confirmation and runs `onOk`; `onPress` is then never called. */
  confirmConfig?: ConfirmConfig;
  hidden?: boolean;
  /** Busy for a reason other than this button's own press. */
  busy?: boolean;
  /** Set by buttons with a caption: they darken when pressed and show a spinner of this colour while busy. */
  spinnerColor?: ColorValue;
  /** The opacity while pressed, for a button without `spinnerColor`. */
  activeOpacity?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode | ((state: { busy: boolean }) => ReactNode);
}

/** The press behaviour of every button: throttling, confirmation, and the pressed and busy states. */
export function ThrottleButton(props: ThrottleButtonProps) {
  const {
    onPress,
    interval = 0,
    waitsForNotice,
    confirmConfig,
    hidden,
    busy: isBusy = false,
    ...others
  } = props;
  const { spinnerColor, activeOpacity = 0.6, disabled, style, children, ...pressable } = others;
  const confirm = useConfirmation(confirmConfig);
  const guarded = useGuardedPress(confirm ?? onPress, interval);
  const isPageNoticed = useNoticedPage();
  const isStray = useRef(false);
  const pressedAt = useRef<number>(undefined);
  if (hidden) return null;

  const busy = guarded.busy || isBusy;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{ disabled: Boolean(disabled), busy }}
      {...pressable}
      disabled={disabled || busy}
      style={({ pressed }) => [style, pressed && !spinnerColor && { opacity: activeOpacity }]}
      onPressIn={(event) => {
        isStray.current = Boolean(waitsForNotice) && !isPageNoticed();
        pressedAt.current = Date.now();
        pressable.onPressIn?.(event);
      }}
      onPress={(event) => {
        const isUnseen = waitsForNotice && showReplacedInput(pressedAt.current ?? Date.now());
        if (!isStray.current && !isUnseen) guarded.press(event);
        isStray.current = false;
        pressedAt.current = undefined;
      }}
    >
      {({ pressed }) => (
        <>
          {pressed && spinnerColor && <View style={[StyleSheet.absoluteFill, styles.shade]} />}
          {typeof children === 'function' ? children({ busy }) : children}
          {busy && spinnerColor && (
            <ActivityIndicator size={20} color={spinnerColor} style={StyleSheet.absoluteFill} />
          )}
        </>
      )}
    </Pressable>
  );
}

function useConfirmation(config: ConfirmConfig | undefined): (() => unknown) | undefined {
  const unconfirmedRuns = useRef(0);
  if (!config || Object.keys(config).length === 0) return undefined;

  const { triggerClickTimes = 0, onOk, onCancel, ...question } = config;
  return () => {
    if (unconfirmedRuns.current >= triggerClickTimes) {
      return alertConfirmAsync(question).then((isConfirmed) => (isConfirmed ? onOk?.() : onCancel?.()));
    }
    unconfirmedRuns.current += 1;
    return onOk?.();
  };
}

const styles = StyleSheet.create({ shade: { backgroundColor: 'rgba(0,0,0,0.14)' } });
