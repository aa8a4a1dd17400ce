/*
 * Opens videos in modals above the current screens. playVideo puts the VideoPlayer inside a
 * pressable that closes the modal, while playVideoUrl shows the platform's VideoView below a bar
 * with a close button. Both keep the handle that show returns and hide the modal through it.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { toast } from '@client/base/dialogs/toast';
import { i18n } from '@client/base/i18n/i18n';
import { useInsets } from '@client/base/window/useInsets';
import { VideoView } from '@client/platform/video';
import { Pressable, StyleSheet, View } from 'react-native';
import { HeaderIcon } from '../navigation/HeaderIcon';
import { VideoPlayer, type VideoPlayerProps } from './VideoPlayer';

/**
 * Stretches the content across the container; the `flex: 1` of the guide and screen styles takes
 * the other direction.
 */
const FULL_SCREEN = { containerStyle: { alignItems: 'stretch' } } as const;

/** Shows a guide video above all screens. A tap anywhere closes it. */
export function playVideo(props: VideoPlayerProps): void {
  // The element is built before `modal` has a value. That works because the handler reads it only
  // later, on a press.
  const modal = modalPortal.show(
    <Pressable role="button" aria-label={i18n.t('close')} style={styles.guide} onPress={() => modal.hide()}>
      <VideoPlayer {...props} />
    </Pressable>,
    FULL_SCREEN,
  );
}

/** Streams any video, such as a style's, full screen and with playback controls. */
export function playVideoUrl(url: string): void {
  const modal = modalPortal.show(<FullScreenVideo url={url} onClose={() => modal.hide()} />, FULL_SCREEN);
}

function FullScreenVideo({ url, onClose }: { url: string; onClose(): void }) {
  const { top, bottom } = useInsets();
  // An error closes the modal just as the close button does, after the toast has told the user.
  const fail = () => {
    toast.fail(i18n.t('_video.failed'));
    onClose();
  };
  return (
    <View style={[styles.screen, { paddingTop: top, paddingBottom: bottom }]}>
      <View style={styles.bar}>
        <HeaderIcon name="close" label={i18n.t('close')} color="#fff" onPress={onClose} />
      </View>
      <VideoView controls uri={url} style={styles.video} onError={fail} />
    </View>
  );
}

const styles = StyleSheet.create({
  guide: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  screen: { flex: 1, backgroundColor: '#000' },
  bar: { flexDirection: 'row' },
  video: { flex: 1 },
});
