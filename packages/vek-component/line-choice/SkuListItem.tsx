/*
 * Draws one row of a quantity list: check box, name, up to three figures and a stepper, with
 * places and a remark below. The row keeps no state of its own; presses and typed numbers go out
 * through the callbacks in its props. Header and lines share the code so that their columns line
 * up, which holds as long as both give the same figures. The number of figures and the window's
 * width decide the layout, the layout sets the column width, and that width limits the font size.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { scaledSizes, widestWord } from '@client/base/theme/fitText';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { CheckBox } from '../controls/CheckBox';
import { Tag } from '../controls/Tag';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { QuantityStepper } from '../quantity-stepper/QuantityStepper';
import { EText } from '../text/EText';

/**
 * A least height: names that wrap, places and a remark make a row higher.
 */
export const SKU_ITEM_HEIGHT = 40;

type Cell = string | number;

/** The cells of a row, or the column titles of the header. A column without a text is left out. */
export interface SkuTexts {
  colorName?: string;
  sizeName?: string;
  /** Stock. */
  invNum?: Cell;
  /** The planned quantity. */
  num?: Cell;
  pickableNum?: Cell;
  /**
   * Shown below the row and used as React keys, so no name may occur twice in a line.
   */
  locatNames?: readonly string[];
}

export interface SkuListItemProps {
  /** The row above the lines: column titles, and a stepper that changes all lines. */
  isHeader?: boolean;
  /**
   * Without it, the quantity is shown as plain text in place of the stepper.
   */
  canEdit?: boolean;
  textAttr: SkuTexts;
  /**
   * When absent, neither stepper nor quantity is shown. An empty typed text is dropped before
   * onValueTyped, while the text 0 gets through.
   */
  valueChangeOptions?: {
    value?: number;
    /**
     * Receives the direction of the step, not the new quantity, which is left to the caller.
     */
    onChange(step: 1 | -1): void;
    /** Receives the typed number. */
    onValueTyped(text: string): void;
  };
  /** `onCheck` is absent for a line that can't be checked. */
  checkOptions?: { checked: boolean; onCheck?(): void };
  /** The line is the result of a change of colour or size. */
  isChangeSku?: boolean;
  onClickStyleName?(): void;
  /** Called for a press on the names or the figures. */
  onPressTexts?(): void;
  replenishFlag?: boolean;
  remark?: string;
  /** Identifies the line in a recycled row. */
  rowKey?: string;
  style?: StyleProp<ViewStyle>;
}

/** A line of a list in which quantities are chosen, or the header above such lines. */
export function SkuListItem(props: SkuListItemProps) {
  const { isHeader, textAttr, valueChangeOptions: quantity, checkOptions, rowKey } = props;
  const { t } = useTranslation();
  const { colors, fonts, fontScaleFactor } = useTheme();
  const styles = useStyles(getStyles);
  const isPad = deviceInfoUtil.isPadSize();
  const { colorName, sizeName, invNum, num, pickableNum, locatNames } = textAttr;
  // Colour Red and size M give Red / M; without a colour it is just M. A line's check box and
  // stepper use it as their label too.
  const name = [colorName, sizeName].filter(Boolean).join(' / ');
  const text = isHeader ? styles.title : styles.text;
  // Drops undefined figures only, so a stock of 0 keeps its column and is drawn in the zero style.
  const figures = [invNum, num, pickableNum].filter((figure) => figure !== undefined);
  const hasThreeFigures = figures.length > 2;
  // At 320 wide, three figures move to a second line under the names; at 360 they stay beside them
  // in narrow columns. The hook stands first in the condition because it must run on every render,
  // which it wouldn't after &&.
  const hasTwoLines = useWindowDimensions().width < LEAST_WIDTH_OF_THREE_FIGURES && hasThreeFigures;
  const isNarrow = hasThreeFigures && !hasTwoLines;
  // 56, or 48 when narrow; 88 and 72 on a pad layout.
  const { width } = isNarrow ? styles.narrowFigure : styles.figure;
  // Tried in this order: the usual size, 10, then SMALLEST. Text in a column 56 wide has 56 - 2 =
  // 54 to fit in. The header passes all its figure titles to sizeOf so that they share one size,
  // while a line sizes each figure by itself.
  const sizes = scaledSizes(
    [isHeader ? fonts.sizeMarkText : fonts.sizeAssist, 10, SMALLEST],
    fontScaleFactor,
  );
  /** The largest font size at which no word or figure breaks. */
  const sizeOf = (cells: readonly Cell[]) => ({
    fontSize:
      sizes.find((size) => cells.every((cell) => widestWord(String(cell), size) <= width - FIGURE_GAP)) ??
      SMALLEST,
  });
  // A press on the name prefers onClickStyleName; the figures use onPressTexts.
  const onPressName = props.onClickStyleName ?? props.onPressTexts;

  return (
    <View style={[styles.row, isHeader && styles.header, props.style]}>
      <View style={[styles.line, hasTwoLines && styles.twoLines]}>
        {checkOptions && (
          <Pressable
            role="checkbox"
            aria-label={name}
            aria-checked={checkOptions.checked}
            disabled={!checkOptions.onCheck}
            hitSlop={{ top: 4, bottom: 4, left: 10 }}
            style={styles.check}
            onPress={checkOptions.onCheck}
          >
            {checkOptions.onCheck && <CheckBox size={18} checked={checkOptions.checked} />}
          </Pressable>
        )}
        <View style={[styles.names, hasTwoLines && styles.ownLine]}>
          <EText style={[text, props.isChangeSku && styles.changed]} onPress={onPressName}>
            {name}
          </EText>
          {props.replenishFlag && (
            <Tag size="small" color={colors.blueColor} title={t('_list._tag.replenishment')} />
          )}
        </View>
        {figures.map((figure, column) => (
          <EText
            key={column}
            numberOfLines={2}
            disableScale
            onPress={props.onPressTexts}
            style={[
              text,
              sizeOf(isHeader ? figures : [figure]),
              styles.figure,
              isNarrow && styles.narrowFigure,
              Number(figure) === 0 && styles.zero,
            ]}
          >
            {figure}
          </EText>
        ))}
        {props.canEdit && quantity && (
          <QuantityStepper
            isNarrow={!isPad}
            usePoperKeyBoard={isPad}
            isNegative={false}
            fieldKey={rowKey}
            testID={rowKey}
            accessibilityLabel={isHeader ? t('selectAll') : name}
            value={quantity.value}
            fromViewStyle={isHeader && styles.headerField}
            onStep={quantity.onChange}
            confirmHandlerOk={(typed) => typed && quantity.onValueTyped(typed)}
          />
        )}
        {!props.canEdit && quantity && <EText style={[text, styles.figure]}>{quantity.value}</EText>}
      </View>
      {Boolean(locatNames?.length) && (
        <View style={styles.locations}>
          {locatNames?.map((location) => (
            <EText key={location} style={styles.location}>
              {location}
            </EText>
          ))}
        </View>
      )}
      {Boolean(props.remark) && (
        <EText numberOfLines={2} style={styles.remark}>
          {props.remark}
        </EText>
      )}
    </View>
  );
}

/**
 * Width of the check column and left padding of places and remark, which therefore start under the
 * name.
 */
const INDENT = 24;
const FIGURE_GAP = 2;
/**
 * The last size tried, and the unscaled fallback if even that doesn't fit.
 */
const SMALLEST = 9;
/** A narrower window has no room for the names beside three figures. */
const LEAST_WIDTH_OF_THREE_FIGURES = 350;

/**
 * The basis of 90% in ownLine leaves too little room beside the names, so the figures wrap to the
 * next line. Order matters where the styles are combined: narrowFigure follows figure and replaces
 * just its width.
 */
const getStyles = ({ colors, fonts, space, isPadLayout }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: SKU_ITEM_HEIGHT,
      justifyContent: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderBottomWidth: 0.5,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    headerField: { backgroundColor: colors.primaryBackgroundColor },
    header: { backgroundColor: colors.primaryGroupBackgroundColor },
    line: { flexDirection: 'row', alignItems: 'center' },
    twoLines: { flexWrap: 'wrap', justifyContent: 'flex-end' },
    ownLine: { flexBasis: '90%' },
    check: { width: INDENT, minHeight: 36, justifyContent: 'center' },
    names: {
      flex: 1,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      columnGap: 4,
      paddingVertical: 4,
    },
    text: { fontSize: fonts.sizeAssist, color: colors.primaryInfoColor },
    title: { fontSize: fonts.sizeMarkText, color: colors.secondaryInfoColor },
    changed: { fontSize: fonts.sizeBase, color: '#FF8C29' },
    figure: {
      width: isPadLayout() ? 88 : 56,
      paddingLeft: FIGURE_GAP,
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },
    narrowFigure: { width: isPadLayout() ? 72 : 48 },
    zero: { color: colors.tertiaryInfoColor },
    locations: { flexDirection: 'row', flexWrap: 'wrap', gap: 4, paddingLeft: INDENT, paddingBottom: 4 },
    location: {
      paddingHorizontal: 4,
      borderRadius: 2,
      fontSize: fonts.sizeMarkText,
      color: '#666666',
      backgroundColor: '#F7F7F7',
    },
    remark: {
      paddingLeft: INDENT,
      paddingBottom: 4,
      fontSize: fonts.sizeSm,
      color: colors.secondaryInfoColor,
    },
  });
