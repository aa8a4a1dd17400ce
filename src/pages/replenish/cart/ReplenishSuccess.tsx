/*
 * Shows the result of a save as a card: a tick, a text and a button for each kind of document that
 * was made, and two buttons to go on or leave. It only displays `info` and reports presses.
 * Closing the dialog is up to the callbacks it is given, which `showReplenishSuccessModal` wraps
 * for that purpose.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { SaveSummary } from './cartSections';

export interface ReplenishSuccessProps {
  /**
   * Purchases and returns are counted apart, each as a number of styles (`type`) and of pieces
   * (`count`).
   */
  info: SaveSummary;
  viewReturnFactoryNoti(): void;
  viewPurchaseOrder(): void;
  goback(): void;
  continueReplenish(): void;
}

/** What the save of the cart has made, and where to go next. */
export function ReplenishSuccess({ info, ...actions }: ReplenishSuccessProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  // `return` is a reserved word and can't name a variable, hence `back`.
  const { replenish, return: back } = info;
  // A part appears only if its count is above 0, so a save with nothing but returns offers the
  // notices and no purchase orders. The last two buttons don't depend on the counts.
  return (
    <View style={styles.card}>
      <IconFont name="check" size={40} color={colors.greenColor} />
      <EText role="heading" style={styles.title}>
        {t('replenishmentSaved')}
      </EText>
      {replenish.count > 0 && (
        <>
          <EText style={styles.text}>
            {t('_replenish.ordered', { styles: replenish.type, count: replenish.count })}
          </EText>
          <Button
            text={t('_home.purchaseOrders')}
            style={styles.button}
            onPress={actions.viewPurchaseOrder}
          />
        </>
      )}
      {back.count > 0 && (
        <>
          <EText style={styles.text}>
            {t('_replenish.returned', { styles: back.type, count: back.count })}
          </EText>
          <Button
            text={t('_replenish.notices')}
            style={styles.button}
            onPress={actions.viewReturnFactoryNoti}
          />
        </>
      )}
      <Button
        kind="main"
        text={t('_replenish.goOn')}
        style={styles.button}
        onPress={actions.continueReplenish}
      />
      <Button kind="word" text={t('_replenish.leave')} style={styles.button} onPress={actions.goback} />
    </View>
  );
}

/**
 * The card is 320 wide but at most 90% of its parent: in a parent of 320 it shrinks to 288.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    card: {
      width: 320,
      maxWidth: '90%',
      alignItems: 'center',
      gap: 10,
      padding: 20,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryBackgroundColor,
    },
    title: { fontSize: fonts.sizeSum, fontWeight: '600', color: colors.primaryInfoColor },
    text: { fontSize: fonts.sizeBase, textAlign: 'center', color: colors.primaryInfoColor },
    button: { alignSelf: 'stretch' },
  });
