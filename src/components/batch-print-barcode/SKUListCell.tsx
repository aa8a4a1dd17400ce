/*
 * Renders one line of the label list: a name, an optional fact and a stepper for the quantity,
 * which can be swiped to delete. The row holds no quantity itself: typed values and steps both
 * leave through `onChange`, and the new number returns in `item.num`. The row's `key` ties the
 * parts together, as it resets the swipe, names the stepper's field and identifies it in the focus
 * chain, so it must be unique within the page.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { SwipeCell } from '@client/vek-component/list/SwipeCell';
import type { FocusChain } from '@client/vek-component/number-keys/FocusChain';
import { QuantityStepper } from '@client/vek-component/quantity-stepper/QuantityStepper';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { useStyles } from '@/theme/withPropsStyles';
import type { LabelRow } from './labelRows';
import { labelStyles } from './labelStyles';

interface SKUListCellProps {
  item: Pick<LabelRow, 'key' | 'show_mat_propdres_colorid' | 'show_mat_propdres_sizeid'> & { num?: number };
  /** Replaces the colour and size. */
  title?: string;
  fact?: string;
  /** The quantities of the page, and its rows in their order. */
  chain: FocusChain;
  rows(): readonly { key: string }[];
  /** A typed quantity replaces the old one; a step is added to it. */
  onChange(value: number, replace: boolean): void;
  onDeleteOneDetailItem?(): void;
}

export function SKUListCell({
  item,
  title,
  fact,
  onChange,
  onDeleteOneDetailItem,
  ...props
}: SKUListCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(labelStyles);
  const { key, num, show_mat_propdres_colorid: color, show_mat_propdres_sizeid: size } = item;
  // With "Red" and "M" the name is "Red/M"; if either is missing it is empty. An empty `title`
  // still replaces it, because `??` falls through on null and undefined alone.
  const name = title ?? (color && size ? `${color}/${size}` : '');
  // Pressing the name focuses this row's quantity, and that area is hidden from screen readers
  // because the stepper carries the name as its label. Typed text that is empty or not a number
  // counts as 0, so "12" gives `onChange(12, true)` and "" gives `onChange(0, true)`.
  return (
    <SwipeCell
      resetKey={key}
      disabled={!onDeleteOneDetailItem}
      rightItems={
        onDeleteOneDetailItem
          ? [{ text: t('deleteRow'), type: 'delete', onPress: onDeleteOneDetailItem }]
          : []
      }
    >
      <View style={styles.line}>
        <Pressable
          accessible={false}
          focusable={false}
          style={styles.fill}
          onPress={() => props.chain.focus(key)}
        >
          <EText numberOfLines={3} style={styles.lineName}>
            {name}
          </EText>
        </Pressable>
        {fact ? <EText style={styles.fact}>{fact}</EText> : null}
        <QuantityStepper
          {...props.chain.inputProps(key, props.rows)}
          fieldKey={key}
          testID={`labels_${key}`}
          accessibilityLabel={name || undefined}
          value={num}
          isNegative={false}
          isPrecision={false}
          minusDisabled={num === 0}
          usePoperKeyBoard={deviceInfoUtil.isPadSize()}
          confirmHandlerOk={(text) => onChange(Number(text) || 0, true)}
          onStep={(step) => onChange(step, false)}
        />
      </View>
    </SwipeCell>
  );
}
