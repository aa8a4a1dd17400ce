import { alertHelper } from '@client/base/dialogs/alertHelper';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { isPurchaseKind } from '@/billing/goods/billKinds';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CollectPaymentStore } from './CollectPaymentStore';

/** The amount due, how it comes about, and the link to let the customer off a part. */
export const AmountBlock = observer(function AmountBlock({ store }: { store: CollectPaymentStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { isRefund, chargeMoney, shouldReceivableMoney, debtWithoutBill } = store;
  const isPayable = isRefund || isPurchaseKind(store.routeParam.billType);
  const label = debtWithoutBill ? 'owedByCustomer' : isPayable ? 'toPay' : 'receivable';
  const chargeTitle = t(isRefund ? 'refundLess' : 'collectLess');

  const enterCharge = () =>
    alertHelper.alertInput({
      title: chargeTitle,
      placeholder: t('amountToTakeOff'),
      defaultValue: chargeMoney ? String(Math.abs(chargeMoney)) : '',
      keyboardType: 'numeric',
      confirmHandler(text) {
        if (!store.setChargeMoney(text)) toast.show(t('_collect.chargeInvalid'));
      },
    });

  return (
    <View style={styles.block}>
      <View style={styles.row}>
        <View style={styles.grow}>
          <EText style={styles.label}>{punctuatePairs(`${t(label)}:`)}</EText>
          <EText testID="amount-due" style={styles.due}>
            {store.shownAmount(debtWithoutBill || Math.abs(shouldReceivableMoney))}
          </EText>
        </View>
        {!debtWithoutBill && (
          <Pressable role="button" hitSlop={12} onPress={enterCharge}>
            <EText style={styles.link}>{chargeTitle}</EText>
          </Pressable>
        )}
      </View>
      {!debtWithoutBill && <EText style={styles.label}>{store.shouldReceivableText}</EText>}
    </View>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: {
      marginTop: 8,
      paddingHorizontal: space.hSpacingSm,
      paddingVertical: 12,
      gap: 4,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    grow: { flex: 1 },
    label: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    due: {
      fontSize: fonts.sizeDisplayXl,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    link: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor },
  });
