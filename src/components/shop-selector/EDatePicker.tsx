/*
 * Shows shops as chips in a sheet panel, in one of two modes. With single choice, a tap reports
 * the shop at once and nothing is kept here. With `multiple`, taps only change a local copy of the
 * options, and the marked shops are reported together on confirmation.
 */
import { useTranslation } from '@client/base/i18n/localization';
import type { Id } from '@client/contract/session';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { SheetButtons } from '@client/vek-component/drop-sheet/SheetButtons';
import { SheetPanel } from '@client/vek-component/drop-sheet/SheetPanel';
import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import { usePadLayout } from '@/hooks/usePadLayout';
import { markAllShops, type ShopChoice, type ShopOption, toggleShop } from './shopOptions';

interface EDatePickerProps {
  data: readonly ShopOption[];
  onConfirm(shop: ShopChoice): void;
  /** Allows several shops, which are reported together. */
  multiple?: boolean;
  /**
   * With `multiple`, the second button then selects all shops. Otherwise that button cancels.
   */
  showSelectAll?: boolean;
  onConfirmMultiple(shops: ShopChoice[]): void;
  onCancel(): void;
  style?: StyleProp<ViewStyle>;
}

/**
 * Renames `title` to `name` and leaves out the `checked` mark, which callers do not need.
 */
const choiceOf = ({ title, value }: ShopOption): ShopChoice => ({ name: title, value });

/** The shop picker: one shop with a tap, or several with a confirmation. */
export function EDatePicker({ data, multiple, showSelectAll, style, ...props }: EDatePickerProps) {
  const { t } = useTranslation();
  const columns = usePadLayout() ? 4 : 3;
  // A draft for `multiple`, taken from `data` on mount only: later changes of `data` do not reset
  // the user's marks. Leaving without confirming discards it.
  const [options, setOptions] = useState(data);
  const marked = options.filter(({ checked }) => checked);

  function press(value: Id) {
    if (multiple) setOptions(toggleShop(options, value));
    else props.onConfirm(choiceOf(data.find((option) => option.value === value)!));
  }

  return (
    <SheetPanel
      style={style}
      footer={
        multiple && (
          <SheetButtons
            title={showSelectAll ? t('selectAll') : t('cancel')}
            disabled={marked.length === 0}
            onPress={showSelectAll ? () => setOptions(markAllShops(options)) : props.onCancel}
            onConfirm={() => props.onConfirmMultiple(marked.map(choiceOf))}
          />
        )
      }
    >
      <OptionChips
        options={multiple ? options : data}
        columns={columns}
        multiple={multiple}
        onPress={press}
      />
    </SheetPanel>
  );
}
