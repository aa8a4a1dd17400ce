/*
 * Draws the list of uploads from the queue store that it gets as a prop. The view reads the failed
 * and the pending items during its render, so MobX redraws it when they change. Both groups share
 * one layout for thumbnail and name, and fill the space below the name with either a failure
 * reason or a progress bar. No upload state is kept here: the buttons of a failed row call the
 * store, and the result comes back through the same two lists.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, useEffect, useState } from 'react';
import { Animated, Easing, Pressable, ScrollView, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { GoodsUploadQueueStore } from './GoodsUploadQueueStore';

function AnimatedProgressBar({ percent = 0 }: { percent?: number }) {
  const styles = useStyles(getStyles);
  // Clamps before rounding, so the text never reaches 100%: 42.4 gives 42, 99.7 gives 99 and -5
  // gives 0.
  const shown = Math.round(Math.min(99, Math.max(0, percent)));
  // The initializer runs once, so one animated value lives through all renders. It starts at the
  // first percentage, and a row that mounts at 60 does not sweep up from 0.
  const [progress] = useState(() => new Animated.Value(shown));
  useEffect(() => {
    const easing = Easing.out(Easing.cubic);
    // The animation continues from wherever the bar stands, as nothing resets the value. The
    // native driver has to stay off because it cannot animate `width`, a layout property.
    const running = Animated.timing(progress, {
      toValue: shown,
      duration: 400,
      easing,
      useNativeDriver: false,
    });
    running.start();
    // Stops the old run before the next percentage starts its own, and on unmount.
    return () => running.stop();
  }, [progress, shown]);
  // A width in percent follows the track's size without measuring it: the value 42 becomes '42%'.
  // The number beside the bar jumps to the new figure at once, while the bar takes 400 ms to get
  // there.
  const width = progress.interpolate({ inputRange: [0, 100], outputRange: ['0%', '100%'] });
  return (
    <View style={styles.progress}>
      <View style={styles.track}>
        <Animated.View style={[styles.bar, { width }]} />
      </View>
      <EText style={styles.percent}>{shown}%</EText>
    </View>
  );
}

function Row({
  localPath,
  styleName,
  children,
}: PropsWithChildren<{ localPath: string; styleName: string }>) {
  const styles = useStyles(getStyles);
  // A fragment, because the caller's `View` lays out the row: thumbnail and facts become its
  // direct children, beside any buttons that the caller adds.
  return (
    <>
      <KWImage source={localPath} style={styles.thumbnail} />
      <View style={styles.facts}>
        <EText numberOfLines={1} style={styles.name}>
          {styleName}
        </EText>
        {children}
      </View>
    </>
  );
}

/** The failed pictures, which need the user, and below them those still on their way. */
export const GoodsUploadQueueView = observer(function GoodsUploadQueueView({
  queue,
}: {
  queue: GoodsUploadQueueStore;
}) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // One task can have several failed pictures, so a failed row's key joins task id and position.
  // Retry passes only the task id, while delete also passes the position.
  const { failedUploadItems: failed, pendingUploadItems: pending } = queue;
  // The "uploading" caption is left out only when there are failures and nothing is pending. With
  // both lists empty it still stands, so the sheet is not blank.
  return (
    <ScrollView contentContainerStyle={styles.list}>
      {failed.length > 0 && (
        <EText style={[styles.caption, styles.danger]}>{`${t('uploadFailed')} (${failed.length})`}</EText>
      )}
      {failed.map(({ taskId, index, reason, ...row }) => (
        <View key={`${taskId} ${index}`} style={styles.row} testID="failed-upload">
          <Row {...row}>
            {reason !== '' && (
              <EText numberOfLines={1} style={styles.reason}>
                {reason}
              </EText>
            )}
          </Row>
          <Pressable role="button" style={styles.action} onPress={() => queue.retryFailed(taskId)}>
            <EText style={styles.retry}>{t('retry')}</EText>
          </Pressable>
          <Pressable
            role="button"
            style={styles.action}
            onPress={() => queue.removeFailedImage(taskId, index)}
          >
            <EText style={[styles.retry, styles.danger]}>{t('delete')}</EText>
          </Pressable>
        </View>
      ))}
      {(pending.length > 0 || !failed.length) && <EText style={styles.caption}>{t('uploading')}</EText>}
      {pending.map(({ tempFileId, progress, ...row }) => (
        <View key={tempFileId} style={styles.row} testID="pending-upload">
          <Row {...row}>
            <AnimatedProgressBar percent={progress} />
          </Row>
        </View>
      ))}
    </ScrollView>
  );
});

/**
 * The fixed minimum width and tabular digits of `percent` keep the track from changing length as
 * the number grows, for example from 9% to 10%.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { paddingHorizontal: space.hSpacingSm, paddingBottom: 12 },
    caption: {
      paddingTop: 10,
      paddingBottom: 4,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
    row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', gap: 10 },
    thumbnail: { width: 40, height: 40, borderRadius: 4 },
    facts: { flex: 1, gap: 2 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    reason: { fontSize: fonts.sizeSm, color: colors.dangerColor },
    action: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
    retry: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    danger: { color: colors.dangerColor },
    progress: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    track: {
      flex: 1,
      height: 4,
      borderRadius: 2,
      overflow: 'hidden',
      backgroundColor: colors.divideLineColor,
    },
    bar: { height: 4, backgroundColor: colors.primaryThemeColor },
    percent: {
      minWidth: 34,
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
      fontSize: fonts.sizeSm,
      color: colors.secondaryInfoColor,
    },
  });
