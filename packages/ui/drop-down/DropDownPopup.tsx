/*
 * Draws the open list of a drop-down at a place computed from its trigger. The owner passes its
 * current props in an observable box, so entries that arrive while the list is open redraw it and
 * change its size. On each render the wanted size is worked out from the row count and the
 * caller's style, then `placePopup` picks the side and shrinks the list to the space there. A
 * press only reports the index; hiding the list is left to the owner.
 */
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { useInsets } from '@client/base/window/useInsets';
import type { IObservableValue } from 'mobx';
import { observer } from 'mobx-react-lite';
import {
  FlatList,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions as useToolkitWindow,
  View,
} from 'react-native';
import type { DropDownProps } from './dropDownBase';
import { type Box, placePopup } from './placePopup';

interface DropDownPopupProps<Option> {
  content: IObservableValue<DropDownProps<Option> & { chosen?: number }>;
  /**
   * In window coordinates, as measured when the list was opened; it is not measured again.
   */
  trigger: Box;
  onSelect(index: number): void;
}

/**
 * Both the minimum height of a default row and the estimate for each entry in the height
 * calculation, so the two stay in step. Rows that turn out taller make the list scroll.
 */
const ROW_HEIGHT = 44;
const LEAST_WIDTH = 120;
const BORDER = 1;

/**
 * Styles may also hold percentages, "auto" or nothing, which can't be calculated with; these fall
 * back to the default.
 */
const numberOr = (value: unknown, otherwise: number) => (typeof value === 'number' ? value : otherwise);

export const DropDownPopup = observer(function DropDownPopup<Option>({
  content,
  trigger,
  onSelect,
}: DropDownPopupProps<Option>) {
  const { options = [], renderRow, chosen, direction = 'down', ...props } = content.get();
  const styles = useStyles(getStyles);
  const window = useToolkitWindow();
  const { bottom } = useInsets();

  const own = StyleSheet.flatten(props.dropdownStyle) ?? {};
  // The header takes part in the height as if it were one more row.
  const rowCount = options.length + (props.renderHeader ? 1 : 0);
  const full = Math.max(numberOr(own.height, rowCount * ROW_HEIGHT), numberOr(own.minHeight, 0));
  const most = numberOr(own.maxHeight, window.height / 2);
  // A list that is cut ends within a row, which says that there are more.
  const cut = (Math.floor(most / ROW_HEIGHT - 0.5) + 0.5) * ROW_HEIGHT;
  // With 10 entries, no header and a window 800 high, `full` is 440 and `most` 400, so the list is
  // cut to 8.5 rows: 374, or 376 with both borders. A trigger 90 wide gets a list of 120.
  const wanted = {
    width: Math.max(numberOr(own.width, Math.max(trigger.width, LEAST_WIDTH)), numberOr(own.minWidth, 0)),
    height: (full > most ? cut : full) + 2 * BORDER,
  };
  // Without the bottom inset, a list that opens downwards could reach into that area.
  const { x, y, width, height } = placePopup(
    trigger,
    wanted,
    { ...window, height: window.height - bottom },
    direction,
  );

  // The computed box comes last so that it overrides the caller's size and position. `minHeight`
  // is reset because it was already counted in `full`, and would otherwise win over a height that
  // `placePopup` has reduced.
  return (
    <View
      role="menu"
      testID="drop_down_list"
      style={[styles.list, own, { top: y, left: x, width, height, minHeight: 0 }]}
    >
      {props.renderHeader?.()}
      <FlatList
        data={options}
        extraData={[renderRow, chosen, props.forceRefresh]}
        keyExtractor={(_, index) => String(index)}
        showsVerticalScrollIndicator={props.showsVerticalScrollIndicator}
        ItemSeparatorComponent={props.renderSeparator}
        keyboardShouldPersistTaps="handled"
        renderItem={({ item, index }) => (
          <Pressable
            accessibilityRole="menuitem"
            style={({ pressed }) => pressed && styles.pressed}
            onPress={() => onSelect(index)}
          >
            {renderRow?.(item, index) ?? (
              <View style={styles.row}>
                <Text
                  numberOfLines={2}
                  style={[styles.text, index === chosen && [styles.chosen, props.dropdownTextHighlightStyle]]}
                >
                  {String(item)}
                </Text>
              </View>
            )}
          </Pressable>
        )}
      />
    </View>
  );
});

const { fonts, radius } = buildThemeMetrics(false);

const getStyles = ({ colors, fontScaleFactor }: Theme) =>
  StyleSheet.create({
    list: {
      position: 'absolute',
      overflow: 'hidden',
      borderRadius: radius.radiusSm,
      borderWidth: BORDER,
      borderColor: colors.borderColor,
      backgroundColor: colors.primaryBackgroundColor,
    },
    row: { minHeight: ROW_HEIGHT, paddingHorizontal: 12, justifyContent: 'center' },
    pressed: { opacity: 0.6 },
    text: { fontSize: fonts.sizeBase * fontScaleFactor, color: colors.primaryInfoColor },
    chosen: { color: colors.navKeyInfoColor, fontWeight: '600' },
  });
