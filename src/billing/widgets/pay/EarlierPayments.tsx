import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** A form whose bill may have received money before. */
export interface EarlierPaymentForm {
  /** Names the earlier payments. Empty without any, and for users who may not see them. */
  readonly earlierPayments: string;
  /** The pay fields hold the earlier payment. */
  readonly isCorrectingPayment: boolean;
  correctPayment(): void;
  endCorrection(): void;
}

/** What a saved bill has received before, above its pay fields. "Correct" puts it into them. */
export const EarlierPayments = observer(function EarlierPayments({ form }: { form: EarlierPaymentForm }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { earlierPayments, isCorrectingPayment } = form;
  if (!earlierPayments && !isCorrectingPayment) return null;
  return (
    <View style={styles.row} testID="earlier-payments">
      <EText style={styles.text}>
        {isCorrectingPayment
          ? t('correctingEarlierPayments')
          : t('labelValue', { label: t('earlierPayments'), value: earlierPayments })}
      </EText>
      <Pressable
        role="button"
        hitSlop={10}
        style={styles.button}
        onPress={() => (isCorrectingPayment ? form.endCorrection() : form.correctPayment())}
      >
        <EText style={styles.action}>{t(isCorrectingPayment ? 'done' : 'correctPayment')}</EText>
      </Pressable>
    </View>
  );
});

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: { minHeight: 40, paddingBottom: 4, flexDirection: 'row', alignItems: 'center', gap: 12 },
    text: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    button: { minHeight: 24, justifyContent: 'center' },
    action: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
