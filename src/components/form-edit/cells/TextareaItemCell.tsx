/*
 * Renders a multi-line input with a title, an optional link beside it and a character counter.
 * Typed text first passes the item's own check, then goes to the store and finally to
 * `onTextareaInput`. The input shows the value from the store, so text the check rejects does not
 * stay in the field.
 */
import { toast } from '@client/base/dialogs/toast';
import { withoutColon } from '@client/base/util/appUtils';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { Pressable, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { sameValue } from '../formItem';
import { type FormCellProps, textOf } from './FormCellProps';

/**
 * Limits the input and is also the total in the counter, as in "12/100".
 */
const LONGEST = 100;
/**
 * Sets both `numberOfLines` and the minimum height, so the two stay in step.
 */
const ROWS = 4;

/** A multi-line input below its title. */
export function TextareaItemCell({ item, store }: FormCellProps) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { titleAction } = item;
  // The counter uses this string's `length`, which counts UTF-16 units, so one emoji can add 2 or
  // more.
  const value = textOf(item.value);

  function take(typed: string) {
    const check = item.valueCheckProcessHandler?.(typed);
    // A rejected text changes neither the store nor the listener; the user sees the message as a
    // toast.
    if (check?.errorMsg) {
      toast.show(check.errorMsg);
      return;
    }
    // The check may replace the text, and even an empty replacement is used. Without a check, or
    // without a replacement, the typed text is kept.
    const text = check?.value ?? typed;
    store.updateItemPropsForKey(item.key, sameValue(text));
    // Gets the text as stored, which can differ from what was typed.
    item.onTextareaInput?.(text);
  }

  // A disabled item still shows its text but cannot be edited, and its counter is left out.
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <EText style={styles.title}>
          {item.title}
          {item.isRequired && <EText style={styles.required}>*</EText>}
        </EText>
        {titleAction && (
          <Pressable
            accessibilityRole="link"
            hitSlop={10}
            style={styles.action}
            onPress={() => titleAction.onPress()}
          >
            <EText style={styles.actionText}>{titleAction.title}</EText>
            <IconFont name="open" size={20} color={colors.arrowBackgroundColor} />
          </Pressable>
        )}
      </View>
      <View style={styles.area}>
        <ETextInput
          multiline
          numberOfLines={ROWS}
          maxLength={LONGEST}
          editable={!item.disabled}
          value={value}
          placeholder={withoutColon(item.placeholder)}
          style={styles.input}
          onChangeText={take}
        />
        {!item.disabled && <EText style={styles.count}>{`${value.length}/${LONGEST}`}</EText>}
      </View>
    </View>
  );
}

/**
 * The minimum height is 20 for each row plus 16 for the input's padding of 8 above and below: 4 *
 * 20 + 16 = 96, before `fontFunScaling` is applied.
 */
const getStyles = ({ colors, fonts, space, fontFunScaling }: Theme) =>
  StyleSheet.create({
    block: { padding: space.hSpacingSm, gap: 6, backgroundColor: '#ffffff' },
    head: { minHeight: 32, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
    title: { flexShrink: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    required: { fontSize: fonts.sizeBase, color: colors.dangerColor },
    action: { flexDirection: 'row', alignItems: 'center' },
    actionText: { fontSize: fonts.sizeAssist, color: colors.blueColor },
    area: { borderRadius: 4, backgroundColor: colors.primaryGroupBackgroundColor },
    input: {
      minHeight: fontFunScaling(ROWS * 20 + 16),
      padding: 8,
      textAlignVertical: 'top',
      fontSize: fonts.sizeBase,
      color: colors.primaryInfoColor,
    },
    count: {
      alignSelf: 'flex-end',
      paddingHorizontal: 8,
      paddingBottom: 4,
      fontSize: fonts.sizeSm,
      color: colors.secondaryInfoColor,
    },
  });
