import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { sumField } from '@client/base/math/sumField';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Keyboard, Pressable, StyleSheet, View } from 'react-native';
import { amountText } from '@/billing/money/amountText';
import { openVerification } from '@/billing/save/openVerification';
import type { BillSettlementParams } from '@/billing/save/settlementParams';
import { useNavigation } from '@/core/navigation/useNavigation';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { BillSettlementStore } from './BillSettlementStore';
import { showChargesPanel } from './showChargesPanel';

interface AdjustmentRowsProps {
  store: BillSettlementStore;
  params: BillSettlementParams;
  /** The entries stand side by side, which leaves a panel more room for the pay ways. */
  isCompact: boolean;
}

/** The entries that change the amount due: other charges and the verification of earlier bills. */
export const AdjustmentRows = observer(function AdjustmentRows({
  store,
  params,
  isCompact,
}: AdjustmentRowsProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const { customer, orderId, vertifyChange } = params;
  const { bizParamsStore, vertifyData } = store;

  const charges = params.getSpecialSkus?.();
  const chargesSum = sumField(charges ?? [], 'total');
  const verified = store.bottomSumItems[2]?.[1];
  const unused = orderId ? store.unusedOf(orderId) : undefined;
  const verification = [
    verified && punctuatePairs(`${verified.title}${amountText(verified.value, bizParamsStore)}`),
    unused?.deposit && t('depositNotUsed', { amount: amountText(unused.deposit, bizParamsStore) }),
    unused?.credit && t('creditNotUsed', { amount: amountText(unused.credit, bizParamsStore) }),
  ];

  return (
    <View style={[styles.rows, isCompact && styles.sideBySide]}>
      {charges && (
        <Entry
          title={t('otherCharges')}
          value={charges.length ? amountText(chargesSum, bizParamsStore) : ''}
          onPress={() => showChargesPanel(params, navigation)}
        />
      )}
      {store.hasVerifyCheckFailed && store.mayVerify && !store.canVerify && vertifyChange && (
        <Entry
          title={t('_billing.offset')}
          value={t('loadFailedRetry')}
          onPress={() => store.checkCustomerHasVertifyBill(customer, params.getBillId())}
        />
      )}
      {store.canVerify && customer && vertifyChange && (
        <Entry
          title={t('_billing.offset')}
          value={verification.filter(Boolean).join('\n')}
          onPress={() =>
            openVerification(navigation.navigate, {
              dwid: customer.id,
              billId: params.getBillId(),
              billType: params.billType,
              vertifyData,
              completeHanlder(data) {
                vertifyChange(data);
                store.setVertifyData(data);
              },
            })
          }
        />
      )}
    </View>
  );
});

function Entry({ title, value, onPress }: { title: string; value: string; onPress(): void }) {
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  return (
    <Pressable
      role="button"
      style={styles.row}
      onPress={() => {
        Keyboard.dismiss();
        onPress();
      }}
    >
      <EText style={[styles.text, styles.title]}>{title}</EText>
      <EText style={[styles.text, styles.value]}>{value}</EText>
      <IconFont name="open" size={18} color={colors.tertiaryInfoColor} />
    </Pressable>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    rows: { paddingHorizontal: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    sideBySide: { flexDirection: 'row', gap: 20 },
    row: {
      flexGrow: 1,
      flexShrink: 1,
      minHeight: 44,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    text: { fontSize: fonts.sizeBase, fontVariant: ['tabular-nums'], color: colors.primaryInfoColor },
    title: { flexGrow: 1, flexShrink: 1 },
    value: { flexShrink: 1, textAlign: 'right' },
  });
