/*
 * Shows who pays and, if there are earlier bills to settle, a second row that leads to choosing
 * them. What it shows comes from the payment's store: the customer from its route params, the
 * counts and the summary from its verification state. Nothing is changed here; both presses are
 * left to the parent's callbacks.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CollectPaymentStore } from './CollectPaymentStore';
import { customerText } from './customerText';

/**
 * Whether onChooseCustomer is given decides three things: if the upper row can be pressed, if it
 * has an arrow, and if the block appears at all without a customer.
 */
interface CustomerBlockProps {
  store: CollectPaymentStore;
  /** Absent when the customer is given. */
  onChooseCustomer?(): void;
  onVerify(): void;
}

/** The customer, and how many earlier bills can be settled as well. */
export const CustomerBlock = observer(function CustomerBlock(props: CustomerBlockProps) {
  const { store, onChooseCustomer, onVerify } = props;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const { customer } = store.routeParam;
  // Once bills are chosen, the lower row sums up the choice in place of the number of bills that
  // could be offset.
  const isVerified = store.verifyIds.length > 0;
  // With no customer and no way to choose one there is nothing to show, and the lower row goes
  // too. The check follows the hooks, so their order stays the same when a customer appears later.
  if (!customer && !onChooseCustomer) return null;

  return (
    <View style={styles.block}>
      <Pressable role="button" disabled={!onChooseCustomer} style={styles.row} onPress={onChooseCustomer}>
        <EText style={[styles.name, !customer && styles.placeholder]}>
          {customer
            ? customerText(customer, store.bizParamsStore, [punctuate`（`, punctuate`）`])
            : t('selectOne', { name: t('customer') })}
        </EText>
        {onChooseCustomer && <IconFont name="open" size={16} color={colors.secondaryInfoColor} />}
      </Pressable>
      {store.verifiysCount > 0 && (
        <Pressable role="button" style={[styles.row, styles.verify]} onPress={onVerify}>
          <EText style={[styles.info, isVerified && styles.verified]}>
            {isVerified ? store.vertfiyInfo : t('billsToOffset', { name: store.otherVerifyCount })}
          </EText>
          <EText style={styles.link}>{`${t('offsetNow')} >`}</EText>
        </Pressable>
      )}
    </View>
  );
});

/**
 * placeholder and verified come after name and info in the style arrays, so their values win: a
 * missing customer is drawn with weight 400 in place of 600.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { paddingHorizontal: space.hSpacingSm, backgroundColor: colors.primaryBackgroundColor },
    row: { minHeight: 44, paddingVertical: 6, flexDirection: 'row', alignItems: 'center', gap: 12 },
    name: { flex: 1, fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    placeholder: { fontWeight: '400', color: colors.tertiaryInfoColor },
    verify: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.divideLineColor },
    info: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    verified: { color: colors.navKeyInfoColor },
    link: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
  });
