/*
 * Connects a chip that names the chosen shops with the sheet that changes them. The choice is kept
 * in local state that starts from `curShop`; `shopOptions` turns it into marked options, which
 * feed both the label and the picker. A choice in the sheet updates that state, closes the sheet,
 * and only then reaches the caller.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useFollowingState } from '@client/base/util/useFollowingState';
import type { Id } from '@client/contract/session';
import { DropChip } from '@client/vek-component/drop-sheet/DropChip';
import { useDropSheet } from '@client/vek-component/drop-sheet/useDropSheet';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { usePadLayout } from '@/hooks/usePadLayout';
import { useTheme } from '@/theme/useTheme';
import { EDatePicker } from './EDatePicker';
import { type ShopChoice, type ShopOffer, shopOptions } from './shopOptions';

interface ShopDisplayProps extends ShopOffer {
  /** The chosen shop's id, or several joined by ",". 0 or undefined means all shops. */
  curShop?: Id;
  /** Called after the sheet has closed. */
  onConfirm?(shop: ShopChoice): void;
  multiple?: boolean;
  showSelectAll?: boolean;
  onConfirmMultiple?(shops: ShopChoice[]): void;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  /** Style of the sheet's panel. */
  pickerStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Shows the selected shop. A press opens the sheet to choose another. */
export function ShopDisplay({ curShop, multiple, showSelectAll, pickerStyle, ...props }: ShopDisplayProps) {
  const { t } = useTranslation();
  const { fontFunScaling } = useTheme();
  // `props.style` comes after this limit in the chip's style, so a caller can override it.
  const maxWidth = fontFunScaling(usePadLayout() ? 250 : 150);
  // Lets the label change at once, even if the parent does not pass the new choice back.
  const [chosen, setChosen] = useFollowingState(curShop);
  const options = shopOptions(chosen, props);
  // Shops 1 and 3 of a list may give "(2) North, Faulty goods", while one shop gives its bare
  // title. With nothing marked the label is undefined, and the chip shows the general word for a
  // shop.
  const names = options.filter(({ checked }) => checked).map(({ title }) => title);
  // The count comes first, because a long label is truncated.
  const label = names.length > 1 ? `(${names.length}) ${names.join(punctuate`、`)}` : names[0];

  const sheet = useDropSheet({
    panelStyle: pickerStyle,
    renderPanel: (close) => (
      <EDatePicker
        data={options}
        multiple={multiple}
        showSelectAll={showSelectAll}
        style={pickerStyle}
        onConfirm={(shop) => {
          // The callback is handed to `close` rather than called here, so the caller's work, such
          // as opening another dialog, starts when the sheet is gone.
          setChosen(shop.value);
          close(() => props.onConfirm?.(shop));
        }}
        onConfirmMultiple={(shops) => {
          // Joins the ids into the same form that `curShop` takes: shops 1 and 3 become "1,3",
          // from which the next render marks both again.
          setChosen(shops.map(({ value }) => value).join(','));
          close(() => props.onConfirmMultiple?.(shops));
        }}
        onCancel={() => close()}
      />
    ),
  });

  return (
    <DropChip
      ref={sheet.trigger}
      style={[{ maxWidth }, props.style]}
      textStyle={props.textStyle}
      testID={props.testID}
      onPress={sheet.open}
    >
      {label ?? t('shop')}
    </DropChip>
  );
}
