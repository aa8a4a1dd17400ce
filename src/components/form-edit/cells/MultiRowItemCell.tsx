/*
 * Renders several inputs under a repeated title and writes each edit to the place its row is
 * stored in. Row 0 is the item's own value, and row n is entry n - 1 of `subArr`. Adding and
 * removing rows is left to the store's `mutiCellButtonClick`; this cell draws as many rows as
 * `mutiCellNum` says.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { FormEditCell } from '@client/vek-component/form-edit-cell/FormEditCell';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { DividerLineH } from '@client/vek-component/layout/dividers';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { sameValue } from '../formItem';
import { type FormCellProps, textOf } from './FormCellProps';

/**
 * At this count the add button disappears. It does not limit the rows that are drawn.
 */
const MOST_ROWS = 3;

/** Up to three inputs under one title. The first is the item's value, and the others are in `subArr`. */
export function MultiRowItemCell({ item, store }: FormCellProps) {
  const { colors, fonts } = useTheme();
  // Without `mutiCellNum` there are no rows, and the cell renders nothing.
  const { mutiCellNum = 0, subArr = [] } = item;
  const title = (
    <EText style={{ fontSize: fonts.sizeBase, color: colors.secondaryInfoColor }}>{item.title}</EText>
  );

  function take(row: number, text: string) {
    if (row === 0) {
      store.updateItemPropsForKey(item.key, sameValue(text));
      return;
    }
    // Builds a new array instead of changing `subArr`, and fills gaps with empty strings. With an
    // empty `subArr`, typing "x" in row 2 makes two blanks and then stores ['', 'x'].
    const further = Array.from({ length: Math.max(subArr.length, row) }, (_, at) => subArr[at] ?? '');
    further[row - 1] = text;
    store.updateItemPropsForKey(item.key, { subArr: further });
  }

  const rows = Array.from({ length: mutiCellNum }, (_, row) => ({
    row,
    value: row === 0 ? textOf(item.value) : (subArr[row - 1] ?? ''),
  }));
  // The first row carries the add button, and the later ones a remove button that passes `row -
  // 1`, the row's index in `subArr`. For row 2 that is index 1.
  return rows.map(({ row, value }) => (
    <View key={row}>
      {row > 0 && <DividerLineH />}
      <FormEditCell
        type="input"
        title={
          row === 0 ? (
            <>
              {title}
              {mutiCellNum < MOST_ROWS && (
                <RowButton icon="add" size={18} onPress={() => store.mutiCellButtonClick(1)} />
              )}
            </>
          ) : (
            <>
              <RowButton icon="minus" size={16} onPress={() => store.mutiCellButtonClick(-1, row - 1)} />
              {title}
            </>
          )
        }
        value={value}
        placeholder={item.placeholder}
        isRequired={item.isRequired}
        disabled={item.disabled}
        onInput={(text) => take(row, text)}
      />
    </View>
  ));
}

interface RowButtonProps {
  icon: 'add' | 'minus';
  size: number;
  onPress(): void;
}

/**
 * The icon is small, so `hitSlop` extends the touch area beyond it, and the translated label tells
 * screen readers which action it is.
 */
function RowButton({ icon, size, onPress }: RowButtonProps) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t(icon === 'add' ? 'add' : 'delete').trim()}
      hitSlop={14}
      style={{ paddingHorizontal: 4 }}
      onPress={onPress}
      testID={`row_${icon}`}
    >
      <IconFont name={icon} size={size} color={colors.navKeyInfoColor} />
    </Pressable>
  );
}
