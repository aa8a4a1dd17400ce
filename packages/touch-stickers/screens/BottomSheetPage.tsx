/*
 * Draws a dimmed page whose panel slides up in step with the stack's transition. It needs to be
 * rendered inside a stack card, since the animation's progress is read from there. Pressing
 * outside the panel goes back without confirming, while the header's confirmation goes to the
 * caller.
 */
import { useInsets } from '@client/base/window/useInsets';
import { useCardAnimation } from '@react-navigation/stack';
import { LinearGradient } from 'expo-linear-gradient';
import type { PropsWithChildren } from 'react';
import { Animated, Pressable, View } from 'react-native';
import { useTouchStickerConstant, useTouchStickerThemedStyle } from '../contract/useTouchSticker';
import { SheetHeader } from '../controls/SheetHeader';
import { usePackageNavigation } from '../usePackageNavigation';

/**
 * How far below its resting place the panel starts, in layout units.
 */
const RISE = 300;

interface BottomSheetPageProps {
  title: string;
  /**
   * Nothing in this component closes the page after a confirmation, so the callback has to go back
   * itself.
   */
  onConfirm(): void;
}

/** A page over the lower part of the one that opened it. It moves with the navigator's animation. */
export function BottomSheetPage({ title, onConfirm, children }: PropsWithChildren<BottomSheetPageProps>) {
  const { sheet, background } = useTouchStickerThemedStyle().common;
  const { common } = useTouchStickerConstant();
  const navigation = usePackageNavigation();
  const { bottom } = useInsets();
  const { progress } = useCardAnimation().current;
  // Progress 0 puts the panel 300 down, 0.5 puts it 150 down and 1 leaves it in place. Closing
  // runs the same path backwards.
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [RISE, 0] });
  // The mask is drawn first and the panel over it. With box-none the container of the panel takes
  // no touches itself, so a press beside the panel still reaches the mask.
  return (
    <View style={sheet.page}>
      <Pressable
        role="button"
        aria-label={common.cancelBtnTitle}
        style={sheet.mask}
        onPress={() => navigation.goBack()}
      />
      <View pointerEvents="box-none" style={sheet.lowerPart}>
        <Animated.View style={[sheet.panel, { paddingBottom: bottom, transform: [{ translateY }] }]}>
          <LinearGradient {...background} />
          <SheetHeader title={title} onConfirm={onConfirm} />
          {children}
        </Animated.View>
      </View>
    </View>
  );
}
