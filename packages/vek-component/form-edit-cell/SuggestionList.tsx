import type { Theme } from '@client/base/theme/theme';
import { useStyles } from '@client/base/theme/theme';
import { useEffect, useState } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { EText } from '../text/EText';
import type { CheckedInput } from './useCheckedInput';

interface SuggestionListProps {
  input: CheckedInput;
  texts: readonly string[];
  /** Called with the picked suggestion. By default it becomes the input's text. */
  onSelectItem?(index: number): void;
}

const ROW = 44;
const ROWS_IN_SIGHT = 4;

/** The list stays briefly after blur, because pressing a row blurs the input before the press fires. */
const LINGER = 200;

/** Suggestions that match the typed text, shown below the input while it is focused. */
export function SuggestionList({ input, texts, onSelectItem }: SuggestionListProps) {
  const styles = useStyles(getStyles);
  const { isFocused, text: typed } = input;
  const [isOpen, setOpen] = useState(false);

  useEffect(() => {
    const timer = setTimeout(() => setOpen(isFocused), isFocused ? 0 : LINGER);
    return () => clearTimeout(timer);
  }, [isFocused]);

  const fitting = texts
    .map((text, index) => ({ text, index }))
    .filter(({ text }) => text !== typed && text.includes(typed));
  if (!isOpen || !fitting.length) return null;

  return (
    <ScrollView style={styles.list} keyboardShouldPersistTaps="always" nestedScrollEnabled>
      {fitting.map(({ text, index }) => (
        <Pressable
          key={index}
          accessibilityRole="menuitem"
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          onPress={() => {
            setOpen(false);
            if (onSelectItem) onSelectItem(index);
            else input.take(text);
          }}
        >
          <EText numberOfLines={1} style={styles.text}>
            {text}
          </EText>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    list: { maxHeight: ROW * ROWS_IN_SIGHT, backgroundColor: '#ffffff' },
    row: { height: ROW, paddingHorizontal: space.hSpacingSm, justifyContent: 'center' },
    pressed: { backgroundColor: colors.primaryGroupBackgroundColor },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
  });
