/*
 * Shows a titled sheet with one row per option and hands the pressed option back to the caller.
 * The view keeps no state: `MenuSheet` gets the title, the height and the cancel callback, and the
 * optional description and the rows are its children. The height follows the window, but has a
 * lower bound.
 */
import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, useStyles } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { Pressable, StyleSheet, Text } from 'react-native';
import { MenuSheet, menuFont } from '../bottom-menus/MenuSheet';

/** An option may have extra fields for the caller. */
export interface PickerOption {
  /**
   * The only field that is shown. Titles may repeat, since rows are keyed by their position.
   */
  title: string;
}

export interface OptionPickerViewProps<Option extends PickerOption> {
  /** The sheet's height as a fraction of the window's. */
  scale: number;
  viewTitle: string;
  /** A description shown above the options. */
  des?: string;
  optionItems: readonly Option[];
  /**
   * Gets the very object from `optionItems`, not an index, so the caller can read its extra fields
   * directly.
   */
  onChoose(option: Option): void;
  onCancel(): void;
}

/** Enough for the title, the cancel row and a few options in a short window. */
const LEAST_HEIGHT = 280;

export function OptionPickerView<Option extends PickerOption>({
  scale,
  viewTitle,
  des,
  optionItems,
  onChoose,
  onCancel,
}: OptionPickerViewProps<Option>) {
  const styles = useStyles(getStyles);
  // Read on render, so the sheet adapts when the window changes. With a `scale` of 0.5, a window
  // 800 high gives 400, while one 500 high would give 250 and is raised to 280.
  const { height } = useWindowDimensions();
  return (
    <MenuSheet
      title={viewTitle}
      style={{ height: Math.max(scale * height, LEAST_HEIGHT) }}
      onCancel={onCancel}
    >
      {des ? <Text style={styles.description}>{des}</Text> : null}
      {optionItems.map((option, index) => (
        <Pressable
          key={index}
          role="button"
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          onPress={() => onChoose(option)}
        >
          <Text style={styles.option}>{option.title}</Text>
        </Pressable>
      ))}
    </MenuSheet>
  );
}

/**
 * Chosen once, when the module loads; only the theme's colors and font scale reach the styles
 * later.
 */
const { fonts, list } = buildThemeMetrics(deviceInfoUtil.isPadSize());

/**
 * The row height is a minimum, so a title that wraps makes its row grow instead of being clipped.
 */
const getStyles = ({ colors, fontScaleFactor }: Theme) =>
  StyleSheet.create({
    description: {
      paddingHorizontal: 20,
      paddingVertical: 12,
      fontSize: menuFont(fonts.sizeAssist, fontScaleFactor),
      color: colors.secondaryInfoColor,
    },
    row: {
      minHeight: list.listHeightMd,
      paddingHorizontal: 20,
      paddingVertical: 6,
      justifyContent: 'center',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    option: { fontSize: menuFont(fonts.sizeBase, fontScaleFactor), color: colors.primaryInfoColor },
    pressed: { backgroundColor: colors.grayColor },
  });
