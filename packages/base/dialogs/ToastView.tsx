import { useEffect, useSyncExternalStore } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';
import { useTheme } from '../theme/theme';
import { hexToRGBA } from '../util/appUtils';
import { onBackKey } from './backKey';
import { type ToastMark, toastMessage } from './toast';

const MARK_SIZE = 32;

const drawings: Record<Exclude<ToastMark, 'loading'>, string> = {
  success: 'M5 12.5l4.6 4.6L19 7.5',
  fail: 'M6 6l12 12M18 6L6 18',
  warning: 'M12 4.2L20.8 19.5H3.2zM12 10v4.2M11.5 16.7a.5 .5 0 1 0 1 0a.5 .5 0 1 0-1 0',
};

function Mark({ mark, color }: { mark: ToastMark; color: string }) {
  if (mark === 'loading') return <ActivityIndicator size={MARK_SIZE} color={color} />;
  return (
    <Svg width={MARK_SIZE} height={MARK_SIZE} viewBox="0 0 24 24" fill="none">
      <Path
        d={drawings[mark]}
        stroke={color}
        strokeWidth={1.6}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}

/** `leavesCentre`: a dialog stands there, whose buttons a message would cover. */
export function ToastView({ leavesCentre }: { leavesCentre: boolean }) {
  const message = useSyncExternalStore(toastMessage.subscribe, toastMessage.getSnapshot);
  const { colors, fontScaleFactor } = useTheme();
  const blocking = message?.blocking ?? false;

  useEffect(() => (blocking ? onBackKey(() => true) : undefined), [blocking]);

  if (!message) return null;
  const { text, mark } = message;
  const color = colors.navNormalInfoColor;
  return (
    <View
      testID="toast_place"
      style={[StyleSheet.absoluteFill, styles.place, leavesCentre && !blocking && styles.top]}
      pointerEvents={blocking ? 'auto' : 'none'}
    >
      <View
        style={[
          styles.box,
          mark && styles.marked,
          { backgroundColor: hexToRGBA(colors.primaryInfoColor, 0.92) },
        ]}
        onLayout={({ nativeEvent }) => {
          toastMessage.height = nativeEvent.layout.height;
        }}
        role="alert"
        aria-live="polite"
      >
        {mark && <Mark mark={mark} color={color} />}
        {text !== '' && <Text style={[styles.text, { color, fontSize: 15 * fontScaleFactor }]}>{text}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', padding: 40 },
  top: { justifyContent: 'flex-start' },
  box: { maxWidth: 320, borderRadius: 8, paddingHorizontal: 16, paddingVertical: 12 },
  marked: { minWidth: 104, minHeight: 88, alignItems: 'center', justifyContent: 'center', gap: 8 },
  text: { textAlign: 'center' },
});
