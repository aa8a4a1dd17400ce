import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { decimalMath } from '@client/base/math/decimalMath';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { Pressable, StyleSheet, View } from 'react-native';
import { NumberInput } from '../number-input/NumberInput';
import { quantityAfterChange } from '../number-input/numberChange';
import { EText } from '../text/EText';
import { countLimits } from './countOnto';

interface CountCellProps {
  colorName?: string;
  sizeName?: string;
  /** Small texts under the name, such as the remark. */
  notes?: readonly (string | undefined)[];
  /** The quantity to reach. */
  planned: number;
  counted: number;
  /** The count can't be typed, for example because it comes from an RFID reader. */
  disabled?: boolean;
  /** The least width right of the planned quantity, so that it stands in a column of the page. */
  inputSpace?: number;
  /** The line was scanned last. */
  isCurrent?: boolean;
  /** Identifies the line in a recycled row. Within a `NumberInputProvider` also its input. */
  rowKey: string;
  onChange(count: number): void;
  /** Called when the number keys of the count open. */
  onOpen?(): void;
  /** Called for a press on the name. */
  onPress?(): void;
}

/** A line that is counted: what is planned, what differs, and the count. */
export function CountCell({ planned, counted, rowKey, onChange, ...props }: CountCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { min, max } = countLimits({ planned, counted });
  const difference = decimalMath.minus(counted, planned);
  const notes = props.notes?.filter(Boolean) ?? [];
  const name = [props.colorName, props.sizeName].filter(Boolean).join(' / ');

  return (
    <View style={[styles.row, props.isCurrent && styles.current]}>
      <Pressable
        role={props.onPress && 'button'}
        disabled={!props.onPress}
        style={styles.names}
        onPress={props.onPress}
      >
        <EText style={styles.name}>{name}</EText>
        {notes.length > 0 && <EText style={styles.notes}>{notes.join(' · ')}</EText>}
      </Pressable>
      <View style={styles.figures}>
        <EText style={styles.planned}>{planned}</EText>
        {difference !== 0 && (
          <EText style={styles.difference}>{difference > 0 ? `+${difference}` : difference}</EText>
        )}
      </View>
      <View style={[styles.input, { minWidth: props.inputSpace }]}>
        <NumberInput
          isFastToNext
          value={counted}
          disabled={props.disabled}
          minusDisabled={counted <= min}
          plusDisabled={counted >= max}
          isNegative={min < 0}
          fieldKey={rowKey}
          inputInfo={{ key: rowKey }}
          accessibilityLabel={name}
          onOpen={props.onOpen}
          testID={`count_${rowKey}`}
          onChange={(change) => {
            const count = quantityAfterChange(counted, change);
            if (count < min || count > max) toast.show(t('overQuantityAllowed'));
            else onChange(count);
          }}
        />
      </View>
    </View>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 48,
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: space.hSpacingSm,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderColor: colors.divideLineColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    current: { backgroundColor: colors.lightOrangeBackgColor },
    names: { flex: 1, minHeight: 44, justifyContent: 'center', paddingVertical: 4 },
    name: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    notes: { fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    input: { alignItems: 'flex-end' },
    figures: { minWidth: 44, paddingLeft: 4, alignItems: 'flex-end' },
    planned: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, fontVariant: ['tabular-nums'] },
    difference: { fontSize: fonts.sizeSm, color: colors.orangeColor, fontVariant: ['tabular-nums'] },
  });
