import { useGlobalData } from '@client/base/container/storeContainer';
import { sharedSize } from '@client/base/theme/fitText';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { EText } from '@client/vek-component/text/EText';
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppStore } from '@/core/app/AppStore';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { ICON_SIZE, TabBarIcon } from './TabBarIcon';
import { tabColor } from './tabColor';

/** On a pad, where the label is beside the icon. */
const LABEL_GAP = 2;

/** The bottom bar of the main tabs. The desktop frame shows them at its side instead. */
export const TabBar = observer(function TabBar({ state, descriptors, navigation }: BottomTabBarProps) {
  const styles = useStyles(getStyles);
  const { fontScaleFactor } = useTheme();
  const { width } = useWindowDimensions();
  const { bottom, left, right } = useInsets();
  const isPad = deviceInfoUtil.isPadSize();
  const focusedRoute = state.routes[state.index]!;
  const isInFrame = useGlobalData(AppStore).showMode === 'desktop';
  if (isInFrame || isHidden(descriptors[focusedRoute.key]!.options)) return null;

  const labels = state.routes.map(({ key, name }) => {
    const { tabBarLabel, title } = descriptors[key]!.options;
    return (typeof tabBarLabel === 'string' ? tabBarLabel : title) ?? name;
  });
  const size = isPad ? 14 : 10;
  const beside = isPad ? ICON_SIZE * fontScaleFactor + LABEL_GAP : 0;
  const room = (width - left - right) / labels.length - beside;
  const fontSize = sharedSize(labels, room, [size], fontScaleFactor) ?? size;

  return (
    <View style={[styles.bar, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
      {state.routes.map((route, index) => {
        const { options } = descriptors[route.key]!;
        const focused = route.key === focusedRoute.key;
        const press = () => {
          const event = navigation.emit({ type: 'tabPress', target: route.key, canPreventDefault: true });
          if (!focused && !event.defaultPrevented) navigation.navigate(route.name);
        };
        return (
          <Pressable
            key={route.key}
            role="button"
            aria-selected={focused}
            aria-label={options.tabBarAccessibilityLabel}
            testID={options.tabBarButtonTestID}
            hitSlop={{ left: 20, right: 20 }}
            style={[styles.item, isPad && styles.padItem]}
            onPress={press}
            onLongPress={() => navigation.emit({ type: 'tabLongPress', target: route.key })}
          >
            <TabBarIcon name={route.name} focused={focused} />
            <EText
              disableScale
              numberOfLines={1}
              style={[{ fontSize, color: tabColor(focused) }, isPad && styles.padLabel]}
            >
              {labels[index]}
            </EText>
          </Pressable>
        );
      })}
    </View>
  );
});

/** A custom option for pages that need the full height. React Navigation's own bar does not have it. */
const isHidden = (options: object) => 'tabBarVisible' in options && options.tabBarVisible === false;

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      backgroundColor: colors.primaryBackgroundColor,
      borderTopWidth: StyleSheet.hairlineWidth,
      borderTopColor: colors.divideLineColor,
    },
    item: { flex: 1, minHeight: 49, paddingVertical: 2, alignItems: 'center', justifyContent: 'center' },
    padItem: { minHeight: 43, flexDirection: 'row' },
    padLabel: { marginLeft: LABEL_GAP },
  });
