/*
 * Shows a short notice naming the style whose upload started last, and takes it away after a
 * delay. Whether it shows is derived from the queue store on each render; the component itself
 * only runs the timer that reports the notice as shown.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { GoodsUploadQueueStore } from './GoodsUploadQueueStore';

/**
 * In milliseconds.
 */
const SHOWN_FOR = 6000;

/** Tells, once while the queue is active, that uploads go on. It overlays the top right corner of its parent. */
export const UploadHint = observer(function UploadHint() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const queue = useGlobalData(GoodsUploadQueueStore);
  const { uploadStartSeq, lastUploadStyleId, backgroundTipShown } = queue;
  // Becomes undefined once that style has no pending picture, which hides the hint early and
  // clears the timer without marking the tip as shown.
  const upload = queue.pendingUploadItems.find(({ styleId }) => styleId === lastUploadStyleId);
  const isShown = Boolean(upload) && !backgroundTipShown;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new start restarts the timer
  useEffect(() => {
    if (!isShown) return;
    const timer = setTimeout(() => queue.markBackgroundTipShown(), SHOWN_FOR);
    // Runs on unmount and before each restart, so a start 4 seconds into the delay gives the hint
    // a full 6 seconds again.
    return () => clearTimeout(timer);
  }, [queue, isShown, uploadStartSeq]);

  // Must stay below the hooks, which React needs to run in the same order on every render.
  if (!isShown) return null;
  return (
    <View role="status" style={styles.hint}>
      <EText style={styles.text}>{t('_media.uploadHint', { name: upload?.styleName })}</EText>
    </View>
  );
});

const getStyles = ({ colors, fonts, radius, space }: Theme) =>
  StyleSheet.create({
    hint: {
      position: 'absolute',
      top: 4,
      right: space.hSpacingSm,
      maxWidth: 280,
      paddingHorizontal: 10,
      paddingVertical: 6,
      borderRadius: radius.radiusXs,
      backgroundColor: 'rgba(0, 0, 0, 0.78)',
      pointerEvents: 'none',
    },
    text: { fontSize: fonts.sizeAssist, color: colors.depthBgInfoColor },
  });
