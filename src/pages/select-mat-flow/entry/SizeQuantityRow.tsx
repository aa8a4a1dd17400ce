/*
 * Lays out one row of the quantity entry, used both for the column titles and for the lines below
 * them, so that the columns stay aligned. Optional props decide which columns exist, and `kind`
 * changes the styles. The price field and the quantity stepper both get the row's ref as `beside`.
 * The row holds no values: what is typed goes through the callbacks in `price` and `quantity`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { widestWord } from '@client/base/theme/fitText';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { type AnyNumberFieldProps, NumberField } from '@client/vek-component/number-keys/NumberField';
import {
  QuantityStepper,
  type QuantityStepperProps,
} from '@client/vek-component/quantity-stepper/QuantityStepper';
import { EText } from '@client/vek-component/text/EText';
import { type ReactNode, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { RepeatTag } from './RepeatTag';

/** For a title with letters that are wider than the estimate, such as "m". */
const WIDE_LETTERS = 8;

/**
 * Rows of one list should agree on which optional columns they pass, since a column that is left
 * out takes no space and shifts the others.
 */
interface SizeQuantityRowProps {
  /** "titles" heads the columns, "color" starts a colour of the all-colours list, "return" holds a return. */
  kind?: 'titles' | 'color' | 'return';
  colorName?: string;
  /**
   * Shown after `colorName` on the same line, which wraps when the two don't fit.
   */
  title: string;
  /** A small line under the title. */
  titleAccessText?: string;
  isSpuColorSize?: boolean;
  /** The stock. Without it the row has no such column. */
  subTitle?: string | number;
  /** Shows a question mark beside the stock. */
  questionClick?(): void;
  /** Without it the row has no price column. */
  price?: AnyNumberFieldProps;
  /**
   * Its `fieldKey` is also the React key of the price field, so a new key remounts that field and
   * drops any state it holds.
   */
  quantity: QuantityStepperProps;
  /** The content of a last column, 40 wide. Null leaves it blank; without it there is none. */
  action?: ReactNode;
}

/** A row of the quantity entry: size, stock, price, minus, quantity and plus. */
export function SizeQuantityRow({
  kind,
  colorName,
  title,
  subTitle,
  price,
  quantity,
  ...props
}: SizeQuantityRowProps) {
  const { t } = useTranslation();
  // The font scale enters the minimum width of the title cell, because larger text needs a wider
  // cell. With a small size of 12 and a factor of 1.5, for example, the widest word is estimated
  // at size 18 and 8 is added.
  const { colors, fonts, fontScaleFactor } = useTheme();
  const styles = useStyles(getStyles);
  // Refers to the whole row and not to a single field, so price and quantity give their keys the
  // same element to stand beside.
  const row = useRef<View>(null);
  const isTitles = kind === 'titles';
  const text = isTitles ? styles.caption : styles.text;
  // Where space is short, the question mark moves above its word before a title breaks inside a word.
  const minWidth = isTitles
    ? widestWord(`${colorName ?? ''} ${title}`, fonts.sizeSm * fontScaleFactor) + WIDE_LETTERS
    : undefined;
  // In the title row the two fields look like underlined captions. For other rows this is
  // undefined, and spreading undefined adds no props, so the stepper keeps the styles that came in
  // `quantity`.
  const input = isTitles ? { valueStyle: styles.titleInput, fromViewStyle: styles.titleField } : undefined;

  // The stock cell has three forms. With `questionClick` it is a button, whatever `subTitle`
  // holds; otherwise it is plain text, or absent when `subTitle` is undefined. The number 0 is
  // greyed, but the text "0" is not, because that test is strict. The negative test converts
  // first, so both -3 and "-3" get the colour of returns, while a word becomes NaN and keeps the
  // normal one. In the price field, `price` is spread after `isNegative` and `placement` and may
  // override them, but not the styles that follow it.
  return (
    <View ref={row} style={[styles.row, isTitles && styles.titles, kind === 'color' && styles.color]}>
      <View style={[styles.names, { minWidth }]}>
        <View style={styles.nameLine}>
          {Boolean(colorName) && (
            <EText numberOfLines={2} style={[text, !isTitles && styles.colorName]}>
              {colorName}
            </EText>
          )}
          <EText
            numberOfLines={2}
            style={[text, kind === 'color' && styles.caption, kind === 'return' && styles.returned]}
          >
            {title}
          </EText>
          {props.isSpuColorSize && <RepeatTag />}
        </View>
        {Boolean(props.titleAccessText) && <EText style={styles.caption}>{props.titleAccessText}</EText>}
      </View>
      {props.questionClick ? (
        <Pressable
          role="button"
          aria-label={t('aboutStock')}
          style={styles.question}
          onPress={props.questionClick}
        >
          <IconFont name="shuoming" size={16} color={colors.secondaryInfoColor} />
          <EText style={styles.caption}>{subTitle}</EText>
        </Pressable>
      ) : (
        subTitle !== undefined && (
          <EText
            style={[
              text,
              styles.stock,
              subTitle === 0 && styles.zero,
              Number(subTitle) < 0 && styles.returned,
            ]}
          >
            {subTitle}
          </EText>
        )
      )}
      {price && (
        <NumberField
          key={quantity.fieldKey}
          placement="left"
          beside={row}
          isNegative={false}
          {...price}
          valueStyle={input?.valueStyle ?? styles.text}
          fromViewStyle={[styles.price, !price.disabled && styles.field, input?.fromViewStyle]}
        />
      )}
      <QuantityStepper beside={row} {...quantity} {...input} />
      {props.action !== undefined && <View style={styles.action}>{props.action}</View>}
    </View>
  );
}

/**
 * The price width goes through `fontFunScaling`, whereas `action` is a fixed 40. `stock` uses
 * tabular figures and right alignment, so digits line up from row to row.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      paddingLeft: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    titles: { backgroundColor: colors.primaryGroupBackgroundColor },
    color: { borderTopWidth: 1, borderTopColor: colors.borderColor },
    names: { flex: 1 },
    nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    caption: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    colorName: { fontWeight: '600' },
    returned: { color: colors.greenColor },
    zero: { color: colors.tertiaryInfoColor },
    stock: { minWidth: 40, marginRight: 8, textAlign: 'right', fontVariant: ['tabular-nums'] },
    question: {
      minHeight: 44,
      marginRight: 8,
      flexShrink: 1,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      alignContent: 'center',
      justifyContent: 'flex-end',
      columnGap: 2,
    },
    price: { width: fontFunScaling(64), minHeight: 34, paddingHorizontal: 4, alignItems: 'flex-end' },
    field: { backgroundColor: colors.primaryGroupBackgroundColor },
    titleField: { paddingHorizontal: 2, backgroundColor: colors.primaryBackgroundColor },
    titleInput: {
      fontSize: fonts.sizeSm,
      fontWeight: '400',
      color: colors.secondaryInfoColor,
      textDecorationLine: 'underline',
    },
    action: { width: 40 },
  });
