/*
 * Shows the sum and the number of the checked bills beside a confirm button. Both figures come
 * from the store on each render, and as an observer the bar follows every change of them. The
 * parent decides through `emptyTitle` whether confirming without a bill is a choice of its own,
 * and does the work in `onConfirm`, whose rejection ends in an alert here.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillVertifyListStore } from './BillVertifyListStore';

interface VerifiedSumBarProps {
  store: BillVertifyListStore;
  /** The button's text while no bill is checked. */
  emptyTitle?: string;
  /** A rejection is shown to the user. */
  onConfirm(): Promise<void>;
}

/** What the checked bills add up to, and the button that takes them. */
export const VerifiedSumBar = observer(function VerifiedSumBar(props: VerifiedSumBarProps) {
  const { store, emptyTitle, onConfirm } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // The sign picks the label and is turned round for display: a `totalSum` of 50 reads as a
  // deduction of -50, while -50 reads as a repayment of 50. Zero falls to the repayment label.
  const { totalSum, checkedCount } = store;
  // With `emptyTitle` given and no bill checked, the sums disappear and the button carries that
  // text. As soon as one bill is checked, or if `emptyTitle` is left out, the sums and the usual
  // confirm text are shown. The comparison with undefined means that even an empty text counts as
  // given.
  const isWithoutBill = emptyTitle !== undefined && !checkedCount;
  return (
    <FootBar>
      <View style={styles.foot}>
        <View style={styles.sums} testID="verified-sum">
          {!isWithoutBill && (
            <>
              <EText style={styles.sum}>
                {t('labelValue', {
                  label: totalSum > 0 ? t('deduction') : t('repayment'),
                  value: store.shownAmount(-totalSum),
                })}
              </EText>
              <EText style={styles.count}>
                {t('labelValue', { label: t('hasSelect'), value: checkedCount })}
              </EText>
            </>
          )}
        </View>
        <Button
          kind="main"
          text={isWithoutBill ? emptyTitle : t('confirm')}
          style={styles.confirm}
          onPress={() => onConfirm().catch(alertHelper.alert)}
        />
      </View>
    </FootBar>
  );
});

/**
 * The sums take all the width that the button leaves. Digits of equal width keep the amount from
 * jittering as bills are checked.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    foot: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    sums: { flex: 1 },
    sum: {
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    count: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    confirm: { minWidth: 128 },
  });
