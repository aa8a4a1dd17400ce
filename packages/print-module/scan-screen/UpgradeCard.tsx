/*
 * Shows a centred card that invites the user to set up the printer, with a start button and, if
 * allowed, a close button. It holds no state: both presses go straight to the caller, which
 * decides when closing is possible.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useStyles, useTheme } from '@client/base/theme/theme';
import { ActionButton } from '@client/vek-component/controls/ActionButton';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { getCardStyles } from './cardStyles';

interface UpgradeCardProps {
  onStart(): void;
  /** Without it the card has no close button. */
  onClose?(): void;
}

export function UpgradeCard({ onStart, onClose }: UpgradeCardProps) {
  const styles = useStyles(getCardStyles);
  const { colors } = useTheme();
  const { t } = useTranslation();
  // The close button's position is absolute, so the rest of the card does not move when `onClose`
  // is supplied later, as happens after a failed automatic set-up.
  return (
    <View style={styles.dimmed}>
      <View style={styles.card}>
        <IconFont name="print" size={64} color={colors.primaryThemeColor} />
        <EText style={styles.title}>{t('_print.setUp.cardTitle')}</EText>
        <EText style={styles.note}>{t('_print.setUp.cardMessage')}</EText>
        <ActionButton
          size="large"
          title={t('_print.setUp.start')}
          buttonStyle={styles.button}
          onPress={onStart}
        />
        {onClose && (
          <Pressable role="button" aria-label={t('_print.close')} style={styles.close} onPress={onClose}>
            <IconFont name="close" size={20} color={colors.secondaryInfoColor} />
          </Pressable>
        )}
      </View>
    </View>
  );
}
