/*
 * Puts a gradient and a title inside the throttled button, with colours and text style from the
 * theme. The remaining button props go straight through, so presses, throttling and the loading
 * state are handled there and not here.
 */
import type { ThrottleButtonProps } from '@client/vek-component/controls/ThrottleButton';
import { EText } from '@client/vek-component/text/EText';
import { LinearGradient, type LinearGradientProps } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import { useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { ThrottleButton } from './ThrottleButton';

interface GradientShapButtonProps extends Omit<ThrottleButtonProps, 'children'> {
  title: string;
  /**
   * Replaces the theme's gradient as a whole. The two are not merged, so a gradient given without
   * start and end does not inherit the theme's.
   */
  gradient?: Pick<LinearGradientProps, 'colors' | 'start' | 'end'>;
}

/** The main button of a page. */
export function GradientShapButton({ title, gradient, style, ...button }: GradientShapButtonProps) {
  // The caller's style comes after the theme's and wins where both set the same key.
  const { common } = useTouchStickerThemedStyle();
  return (
    <ThrottleButton
      spinnerColor={common.gradientShapButtonTitle.color}
      {...button}
      style={[common.gradientShapButton, style]}
    >
      <LinearGradient {...(gradient ?? common.gradient)} style={StyleSheet.absoluteFill} />
      <EText style={common.gradientShapButtonTitle}>{title}</EText>
    </ThrottleButton>
  );
}
