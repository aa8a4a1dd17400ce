/*
 * Renders a compact row with a title, a checked input and an error, and suggestions below it if
 * texts are given. The hook holds the focus and error state, and its result is shared by the input
 * and the suggestion list, so both follow the same text.
 */
import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { EText } from '../text/EText';
import { SuggestionList } from './SuggestionList';
import { type CheckedInputOptions, useCheckedInput } from './useCheckedInput';
import { type PlainInputProps, ValueInput } from './ValueInput';

export interface InputCellProps extends CheckedInputOptions, PlainInputProps {
  title?: string;
  style?: StyleProp<ViewStyle>;
  /** Suggestions shown while the input is focused. */
  dropListDatas?: readonly string[];
  /** Called with the picked suggestion. By default it becomes the input's text. */
  onSelectItem?(index: number): void;
}

/** A row with a title and a validated input on the right. */
export function InputCell({ title, style, dropListDatas, onSelectItem, ...props }: InputCellProps) {
  const styles = useStyles(getStyles);
  const input = useCheckedInput(props);
  // Takes out the options that only the hook understands, so that they don't reach the text input.
  // The handlers left in `plain` do no harm: `ValueInput` puts the hook's own over them, and the
  // hook calls the caller's.
  const { value, validator, validatorType, validatorOnBlur, focusedTail, noDisplayZero, ...plain } = props;
  return (
    <View>
      <View style={[styles.cell, style]}>
        <EText style={styles.title}>{title}</EText>
        <ValueInput {...plain} input={input} textStyle={styles.value} />
        {input.errorMsg ? <EText style={styles.fault}>{input.errorMsg}</EText> : null}
      </View>
      {dropListDatas && <SuggestionList input={input} texts={dropListDatas} onSelectItem={onSelectItem} />}
    </View>
  );
}

/**
 * The error is positioned absolutely, so its appearance does not change the row's height.
 */
const getStyles = ({ colors, fonts, fontFunScaling }: Theme) =>
  StyleSheet.create({
    cell: {
      minHeight: fontFunScaling(50),
      marginHorizontal: 20,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
    },
    title: { maxWidth: '50%', fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    value: { textAlign: 'right' },
    fault: { position: 'absolute', left: 0, bottom: 1, fontSize: fonts.font10, color: colors.priceColor },
  });
