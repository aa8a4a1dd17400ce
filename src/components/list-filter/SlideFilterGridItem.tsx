import { ChoiceText } from '@client/vek-component/text/ChoiceText';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface Chip {
  title: string;
  isSelected?: boolean;
}

interface SlideFilterGridItemProps<Option extends Chip> {
  datas: readonly Option[];
  onSelectChanged(option: Option): void;
  itemStyle?: StyleProp<ViewStyle>;
}

/** Options as a grid of chips. */
export function SlideFilterGridItem<Option extends Chip>(props: SlideFilterGridItemProps<Option>) {
  const styles = useStyles(getStyles);
  return (
    <View style={styles.chips}>
      {props.datas.map((option, index) => (
        <Pressable
          // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat, and the order is fixed
          key={index}
          role="button"
          aria-pressed={option.isSelected ?? false}
          style={[styles.chip, props.itemStyle, option.isSelected && styles.selected]}
          onPress={() => props.onSelectChanged(option)}
        >
          <ChoiceText
            isChosen={option.isSelected ?? false}
            numberOfLines={2}
            style={styles.text}
            chosenStyle={styles.selectedText}
          >
            {option.title}
          </ChoiceText>
        </Pressable>
      ))}
    </View>
  );
}

const getStyles = ({ colors, fonts, radius, remStyle, fontFunScaling }: Theme) =>
  StyleSheet.create({
    chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
    chip: {
      minWidth: fontFunScaling(remStyle(86)),
      minHeight: fontFunScaling(44),
      paddingHorizontal: 8,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: radius.radiusSm,
      backgroundColor: colors.primaryGroupBackgroundColor,
    },
    selected: { backgroundColor: colors.primaryThemeColor },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor, textAlign: 'center' },
    selectedText: { color: colors.primaryBackgroundColor, fontWeight: '700' },
  });
