/*
 * Lays out an edit dialog from plain props: text rows first, then an optional group dropdown and
 * an optional enable check, above cancel and confirm buttons. It keeps no state, so typed text
 * goes out through the callbacks and shows up once the caller passes the new value back. Rows are
 * reported by their position in the lists given, so the caller must resolve an index against the
 * same list it passed.
 */
import { DialogCard } from '@client/base/dialogs/DialogCard';
import { useTranslation } from '@client/base/i18n/localization';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { ETextInput } from '@client/vek-component/text/ETextInput';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { LabelledCheck } from '../ShowDisabledRow';
import type { DialogInput, EnableCheck } from './colorSizeModel';

interface ModalViewProps {
  title: string;
  inputs: readonly DialogInput[];
  /**
   * Leaving it out removes the row with the check.
   */
  enableCheck?: EnableCheck;
  /**
   * Shown in the placeholder colour while dropName is missing or empty.
   */
  dropPlaceholder?: string;
  dropName?: string;
  /** The groups to choose from. Without them the dialog has no such row. */
  dropList?: readonly { name: string }[];
  /**
   * The index refers to dropList. Only names reach the dropdown, so groups that share a name can
   * be told apart by index alone.
   */
  selectDropDownItem?(index: number): void;
  /**
   * The index refers to inputs as passed here, which may be a filtered list.
   */
  onChangeText(text: string, index: number): void;
  onChangeChecked(enable: boolean): void;
  onCancel(): void;
  onConfirm(): void;
}

/**
 * Shared by the rows and the dropdown's height. Three groups give a list of 132; from six groups
 * on it stays at 5.5 rows, or 242, and the half row shows that the list scrolls.
 */
const ROW_HEIGHT = 44;

/**
 * Runs just before the dropdown opens, so that the keyboard does not take the room the list needs.
 */
function dismissKeyboard() {
  Keyboard.dismiss();
  return true;
}

/** The dialog that adds or edits a colour, a size or a group. */
export function ModalView({ title, inputs, enableCheck, dropList, dropName, ...props }: ModalViewProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  // Taps are handled inside the scroll view while the keyboard is open; otherwise the first tap on
  // the dropdown or the check would merely close the keyboard.
  return (
    <DialogCard
      title={title}
      buttons={[
        { title: t('cancel'), onPress: props.onCancel },
        { title: t('confirm'), main: true, onPress: props.onConfirm },
      ]}
    >
      <ScrollView keyboardShouldPersistTaps="handled">
        {inputs.map((input, index) => (
          <View key={input.key} style={styles.row}>
            <EText style={styles.label}>{input.title}</EText>
            <ETextInput
              aria-label={input.title}
              value={input.value}
              placeholder={input.placeholder}
              placeholderTextColor={colors.placeholderColor}
              keyboardType={input.keyboardType}
              style={[styles.value, styles.input]}
              onChangeText={(text) => props.onChangeText(text, index)}
            />
          </View>
        ))}
        {dropList && (
          <DropDownBase
            options={dropList.map(({ name }) => name)}
            style={styles.row}
            dropdownStyle={{ width: 240, height: Math.min(dropList.length, 5.5) * ROW_HEIGHT }}
            onDropdownWillShow={dismissKeyboard}
            onSelect={props.selectDropDownItem}
          >
            <EText style={styles.label}>{t('_dictionary.group')}</EText>
            <EText numberOfLines={1} style={[styles.value, !dropName && { color: colors.placeholderColor }]}>
              {dropName || props.dropPlaceholder}
            </EText>
            <IconFont name="unfold" size={16} color={colors.secondaryInfoColor} />
          </DropDownBase>
        )}
        {enableCheck && (
          <LabelledCheck
            label={enableCheck.title}
            checked={enableCheck.enable}
            onChange={props.onChangeChecked}
          />
        )}
      </ScrollView>
    </DialogCard>
  );
}

/**
 * The value takes what the label's 32% leaves. Its minimum width of 0 lets a long group name
 * shrink and be cut to one line instead of widening the row.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: ROW_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    label: { width: '32%', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    value: { flex: 1, minWidth: 0, fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    input: { minHeight: ROW_HEIGHT, padding: 0 },
  });
