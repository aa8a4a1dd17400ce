/*
 * Draws a draggable ball with a badge over the pages, and opens the print task panel when it is
 * pressed. The store decides whether the ball is visible, its colour and its badge text. The
 * surrounding area is measured on layout, and its size goes to the drag hook, which returns the
 * ball's position and touch handlers. The component has to stay mounted while the ball is hidden,
 * since its effect starts and disposes the store.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { PrintTaskStore } from '@/core/print/cloud-tasks/PrintTaskStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { BALL_SIZE } from './ballGeometry';
import { openPrintTaskPanel } from './openPrintTaskPanel';
import { useBallDrag } from './useBallDrag';

/** Shows above every page while a print task has failed. It also runs `PrintTaskStore` for the session. */
export const PrintFloatBall = observer(function PrintFloatBall() {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  const { top, bottom } = useInsets();
  const store = useGlobalData(PrintTaskStore);
  // Measured, because the window size of the pages leaves out the desktop frame and includes the system bars.
  const [area, setArea] = useState({ width: 0, height: 0 });
  // The size is 0 by 0 until the first layout, which happens only once the ball is visible. After
  // that the last measured size is kept while the ball is hidden.
  const { transform, panHandlers } = useBallDrag(area.width, area.height, openPrintTaskPanel);
  // Runs even when nothing is drawn; otherwise the store would not be started and could not report
  // a first failure. A change of store disposes the old one before the new one starts.
  useEffect(() => {
    void store.init();
    return () => store.dispose();
  }, [store]);

  // Reading the store during render is what makes `observer` draw again when the ball changes. The
  // early return must stay below all hooks, whose order may not differ between renders.
  const { visible, danger, text } = store.ball;
  if (!visible) return null;
  return (
    <View style={[styles.area, { top, bottom }]} onLayout={({ nativeEvent }) => setArea(nativeEvent.layout)}>
      <Animated.View style={[styles.place, { transform }]} {...panHandlers}>
        {/* The drag handles touches. `onPress` serves the keyboard and screen readers. */}
        <Pressable
          role="button"
          aria-label={t('_print.list.title')}
          style={[styles.ball, danger && styles.danger]}
          onPress={openPrintTaskPanel}
        >
          <IconFont name="print" size={24} color={colors.depthBgInfoColor} />
          <View style={styles.badge}>
            <Text allowFontScaling={false} style={styles.count}>
              {text}
            </Text>
          </View>
        </Pressable>
      </Animated.View>
    </View>
  );
});

/** A browser would otherwise scroll the page or select text during a drag. */
const NO_BROWSER_GESTURES: object = { touchAction: 'none', userSelect: 'none' };

/**
 * The area covers the pages, so `box-none` lets touches beside the ball through to them. The ball
 * is shifted by half its size up and left, so that a translation by (100, 200) puts its centre,
 * not its corner, at that point. `overflow` cuts off whatever reaches past the area's edge.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    area: { position: 'absolute', left: 0, right: 0, overflow: 'hidden', pointerEvents: 'box-none' },
    place: { position: 'absolute', left: -BALL_SIZE / 2, top: -BALL_SIZE / 2, ...NO_BROWSER_GESTURES },
    ball: {
      width: BALL_SIZE,
      height: BALL_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: BALL_SIZE / 2,
      backgroundColor: colors.primaryThemeColor,
    },
    danger: { backgroundColor: colors.dangerColor },
    badge: {
      position: 'absolute',
      top: -4,
      right: -4,
      minWidth: 20,
      height: 20,
      paddingHorizontal: 3,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 10,
      borderWidth: 1,
      borderColor: colors.primaryBackgroundColor,
      backgroundColor: colors.redColor,
    },
    count: { fontSize: fonts.sizeSm, fontWeight: '700', color: colors.depthBgInfoColor },
  });
