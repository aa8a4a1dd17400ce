import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { DropDownBase } from '@client/ui/drop-down/dropDownBase';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ClearButton } from './ClearButton';
import { getFilterFieldStyles } from './filterFieldStyles';
import type { FilterRow } from './filterRow';

interface FilterDropDownProps {
  row: FilterRow;
  onChange(changes: Pick<FilterRow, 'value' | 'paramValue'>): void;
}

const ROW_HEIGHT = 44 + StyleSheet.hairlineWidth;
const LEAST_HEIGHT = 60;

/** The height of the entries, limited by the window. */
export const dropDownHeight = ({ height, dropDownDatas = [] }: FilterRow, windowHeight: number) =>
  height ?? Math.min(ROW_HEIGHT * dropDownDatas.length, windowHeight - 200);

/** A filter with one value from a list. */
export function FilterDropDown({ row, onChange }: FilterDropDownProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const fields = useStyles(getFilterFieldStyles);
  const { isPadLayout } = useTheme();
  const window = useWindowDimensions();
  const options = row.dropDownDatas ?? [];
  const height = dropDownHeight(row, window.height);
  return (
    <View>
      <DropDownBase
        options={options}
        style={fields.field}
        dropdownStyle={{
          width: window.width * (isPadLayout() ? 0.3 : 0.4),
          height,
          maxHeight: height,
          minHeight: LEAST_HEIGHT,
        }}
        renderRow={({ name, isSelected }) => (
          <View style={styles.row}>
            <EText numberOfLines={2} style={[styles.text, isSelected && styles.selected]}>
              {name || t('all')}
            </EText>
          </View>
        )}
        onSelect={(index) => {
          const { name = '', paramValue = '' } = options[index] ?? {};
          onChange({ value: name, paramValue });
        }}
      >
        <EText numberOfLines={1} style={[fields.text, !row.value && fields.hint]}>
          {row.value || row.placeholder}
        </EText>
      </DropDownBase>
      {Boolean(row.value) && <ClearButton onPress={() => onChange({ value: '', paramValue: '' })} />}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 44,
      paddingHorizontal: 10,
      justifyContent: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    text: { fontSize: 15, color: colors.primaryInfoColor },
    selected: { color: colors.navKeyInfoColor },
  });
