/*
 * Shows a running firmware upgrade as a card with a percentage and a bar. As an observer it
 * redraws when the store's fraction changes; it has no button and changes nothing in the store.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { getCardStyles } from './cardStyles';
import type { FirmwareStore } from './FirmwareStore';

export const FirmwareProgress = observer(function FirmwareProgress({ store }: { store: FirmwareStore }) {
  const styles = useStyles(getCardStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // A fraction of 0.426 becomes 43. The text, the bar's width and the value for screen readers all
  // use this number, so they agree.
  const percent = Math.round(store.updateProgress * 100);
  const title = t('_print.firmware.running');
  return (
    <View style={styles.card}>
      <IconFont name="print" size={48} color={colors.primaryThemeColor} />
      <EText style={styles.title}>{title}</EText>
      <EText style={styles.percent}>{`${percent}%`}</EText>
      <View role="progressbar" aria-label={title} aria-valuenow={percent} style={styles.track}>
        <View style={[styles.bar, { width: `${percent}%` }]} />
      </View>
      <EText style={styles.note}>{t('_print.firmware.keepOn')}</EText>
    </View>
  );
});
