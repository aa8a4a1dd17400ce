import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { earlierLabel } from '../../money/receivedOn';
import { type CorrectedForm, showCorrectPayments } from './CorrectPaymentsDialog';

export interface EarlierPaymentForm extends CorrectedForm {
  /** Names the earlier payments. Empty without any, and for users who may not see them. */
  readonly earlierPayments: string;
  /** Some of them belong to the bill itself. */
  readonly mayCorrectPayments: boolean;
  /** Nothing is open, so a tap on a pay way changes nothing. */
  readonly isSettled: boolean;
}

/** What a saved bill has received before, above its pay fields. */
export const EarlierPayments = observer(function EarlierPayments({ form }: { form: EarlierPaymentForm }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { earlierPayments, mayCorrectPayments, bizParamStore, billType } = form;
  if (!earlierPayments && !mayCorrectPayments) return null;
  return (
    <View style={styles.row} testID="earlier-payments">
      <EText style={styles.text}>
        {t('labelValue', {
          label: t(earlierLabel(billType)),
          value: earlierPayments || bizParamStore.moneyText(0),
        })}
      </EText>
      {mayCorrectPayments && (
        <Pressable role="button" hitSlop={10} style={styles.button} onPress={() => showCorrectPayments(form)}>
          <EText style={styles.action}>{t('correctPayment')}</EText>
        </Pressable>
      )}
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
