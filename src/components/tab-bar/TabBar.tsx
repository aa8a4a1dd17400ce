import { useGlobalData } from '@client/base/container/storeContainer';
import { useInsets } from '@client/base/window/useInsets';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { EText } from '@client/vek-component/text/EText';
import type { BottomTabBarProps } from '@react-navigation/bottom-tabs';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { AppStore } from '@/core/app/AppStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { TabBarIcon } from './TabBarIcon';
import { tabColor } from './tabColor';

/** The main tabs at the bottom edge. The desktop frame has them at its side. */
export const TabBar = observer(function TabBar({ state, descriptors, navigation }: BottomTabBarProps) {
  const styles = useStyles(getStyles);
  const { bottom, left, right } = useInsets();
  const isPad = deviceInfoUtil.isPadSize();
  const focusedRoute = state.routes[state.index]!;
  const isInFrame = useGlobalData(AppStore).showMode === 'desktop';
  if (isInFrame || isHidden(descriptors[focusedRoute.key]!.options)) return null;

  return (
    <View style={[styles.bar, { paddingBottom: bottom, paddingLeft: left, paddingRight: right }]}>
      {state.routes.map((route) => {
        const { options } = descriptors[route.key]!;
        const focused = route.key === focusedRoute.key;
        const label = typeof options.tabBarLabel === 'string' ? options.tabBarLabel : options.title;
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
              numberOfLines={1}
              style={[styles.label, isPad && styles.padLabel, { color: tabColor(focused) }]}
            >
              {label ?? route.name}
            </EText>
          </Pressable>
        );
      })}
    </View>
  );
});

/** A page that needs the whole height sets this option, which the toolkit's own bar doesn't have. */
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
    label: { fontSize: 10 },
    padLabel: { fontSize: 14, marginLeft: 2 },
  });
