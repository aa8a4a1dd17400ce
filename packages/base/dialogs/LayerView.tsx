import { type ReactElement, useEffect, useRef, useState } from 'react';
import {
  Animated,
  Easing,
  Platform,
  Pressable,
  StyleSheet,
  useWindowDimensions as useToolkitWindow,
  type View,
} from 'react-native';
import { useTheme } from '../theme/theme';
import { DOUBLE_TAP_MS } from '../util/PressGuard';
import { EdgeSpace } from './EdgeSpace';
import { type AnimationIn, type AnimationOut, type Layer, layers } from './layers';
import { useFocusTrap } from './useFocusTrap';
import { useSwipeToClose } from './useSwipeToClose';

const DURATION = 200;

type Wrapper = (content: ReactElement, layer: Layer) => ReactElement;

let wrapLayer: Wrapper = (content) => content;

/** Sets a wrapper for every panel and dialog, e.g. for the gutters of a foldable phone. */
export function setLayerWrapper(wrapper: Wrapper) {
  wrapLayer = wrapper;
}

/** The off-screen offset for an enter or exit animation. The window size is always far enough. */
function offsetOf(animation: AnimationIn | AnimationOut | undefined, width: number, height: number) {
  if (animation === 'slideInUp' || animation === 'slideOutDown') return { x: 0, y: height };
  if (animation === 'slideInRight' || animation === 'slideOutRight') return { x: width, y: 0 };
  return { x: 0, y: 0 };
}

/** Only the topmost modal layer is `aria-modal`: two of them would hide each other from a screen reader. */
export function LayerView({ layer, isTopModal }: { layer: Layer; isTopModal: boolean }) {
  const { id, leaving, animationIn, animationOut, element } = layer;
  const { colors } = useTheme();
  const { width, height } = useToolkitWindow();
  const presence = useRef(new Animated.Value(animationIn ? 0 : 1)).current;
  const shown = useRef(layer.onShown);
  const root = useRef<View>(null);
  useFocusTrap(root, layer);

  const [openedAt] = useState(Date.now);
  const closeByMask = () => {
    // The second tap of a double tap on the button that opened the layer lands on the mask.
    if (Math.abs(Date.now() - openedAt) > DOUBLE_TAP_MS) layers.leave(id);
  };

  useEffect(() => {
    const animation = leaving ? animationOut : animationIn;
    const finish = () => {
      if (leaving) layers.drop(id);
      else shown.current?.();
    };
    if (!animation) {
      finish();
      return undefined;
    }
    const running = Animated.timing(presence, {
      toValue: leaving ? 0 : 1,
      duration: DURATION,
      easing: leaving ? Easing.in(Easing.cubic) : Easing.out(Easing.cubic),
      useNativeDriver: Platform.OS !== 'web',
    });
    running.start(({ finished }) => finished && finish());
    return () => running.stop();
  }, [id, leaving, animationIn, animationOut, presence]);

  const offset = offsetOf(leaving ? animationOut : animationIn, width, height);
  const swipe = useSwipeToClose(layer);
  const { backgroundColor = colors.coverLightBackgroundColor, ...container } = {
    ...StyleSheet.flatten(layer.containerStyle),
  };
  const away = (distance: number) => presence.interpolate({ inputRange: [0, 1], outputRange: [distance, 0] });
  const slides = offset.x > 0 || offset.y > 0;

  const isNotice = layer.kind === 'notice';
  const touches = isNotice ? 'box-none' : 'auto';

  return wrapLayer(
    <Animated.View
      ref={root}
      style={StyleSheet.absoluteFill}
      role={isNotice ? 'alert' : 'dialog'}
      aria-modal={isTopModal || undefined}
      pointerEvents={leaving ? 'none' : touches}
    >
      {!isNotice && (
        <Animated.View style={[StyleSheet.absoluteFill, { backgroundColor, opacity: presence }]}>
          <Pressable
            style={StyleSheet.absoluteFill}
            accessible={false}
            tabIndex={-1}
            testID="layer_mask"
            onPress={layer.maskClosable ? closeByMask : undefined}
          />
        </Animated.View>
      )}
      <Animated.View
        {...swipe.handlers}
        pointerEvents="box-none"
        style={[
          styles.container,
          container,
          {
            opacity: slides ? 1 : presence,
            transform: [
              { translateX: Animated.add(away(offset.x), swipe.x) },
              { translateY: Animated.add(away(offset.y), swipe.y) },
            ],
          },
        ]}
      >
        <EdgeSpace atBottom={container.justifyContent === 'flex-end'}>{element}</EdgeSpace>
      </Animated.View>
    </Animated.View>,
    layer,
  );
}

const styles = StyleSheet.create({
  container: { flex: 1, justifyContent: 'center', alignItems: 'center' },
});
