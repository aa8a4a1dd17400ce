/*
 * Lists the extra charges of a bill as a grid of amount fields between a header and a confirm
 * button. Typed amounts go straight into `store`, and the rows are drawn from it again. Confirming
 * hands over what the store then counts as available items; cancelling and editing the kinds are
 * left to the caller.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderWord } from '@client/vek-component/navigation/HeaderWord';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { ScrollView, StyleSheet, View } from 'react-native';
import { BillInputBlock } from '@/components/bill-input-block/BillInputBlock';
import { Button } from '@/components/button/Button';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { chargeKey, type SpecialGoodsStore } from '../charges/SpecialGoodsStore';
import { useKindsLoad } from '../charges/useKindsLoad';
import type { ChargeItem } from '../lines/chargeLines';

interface OtherchargesProps {
  /**
   * Holds the typed amounts as well as the kinds, so they outlive this card for as long as the
   * caller keeps the store.
   */
  store: SpecialGoodsStore;
  /**
   * Called on confirm with the result of `getAvailableItems`, not with the rows as shown.
   */
  completeHandler(charges: ChargeItem[]): void;
  /** The user wants to edit the kinds of charges. */
  onEdit(): void;
  /**
   * Nothing is undone here: amounts typed before the press are already in `store`, so a caller
   * that wants them dropped has to do that itself.
   */
  onCancel(): void;
}

/** The other charges of a bill in a card, with their amounts typed on the popover keys. */
export const Othercharges = observer(function Othercharges({ store, ...props }: OtherchargesProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const params = useGlobalData(BizParamsStore);
  // `load` serves as the retry after a failure.
  const { hasFailed, load } = useKindsLoad(store);

  // The body distinguishes its states by `store.kinds`. Without kinds, a failure shows the retry,
  // and until then there is no message. With kinds but no rows the plain empty view appears. A
  // failure while kinds are present shows no error, so the rows stay usable. The sign before a
  // name comes from `negative`, compared as text so that 1 and '1' both give a minus, while the
  // field itself takes the amount without a sign. A `limit` of 0 still shows its note, because
  // just `undefined` hides it.
  return (
    <View style={styles.card}>
      <View style={styles.header}>
        <HeaderWord text={t('cancel')} onPress={props.onCancel} />
        <EText role="heading" numberOfLines={1} style={styles.title}>
          {t('_billing.otherCharges')}
        </EText>
        <HeaderWord text={t('edit')} onPress={props.onEdit} />
      </View>
      <ScrollView contentContainerStyle={styles.body}>
        <View style={styles.grid}>
          {store.rows.map((row) => (
            <View key={chargeKey(row)} style={styles.charge}>
              <EText numberOfLines={2} style={styles.label}>
                {`${String(row.negative) === '1' ? '−' : '+'} ${row.name}`}
              </EText>
              <BillInputBlock
                testID={`charge_${row.id}`}
                accessibilityLabel={row.name}
                value={row.value}
                hint="0"
                isNegative={false}
                contanierStyle={styles.field}
                labelStyle={styles.amount}
                onValueChange={(text) => store.setAmount(row, text)}
              />
              {row.limit !== undefined && (
                <EText style={styles.note}>
                  {t('chargePointsLimit', { score: store.score, amount: params.moneyText(row.limit) })}
                </EText>
              )}
            </View>
          ))}
        </View>
        {hasFailed && !store.kinds && (
          <EmptyView emptyViewType="FAILED" actionTitle={t('retry')} onActionHandler={load} />
        )}
        {store.kinds && !store.rows.length && <EmptyView />}
      </ScrollView>
      <Button
        kind="main"
        text={t('confirm')}
        style={styles.confirm}
        onPress={() => props.completeHandler(store.getAvailableItems())}
      />
    </View>
  );
});

/**
 * The grid fits two charges in a row: the card's 460 less twice 20 of padding leaves 420, of which
 * each takes 48%, about 202, and `space-between` puts the remaining 17 or so between them. A width
 * above 50% would leave one per row. `maxHeight` lets the card shrink where less than 442 is
 * available, and the list then scrolls.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    card: {
      width: 460,
      height: 442,
      maxHeight: '100%',
      borderRadius: 8,
      backgroundColor: colors.primaryBackgroundColor,
    },
    header: { minHeight: 44, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8 },
    title: {
      flex: 1,
      textAlign: 'center',
      fontSize: fonts.sizeSum,
      fontWeight: '600',
      color: colors.primaryInfoColor,
    },
    body: { paddingHorizontal: 20 },
    grid: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between' },
    charge: { width: '48%', marginBottom: 12 },
    label: { paddingVertical: 6, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    field: { minHeight: 44, borderRadius: 8, backgroundColor: colors.primaryGroupBackgroundColor },
    amount: { textAlign: 'right', fontSize: fonts.sizeBase },
    note: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    confirm: { margin: 20 },
  });
