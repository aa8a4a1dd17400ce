import { buildThemeMetrics } from '@client/base/theme/metrics';
import { type Theme, useStyles, useTheme } from '@client/base/theme/theme';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Pressable, StyleSheet, Text } from 'react-native';
import { MenuSheet, menuFont } from '../bottom-menus/MenuSheet';
import { deviceInfoUtil } from '../device/deviceInfoUtil';
import { IconFont } from '../icon/IconFont';

/** An option may have extra fields for the caller. */
export interface PickerOption {
  title: string;
  /** Marks the current choice. */
  isCurrent?: boolean;
}

export interface OptionPickerViewProps<Option extends PickerOption> {
  /** The sheet's greatest height as a fraction of the window's. By default it has room for all but the longest lists. */
  scale?: number;
  viewTitle: string;
  /** A description shown above the options. */
  des?: string;
  optionItems: readonly Option[];
  onChoose(option: Option): void;
  onCancel(): void;
}

/** Enough for the title, the cancel row and a few options in a short window. */
const LEAST_HEIGHT = 280;

export function OptionPickerView<Option extends PickerOption>({
  scale = 0.9,
  viewTitle,
  des,
  optionItems,
  onChoose,
  onCancel,
}: OptionPickerViewProps<Option>) {
  const styles = useStyles(getStyles);
  const { colors } = useTheme();
  const { height } = useWindowDimensions();
  return (
    <MenuSheet
      title={viewTitle}
      style={{ maxHeight: Math.max(scale * height, LEAST_HEIGHT) }}
      onCancel={onCancel}
    >
      {des ? <Text style={styles.description}>{des}</Text> : null}
      {optionItems.map((option, index) => (
        <Pressable
          key={index}
          role="button"
          aria-pressed={option.isCurrent}
          style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          onPress={() => onChoose(option)}
        >
          <Text style={[styles.option, option.isCurrent && styles.current]}>{option.title}</Text>
          {option.isCurrent && <IconFont name="check" size={18} color={colors.navKeyInfoColor} />}
        </Pressable>
      ))}
    </MenuSheet>
  );
}

const { fonts, list } = buildThemeMetrics(deviceInfoUtil.isPadSize());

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
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderBottomColor: colors.divideLineColor,
    },
    option: { flex: 1, fontSize: menuFont(fonts.sizeBase, fontScaleFactor), color: colors.primaryInfoColor },
    current: { fontWeight: '600', color: colors.navKeyInfoColor },
    pressed: { backgroundColor: colors.grayColor },
  });
