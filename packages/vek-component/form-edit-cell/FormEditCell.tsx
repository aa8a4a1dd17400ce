/*
 * Renders one row of a form: a title area on the left, and on the right a value shown as text, as
 * an element or as a live input. A single checked-input state is created for each row, whether or
 * not it accepts typing, and it feeds the input, the fault line and the suggestions below. Press
 * handlers are worked out once from the props by a chain of fallbacks, and a part that ends up
 * without a handler becomes a plain view. Rows with swipe buttons get a wrapper around the same
 * content.
 */
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { ReactNode } from 'react';
import {
  type KeyboardTypeOptions,
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { IconFont } from '../icon/IconFont';
import { SwipeCell, type SwipeItem } from '../list/SwipeCell';
import { EText } from '../text/EText';
import { useUnbrokenSize } from '../text/useUnbrokenSize';
import { SuggestionList } from './SuggestionList';
import { type CheckedInputOptions, useCheckedInput } from './useCheckedInput';
import { ValueInput } from './ValueInput';
import { ValueText } from './ValueText';

/**
 * The validators go unchanged to the checked input. The caret and zero options of that hook are
 * not offered here.
 */
export interface FormEditCellProps
  extends Pick<CheckedInputOptions, 'validator' | 'validatorType' | 'validatorOnBlur'> {
  title?: ReactNode;
  /** A string, or an element that replaces the value. */
  value?: ReactNode;
  /**
   * For an input it also serves as the accessible name: a text title is used as the label only
   * when there is no placeholder.
   */
  placeholder?: string;
  /**
   * Adds an asterisk after the title and nothing more; an empty value raises no error because of
   * it.
   */
  isRequired?: boolean;
  /** Takes no input and no press. */
  disabled?: boolean;
  /**
   * Matters for enabled text rows only, since an input or a disabled row has no arrow anyway.
   */
  arrowHidden?: boolean;
  warpStyle?: StyleProp<ViewStyle>;
  /** Both make the value an input. "inputAndDrop" also suggests `dropListDatas` below it. */
  type?: 'input' | 'inputAndDrop';
  keyboardType?: KeyboardTypeOptions;
  maxLength?: number;
  /**
   * On a row that is not an input, this lifts the limit of two lines for the value.
   */
  multiline?: boolean;
  /** False for an input that keeps scanned codes. */
  autoCorrect?: boolean;
  /**
   * Receives each typed text, valid or not, and also the normalised number on blur, so one edit
   * can call it again after typing has ended. The parent has to store the text and return it as
   * `value`, or the input keeps showing the old one.
   */
  onInput?(text: string): void;
  /**
   * Called after a typed number has been normalised, so `onInput` has already delivered the final
   * number by then.
   */
  onInputBlur?: TextInputProps['onBlur'];
  dropListDatas?: readonly string[];
  /**
   * The index counts in the full `dropListDatas`, not in the filtered list on screen. If this is
   * set, picking a suggestion does not change the text by itself.
   */
  onSelectItem?(index: number): void;
  /** Beside the title. */
  subTitle?: ReactNode;
  subTitleHidden?: boolean;
  titleBoxStyle?: StyleProp<ViewStyle>;
  subTitleBoxStyle?: StyleProp<ViewStyle>;
  subTitleStlye?: StyleProp<TextStyle>;
  valueTextStlye?: StyleProp<TextStyle>;
  /** Help text, opened by an icon after the title. */
  question?: string;
  /** Keeps a press on the title from acting like one on the cell. */
  titleTouchdisable?: boolean;
  /** A control between the value and the arrow. */
  valueAction?: ReactNode;
  /**
   * The fallback for presses on the value, the title and the subtitle when they have no handler of
   * their own. On an input row the title moves the focus to the input instead.
   */
  onItemClick?(): void;
  /** For a value with a control of its own. Also a press on the arrow. Tab stops only at that control. */
  onTitleClick?(): void;
  onSubTitleClick?(): void;
  onValueClick?(): void;
  /** Shown below the value. */
  warnText?: string;
  /** What the user should know about the field. Shown below the value while there is no fault. */
  hint?: string;
  swipeBtnItems?: readonly SwipeItem[];
  testID?: string;
}

/**
 * Sets both the width of the title column and the room used to choose the title's font size, so
 * the two agree.
 */
const TITLE_SHARE = 0.38;

/**
 * Zero counts as text and is displayed, which a plain truthiness test would not allow.
 */
const isText = (node: ReactNode): node is string | number =>
  typeof node === 'string' || typeof node === 'number';

/**
 * False is not covered: a value of `condition && element` that yields false takes the branch for
 * elements, and no placeholder appears.
 */
const isNothing = (node: ReactNode): node is undefined | null | '' =>
  node === undefined || node === null || node === '';

/** One form row: a title on the left and its value beside it. */
export function FormEditCell(props: FormEditCellProps) {
  const { swipeBtnItems } = props;
  // An empty list is treated like none. Switching between the two forms at runtime mounts a new
  // `Row`, which loses the focus and any error of the old one.
  if (!swipeBtnItems?.length) return <Row {...props} />;
  return (
    <SwipeCell rightItems={swipeBtnItems}>
      <Row {...props} />
    </SwipeCell>
  );
}

function Row({ title, value, type, disabled = false, arrowHidden = false, ...props }: FormEditCellProps) {
  const styles = useStyles(getStyles);
  const { colors, fonts, space } = useTheme();
  // The row's inner width is the window less the padding on both sides. With a window of 375 and a
  // padding of 12, the title gets 0.38 * 351, about 133. This assumes that the cell spans the
  // whole window.
  const titleRoom = TITLE_SHARE * (useWindowDimensions().width - 2 * space.hSpacingSm);
  const titleSize = useUnbrokenSize(isText(title) ? String(title) : '', titleRoom, [
    fonts.sizeBase,
    fonts.sizeAssist,
  ]);
  // Disabling an input row turns it into a text row, so the value stays readable but can't be
  // focused.
  const isInput = type !== undefined && !disabled;
  // The hook runs for text rows too, because hooks can't be skipped between renders. `value` and
  // the two handlers must come after the spread, since the cell names its handlers differently and
  // an element can't be edited as text.
  const input = useCheckedInput({
    ...props,
    value: isText(value) ? value : '',
    onChangeText: props.onInput,
    onBlur: props.onInputBlur,
  });

  // A disabled row hands out no handlers, so its areas become plain views. The help icon does not
  // go through here and still works.
  const press = (action?: () => void) => (disabled ? undefined : action);
  const onValue = props.onValueClick ?? props.onItemClick;
  // The title's own handler comes first, even with `titleTouchdisable`. Otherwise an input row
  // focuses its field, and a text row does what its value does.
  const onTitle =
    props.onTitleClick ??
    (props.titleTouchdisable ? undefined : isInput ? () => input.field.current?.focus() : onValue);
  // An error from the checks hides `warnText`, and either one hides the hint. An empty string
  // counts as no fault.
  const fault = input.errorMsg || props.warnText;

  // The arrow lies inside the value's area. It gets a handler only if the value has none, so that
  // one press never runs two actions.
  return (
    <View style={[styles.cell, props.warpStyle]} testID={props.testID}>
      <View style={styles.row}>
        <View style={[styles.titles, props.titleBoxStyle]}>
          <Area onPress={press(onTitle)} style={styles.title} tabIndex={-1}>
            {isText(title) ? (
              <EText disableScale numberOfLines={3} style={[styles.titleText, { fontSize: titleSize }]}>
                {title}
                {props.isRequired && <EText style={styles.required}>*</EText>}
              </EText>
            ) : (
              <View style={styles.titleElement}>
                {title}
                {props.isRequired && <EText style={styles.required}>*</EText>}
              </View>
            )}
          </Area>
          {props.question && (
            <Pressable
              hitSlop={14}
              accessibilityRole="button"
              accessibilityLabel={props.question}
              onPress={() => alertHelper.alert(props.question)}
            >
              <IconFont name="shuoming" size={16} color={colors.secondaryInfoColor} />
            </Pressable>
          )}
          {!props.subTitleHidden && !isNothing(props.subTitle) && (
            <Area
              onPress={press(props.onSubTitleClick ?? props.onItemClick)}
              style={[styles.subTitle, props.subTitleBoxStyle]}
              tabIndex={props.onSubTitleClick ? undefined : -1}
            >
              {isText(props.subTitle) ? (
                <EText style={[styles.subTitleText, props.subTitleStlye]}>{props.subTitle}</EText>
              ) : (
                props.subTitle
              )}
            </Area>
          )}
        </View>
        <View style={styles.values}>
          {isInput ? (
            <View style={styles.value}>
              <ValueInput
                input={input}
                aria-label={props.placeholder || typeof title !== 'string' ? undefined : title}
                placeholder={props.placeholder}
                keyboardType={props.keyboardType}
                maxLength={props.maxLength}
                multiline={props.multiline}
                autoCorrect={props.autoCorrect}
                textStyle={props.valueTextStlye}
              />
              {props.valueAction}
            </View>
          ) : (
            <Area onPress={press(onValue)} style={styles.value}>
              {isText(value) || isNothing(value) ? (
                <ValueText
                  text={value}
                  placeholder={props.placeholder}
                  numberOfLines={props.multiline ? undefined : 2}
                  style={props.valueTextStlye}
                />
              ) : (
                <View style={styles.element}>{value}</View>
              )}
              {props.valueAction}
              {!arrowHidden && !disabled && (
                <Area onPress={onValue ? undefined : props.onTitleClick} tabIndex={-1} style={styles.arrow}>
                  <IconFont name="open" size={20} color={colors.arrowBackgroundColor} />
                </Area>
              )}
            </Area>
          )}
          {fault || props.hint ? (
            <EText style={[styles.fault, !fault && styles.hint]}>{fault || props.hint}</EText>
          ) : null}
        </View>
      </View>
      {props.dropListDatas && (
        <SuggestionList input={input} texts={props.dropListDatas} onSelectItem={props.onSelectItem} />
      )}
    </View>
  );
}

/**
 * Without `tabIndex` a pressable part keeps its default place in the Tab order.
 */
interface AreaProps {
  onPress?(): void;
  /** -1 for a part that does the same as the value, so that Tab leads from field to field. */
  tabIndex?: -1;
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A part of the row, pressable if it has `onPress`. */
function Area({ onPress, tabIndex, style, children }: AreaProps) {
  // A plain view does not claim the touch, so a pressable around it still receives the press, as
  // with the arrow inside the value.
  if (!onPress) return <View style={style}>{children}</View>;
  return (
    <Pressable
      onPress={onPress}
      tabIndex={tabIndex}
      style={({ pressed }) => [style, pressed && { opacity: 0.6 }]}
    >
      {children}
    </Pressable>
  );
}

/**
 * The title column has a fixed share and the values take the rest. Wrapping lets a subtitle that
 * finds no room move below the title.
 */
const getStyles = ({ colors, fonts, list, space }: Theme) =>
  StyleSheet.create({
    cell: {
      minHeight: list.listHeightMd,
      justifyContent: 'center',
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: {
      flexGrow: 1,
      flexDirection: 'row',
      alignItems: 'stretch',
      gap: 10,
      paddingHorizontal: space.hSpacingSm,
    },
    titles: {
      width: `${100 * TITLE_SHARE}%`,
      flexDirection: 'row',
      flexWrap: 'wrap',
      alignItems: 'center',
      alignContent: 'center',
      columnGap: 6,
    },
    title: { flexShrink: 1, minHeight: 32, justifyContent: 'center' },
    titleElement: { flexDirection: 'row', alignItems: 'center' },
    titleText: { color: colors.secondaryInfoColor },
    required: { fontSize: fonts.sizeBase, color: colors.dangerColor },
    subTitle: { minHeight: 32, justifyContent: 'center' },
    subTitleText: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    values: { flex: 1 },
    value: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
    // Up to the edge of the row.
    arrow: {
      alignSelf: 'stretch',
      justifyContent: 'center',
      marginRight: -space.hSpacingSm,
      paddingRight: space.hSpacingSm,
    },
    element: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
    fault: { paddingBottom: 6, fontSize: fonts.sizeSm, color: colors.dangerColor },
    hint: { color: colors.secondaryInfoColor },
  });
