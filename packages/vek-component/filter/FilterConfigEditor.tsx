import { i18n } from '@client/base/i18n/i18n';
import { punctuate } from '@client/base/i18n/punctuate';
import { Pressable, StyleSheet, View } from 'react-native';
import { IconFont } from '../icon/IconFont';
import { SectionCaption } from '../layout/SectionCaption';
import { SelectPageCell } from '../select/SelectPageCell';
import { useKitTheme } from '../theme/useKitTheme';

export interface ArrangedField {
  name: string;
  label: string;
  isPinned: boolean;
}

interface FilterConfigEditorProps {
  fields: readonly ArrangedField[];
  onChange(fields: ArrangedField[]): void;
}

/** Lets the user pin filter fields to the list and change their order. */
export function FilterConfigEditor({ fields, onChange }: FilterConfigEditorProps) {
  const { colors } = useKitTheme();

  function moveButton(field: ArrangedField, index: number, step: -1 | 1) {
    const other = fields[index + step];
    const swap = () => onChange(fields.map((one) => (one === field ? other! : one === other ? field : one)));
    return (
      <Pressable
        role="button"
        aria-label={punctuate`${i18n.t(step < 0 ? '_filter.moveUp' : '_filter.moveDown')}：${field.label}`}
        disabled={!other}
        style={[styles.move, step < 0 && styles.up]}
        onPress={swap}
      >
        <IconFont name="unfold" size={20} color={other ? colors.primaryInfoColor : colors.borderColor} />
      </Pressable>
    );
  }

  return (
    <>
      <SectionCaption>{i18n.t('_filter.pinHint')}</SectionCaption>
      {fields.map((field, index) => (
        <View key={field.name} style={styles.row}>
          <View style={styles.cell}>
            <SelectPageCell
              showCheckbox
              data={{ name: field.label }}
              isSelected={field.isPinned}
              onItemClick={() =>
                onChange(fields.map((one) => (one === field ? { ...one, isPinned: !one.isPinned } : one)))
              }
            />
          </View>
          {moveButton(field, index, -1)}
          {moveButton(field, index, 1)}
        </View>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  cell: { flex: 1 },
  move: { width: 44, alignItems: 'center', justifyContent: 'center' },
  up: { transform: [{ scaleY: -1 }] },
});
