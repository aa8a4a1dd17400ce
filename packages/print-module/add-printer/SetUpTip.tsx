/*
 * Shows the closing message of a set-up, with a video on how to go on and a button to finish. It
 * neither closes itself nor keeps state: the button calls `onDone`, and PrintBleAddDeviceView
 * takes the tip away when the store's flag drops.
 */
import { getDocCdnUrl } from '@client/base/config/networkConfig';
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { KWImage } from '@client/ui/image/KWImage';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { playVideoUrl } from '@client/vek-component/video/playVideo';
import { Pressable, StyleSheet, View } from 'react-native';
import { getListStyles } from '../scan-screen/listStyles';
import { getAddStyles } from './addStyles';

/**
 * Both paths are appended to `getDocCdnUrl()` as they stand, so the leading slash belongs to them.
 * The base is asked for at render or press time, not when the module loads.
 */
const VIDEO_PATH = '/middle/video/printProxyToVek.mp4';
const POSTER_PATH = '/middle/img/printProxyToVek.png';

/** Ends the set-up of a print program. */
export function SetUpTip({ onDone }: { onDone(): void }) {
  const list = useStyles(getListStyles);
  const styles = useStyles(getAddStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // The poster is positioned absolutely to fill the pressable and comes before the icon, so the
  // play sign is drawn on top of it.
  return (
    <View style={[styles.panel, styles.tip]}>
      <EText role="heading" style={[list.heading, styles.centred]}>
        {t('_print.setUp.doneTitle')}
      </EText>
      <EText style={list.name}>{t('_print.setUp.doneCheck')}</EText>
      <EText style={list.caption}>{t('_print.setUp.doneOthers')}</EText>
      <Pressable
        role="button"
        aria-label={t('_print.setUp.video')}
        style={styles.video}
        onPress={() => playVideoUrl(getDocCdnUrl() + VIDEO_PATH)}
      >
        <KWImage source={getDocCdnUrl() + POSTER_PATH} style={StyleSheet.absoluteFill} />
        <IconFont name="play" size={40} color={colors.depthBgInfoColor} />
      </Pressable>
      <ActionButton size="large" title={t('done')} onPress={onDone} />
    </View>
  );
}
