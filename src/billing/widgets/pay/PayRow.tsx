/*
 * Lays out one pay way as a row of title, account and amount, and holds the look that amount
 * fields share. `PayRow` takes the amount as a ready node: `BillPayWayBlock` passes a
 * `PayAmountButton`, the correction dialog a text input. Both take their styles from
 * `usePayFieldStyles`, so an amount looks alike in either place.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuatePairs } from '@client/base/i18n/punctuate';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { useUnbrokenSize } from '@client/vek-component/text/useUnbrokenSize';
import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { HIDDEN_MONEY } from '@/core/params/BizParamsStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { type BillFormItem, itemText } from '../../items/billFormItem';

/**
 * Sets the title's width in the styles and also the width that its font size is computed for. The
 * two must agree, or a title is measured for a space it does not have.
 */
const TITLE_SHARE = 0.34;
/** The width of the panel that shows the rows on a pad. */
const PANEL = 490;
/**
 * Taken off the title's share before the text is measured.
 */
const MARGINS = 8;

interface PayRowProps {
  title: string;
  /** Without it the title is disabled. */
  onTitlePress?(): void;
  /** The account. Without it the title takes its place. */
  children?: ReactNode;
  amount: ReactNode;
}

/** One pay way: its name, account and amount. */
export function PayRow({ title, onTitlePress, children, amount }: PayRowProps) {
  const styles = useStyles(getStyles);
  const { fonts } = useTheme();
  const { width } = useWindowDimensions();
  // The window's width counts only up to the panel's. A window of 390 leaves the title 0.34 × 390
  // - 8 = 124.6, and one of 1024 is treated as 490 and leaves 158.6.
  const fontSize = useUnbrokenSize(title, TITLE_SHARE * Math.min(width, PANEL) - MARGINS, [fonts.sizeBase]);
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        disabled={!onTitlePress}
        style={[styles.title, !children && styles.wide]}
        onPress={onTitlePress}
      >
        <EText disableScale numberOfLines={2} style={[styles.text, { fontSize }]}>
          {title}
        </EText>
      </Pressable>
      {children && <View style={styles.account}>{children}</View>}
      {amount}
    </View>
  );
}

/** A pay item's amount that is edited elsewhere. */
export const PayAmountButton = observer(function PayAmountButton(props: {
  item: BillFormItem;
  /**
   * Replaces the amount on the button and in its label for screen readers. The button can still be
   * pressed.
   */
  isHidden?: boolean;
  onPress(): void;
}) {
  const { item } = props;
  const { t } = useTranslation();
  const styles = usePayFieldStyles();
  const text = props.isHidden ? HIDDEN_MONEY : punctuatePairs(itemText(item));
  // An empty text shows as a paler 0. A text of '0' is not empty, so it keeps the normal colour.
  return (
    <Pressable
      role="button"
      aria-label={t('labelValue', { label: item.title, value: text || 0 })}
      testID={`amount_${item.key}`}
      disabled={item.disabled}
      hitSlop={4}
      style={styles.box}
      onPress={props.onPress}
    >
      <EText style={[styles.amount, !text && styles.zero]}>{text || '0'}</EText>
    </Pressable>
  );
});

export const usePayFieldStyles = () => useStyles(getFieldStyles);

const getFieldStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    box: {
      minWidth: 104,
      maxWidth: '55%',
      minHeight: 36,
      marginVertical: 4,
      paddingHorizontal: 8,
      justifyContent: 'center',
      borderRadius: radius.radiusXs,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    amount: {
      textAlign: 'right',
      fontSize: fonts.sizeBase,
      fontVariant: ['tabular-nums'],
      color: colors.primaryInfoColor,
    },
    zero: { color: colors.tertiaryInfoColor },
  });

/**
 * `wide` applies to a row without an account: its `flex: 1` takes precedence over the title's
 * percentage width, so the title fills the free space and the amount stays at the right edge.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 50,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
    },
    title: { width: `${100 * TITLE_SHARE}%`, minHeight: 44, paddingVertical: 4, justifyContent: 'center' },
    wide: { flex: 1 },
    account: { flex: 1, flexDirection: 'row' },
    text: { color: colors.primaryInfoColor },
  });
