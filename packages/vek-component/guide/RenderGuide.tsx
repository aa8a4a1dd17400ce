/*
 * Dims the screen and draws, for each measured guide entry, a lit copy of the explained element
 * with a pointer and a tip. The entry's index ties `guides`, `layouts` and `renders` together, so
 * the three must keep the same order. Layouts arrive in window coordinates and are shifted into
 * the overlay's own frame before anything is placed. The button calls `close`, which stores that
 * the guide was seen and clears both flags, so the overlay unmounts.
 */
import { i18n } from '@client/base/i18n/i18n';
import { LinearGradient } from 'expo-linear-gradient';
import { Fragment, memo, useEffect, useRef, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { defaultTheme } from '../provider/providerValue';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles } from '../theme/useKitTheme';
import type { Guider } from './useNewGuide';

const GRADIENT = [defaultTheme.gradientColorEnd, defaultTheme.primaryThemeColor] as const;
const POINTER_WIDTH = 4;
/** The room that a tip needs under its target. */
const TIP_ROOM = 100;

/** The guide's overlay. Render it as the last child of the screen's root view, which it covers. */
export const RenderGuide = memo(function RenderGuide({ guider }: { guider: Guider }) {
  // Mounting the overlay only while it shows gives each showing a fresh frame and runs the
  // keyboard effect again.
  return guider.shouldShow && guider.guideVisible ? <Overlay guider={guider} /> : null;
});

function Overlay({ guider: { guides, layouts, renders, close } }: { guider: Guider }) {
  const styles = useKitStyles(getStyles);
  const overlay = useRef<View>(null);
  // In a pane or beside a foldable's inset the screen does not start at the window's origin.
  const [frame, setFrame] = useState({
    x: 0,
    y: 0,
    width: Number.POSITIVE_INFINITY,
    height: Number.POSITIVE_INFINITY,
  });
  useEffect(() => Keyboard.dismiss(), []);

  // The root claims touches that the button does not take. It measures itself in the window
  // because the layout event gives only a position relative to the parent.
  return (
    <View
      ref={overlay}
      style={styles.overlay}
      onStartShouldSetResponder={() => true}
      onLayout={() =>
        overlay.current?.measureInWindow((x, y, width, height) => setFrame({ x, y, width, height }))
      }
    >
      {guides.map(({ title, width: tipWidth }, index) => {
        // An entry with no measured target has no `x` and is skipped; its neighbours keep their
        // index.
        const { x, y = 0, width = 0, height = 0 } = layouts[index] ?? {};
        if (x === undefined) return null;
        // A target at window x 410, in a pane that starts at 400, gets left 10.
        const [left, top] = [x - frame.x, y - frame.y];
        const [centre, bottom] = [left + width / 2, top + height];
        // With a frame height of 800, a target whose bottom is 740 needs 840, so its tip goes
        // above. There it is anchored by its bottom edge, since its height is unknown. Until the
        // frame is measured the height is infinite and tips go below.
        const isAbove = bottom + TIP_ROOM > frame.height;
        // In a frame 360 wide, a 200 wide tip centred on 340 moves from 240 to 160. The outer
        // `max` lets the left edge win when the tip is wider than the frame.
        const tipLeft = Math.max(0, Math.min(centre - tipWidth / 2, frame.width - tipWidth));
        return (
          <Fragment key={index}>
            <View style={[styles.copy, { left, top, width, height }]}>{renders[index]?.()}</View>
            <View
              style={[
                styles.pointer,
                { left: centre - POINTER_WIDTH / 2, top: isAbove ? top - 20 : bottom + 2 },
              ]}
            />
            <View
              testID="guide-tip"
              style={[
                styles.tip,
                { left: tipLeft, width: tipWidth },
                isAbove ? { bottom: frame.height - top + 40 } : { top: bottom + 40 },
              ]}
            >
              {typeof title === 'string' || typeof title === 'number' ? (
                <EText numberOfLines={2} style={styles.text}>
                  {title}
                </EText>
              ) : (
                title
              )}
            </View>
          </Fragment>
        );
      })}
      <View style={styles.foot}>
        <Pressable role="button" onPress={close}>
          <LinearGradient colors={GRADIENT} start={{ x: 0, y: 0 }} end={{ x: 1, y: 0 }} style={styles.button}>
            <EText style={styles.text}>{i18n.t('Iknow')}</EText>
          </LinearGradient>
        </Pressable>
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts }: KitTheme) =>
  StyleSheet.create({
    overlay: { position: 'absolute', inset: 0, zIndex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
    copy: { position: 'absolute', justifyContent: 'center', pointerEvents: 'none', backgroundColor: '#fff' },
    pointer: {
      position: 'absolute',
      width: POINTER_WIDTH,
      height: 18,
      borderRadius: 2,
      backgroundColor: '#fff',
    },
    tip: { position: 'absolute' },
    text: {
      fontSize: fonts.sizeBase,
      fontWeight: '700',
      textAlign: 'center',
      color: colors.navNormalInfoColor,
    },
    foot: { position: 'absolute', left: 0, right: 0, bottom: 60, alignItems: 'center' },
    button: {
      minWidth: 160,
      minHeight: 44,
      paddingHorizontal: 20,
      justifyContent: 'center',
      borderRadius: 22,
    },
  });
