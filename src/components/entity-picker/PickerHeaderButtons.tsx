/*
 * Draws the buttons at the right of a picker's header from the items that its store supplies.
 * Hidden items are left out, and a press is logged before it either opens a screen or runs the
 * item's own handler.
 */
import { LogTypeEnum, loganLogger } from '@client/base/log/loganLogger';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { NavRightItem } from './EntitysSelectBaseStore';
import type { PickerNavigation } from './EntitysSelectView';

interface PickerHeaderButtonsProps {
  items: readonly NavRightItem[];
  navigation: PickerNavigation;
}

export function PickerHeaderButtons({ items, navigation }: PickerHeaderButtonsProps) {
  const styles = useStyles(getStyles);

  // A screen takes precedence: `onClick` of an item that has both is never called.
  // `JSON.stringify` omits functions, so the log entry doesn't show whether a handler exists.
  function press(item: NavRightItem) {
    loganLogger.log(LogTypeEnum.CodeLog, `点击右侧新增按钮 ${JSON.stringify(item)}`);
    if (item.screen) navigation.push(item.screen);
    else item.onClick?.();
  }

  return (
    <View style={styles.buttons}>
      {items
        .filter(({ hide }) => !hide)
        .map((item) => {
          // Flattened to read the final colour for the icon: a colour in the item's own style
          // overrides the default one, and icon and text stay alike.
          const titleStyle = StyleSheet.flatten([styles.title, item.titleStyle]);
          return (
            <Pressable key={item.key} role="button" style={styles.button} onPress={() => press(item)}>
              {item.imageSource && (
                <IconFont name={item.imageSource} size={14} color={String(titleStyle.color)} />
              )}
              <EText style={titleStyle}>{item.title}</EText>
            </Pressable>
          );
        })}
    </View>
  );
}

/**
 * Because of `row-reverse` the first visible item sits at the far right and later ones follow to
 * its left.
 */
const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    buttons: { flexDirection: 'row-reverse' },
    button: { minHeight: 44, paddingHorizontal: 10, flexDirection: 'row', alignItems: 'center', gap: 4 },
    title: { fontSize: 15, color: colors.navKeyInfoColor },
  });
