/*
 * Shows a fixed palette as a group of radio buttons for use as a form field. The selection comes
 * from `value` and a press only reports the new colour, so the form holds the state.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import type { ControlProps } from '../form/fieldValues';

/**
 * Each string is the key, the label and the stored value of its swatch. The selection compares
 * text exactly, so the same colour in lower case would not be marked.
 */
export const TAG_COLORS =
  '#C00000 #E55C00 #CC9900 #008A00 #008A87 #009CE0 #0054CF #7A3AEB #C20088 #D6006F #9E0044 #996644 #557799 #666666 #AAAAAA #33CCCC'.split(
    ' ',
  );

/** The palette of tag colours. */
export function ColorForm({ value, onChange }: ControlProps<{ color: string }, { color: string }>) {
  return (
    <View role="radiogroup" style={styles.palette}>
      {TAG_COLORS.map((color) => (
        <View key={color} style={styles.cell}>
          <Pressable
            role="radio"
            aria-label={color}
            aria-checked={color === value?.color}
            hitSlop={6}
            style={[styles.swatch, { backgroundColor: color }]}
            onPress={() => onChange?.({ color })}
          >
            {color === value?.color && <View style={styles.ring} />}
          </Pressable>
        </View>
      ))}
    </View>
  );
}

/**
 * Cells of 12.5 percent put eight swatches in a row, so the sixteen colours fill two rows.
 */
const styles = StyleSheet.create({
  palette: { flexDirection: 'row', flexWrap: 'wrap' },
  cell: { width: '12.5%', alignItems: 'center', paddingVertical: 6 },
  swatch: { width: 32, height: 32, padding: 4, borderRadius: 16 },
  ring: { flex: 1, borderRadius: 12, borderWidth: 3, borderColor: '#fff' },
});
