import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import type { OwedBill } from '@client/contract/owedGoods';
import { Tag } from '@client/vek-component/controls/Tag';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { OwedAddress } from '../sale-deliver/OwedAddress';

/** The text keys of `payFlag`. */
const PAY_STATES = ['unPay', 'owedBillPaid', 'owedBillPartlyPaid'] as const;

/** The head of a bill whose owed goods are changed. */
export function OwedBillHead({ bill }: { bill: OwedBill }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const payState = PAY_STATES[Number(bill.payFlag)];
  return (
    <View style={styles.bill}>
      <View style={styles.line}>
        <EText style={styles.number}>#{bill.billNo}</EText>
        {payState && (
          <Tag
            size="small"
            color={payState === 'unPay' ? colors.blueColor : colors.orangeColor}
            title={t(payState)}
          />
        )}
        {Number(bill.printFlag) === 1 && <Tag size="small" color={colors.blueColor} title={t('hasPrint')} />}
      </View>
      <EText style={styles.facts}>
        {joinTexts(
          [
            bill.shopName,
            bill.proDate?.slice(5, 10),
            `${t('deliveredPrefix')}${bill.deliverNum || 0} / ${t('owedGoodsPrefix')}${bill.owingNum || 0}`,
          ],
          '  ',
        )}
      </EText>
      {Boolean(bill.addr) && <OwedAddress addr={bill.addr} />}
    </View>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    bill: { gap: 4 },
    line: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    number: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    facts: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
