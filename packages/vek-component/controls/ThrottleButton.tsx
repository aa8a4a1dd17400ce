import { PressGuard } from '@client/base/util/PressGuard';
import { useRef, useState } from 'react';
import { type GestureResponderEvent, TouchableOpacity, type TouchableOpacityProps } from 'react-native';
import { alertConfirmAsync } from '../dialogs/kitAlert';

export interface ConfirmConfig {
  title?: string;
  message?: string;
  confirmTitle?: string;
  cancleTitle?: string;
  needCancel?: boolean;
  /** So many presses run `onOk` before the button begins to ask. */
  triggerClickTimes?: number;
  onOk?: () => unknown;
  onCancel?: () => unknown;
}

export interface ThrottleButtonProps extends Omit<TouchableOpacityProps, 'onPress'> {
  onPress?: (event: GestureResponderEvent) => unknown;
  /** Milliseconds after an accepted press in which further ones are ignored. */
  interval?: number;
  /** Asks before it acts; `onPress` is then never called. */
  confirmConfig?: ConfirmConfig;
  hidden?: boolean;
}

export function ThrottleButton({
  onPress,
  interval = 0,
  confirmConfig,
  hidden,
  ...rest
}: ThrottleButtonProps) {
  const [guard] = useState(() => new PressGuard(interval));
  const unasked = useRef(0);
  const isAsking = useRef(false);
  if (hidden) return null;

  async function confirm({ triggerClickTimes = 0, onOk, onCancel, ...question }: ConfirmConfig) {
    if (unasked.current < triggerClickTimes) {
      unasked.current += 1;
      onOk?.();
      return;
    }
    if (isAsking.current) return;
    isAsking.current = true;
    const isConfirmed = await alertConfirmAsync(question);
    isAsking.current = false;
    if (isConfirmed) onOk?.();
    else onCancel?.();
  }

  const hasQuestion = confirmConfig && Object.keys(confirmConfig).length > 0;
  return (
    <TouchableOpacity
      accessibilityRole="button"
      {...rest}
      onPress={(event) => guard.onPress(() => (hasQuestion ? confirm(confirmConfig) : onPress?.(event)))}
    />
  );
}
