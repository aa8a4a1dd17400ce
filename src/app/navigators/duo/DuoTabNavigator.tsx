/*
 * Runs React Navigation's `TabRouter` behind a tab bar that moves between a side rail and the
 * bottom. Window size, insets and the number of tabs give a proposed rail edge, which a component
 * below can override through the rail context. The final edge then decides the padding, the width
 * taken from the pages and which bar is rendered.
 */
import { useDuoWidthDeduction } from '@client/base/window/DuoWidthDeduct';
import {
  DuoNarrowed,
  useDuoFullBleed,
  useDuoResidualInsets,
  useDuoRootSideInsets,
} from '@client/base/window/duoGutter';
import {
  computeSideRail,
  DuoRailContext,
  type RailEdge,
  useStableRailEdge,
} from '@client/base/window/sideRail';
import { useInsets } from '@client/base/window/useInsets';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import type { BottomTabNavigationEventMap, BottomTabNavigationOptions } from '@react-navigation/bottom-tabs';
import {
  createNavigatorFactory,
  type ParamListBase,
  type TabActionHelpers,
  type TabNavigationState,
  TabRouter,
  type TabRouterOptions,
  useNavigationBuilder,
} from '@react-navigation/native';
import { type ReactNode, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SideTabBar } from '@/components/tab-bar/SideTabBar';
import { TabBar } from '@/components/tab-bar/TabBar';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

function useSideRail(itemCount: number) {
  const { width, height } = useWindowDimensions();
  const deduction = useDuoWidthDeduction();
  // The later spread wins: a side given by `useDuoRootSideInsets` replaces that of `useInsets`.
  const insets = { ...useInsets(), ...useDuoRootSideInsets() };
  // The deductions are added back, so the rail is computed for the wider window: 700 with
  // deductions of 0 and 60 gives 760.
  const windowWidth = width + deduction.left + deduction.right;
  return computeSideRail({ windowWidth, windowHeight: height, insets, itemCount });
}

/** A tab is mounted when it is first focused, and stays mounted. */
function useVisitedTabs(focusedKey: string): readonly string[] {
  const [visited, setVisited] = useState([focusedKey]);
  // Setting state during the render makes React render again before it shows anything, so a new
  // tab appears at once. The `includes` check ends that loop.
  if (!visited.includes(focusedKey)) setVisited([...visited, focusedKey]);
  return visited;
}

function DuoTabNavigator({ children }: { children: ReactNode }) {
  const styles = useStyles(getStyles);
  const { state, descriptors, navigation, NavigationContent } = useNavigationBuilder<
    TabNavigationState<ParamListBase>,
    TabRouterOptions,
    TabActionHelpers<ParamListBase>,
    BottomTabNavigationOptions,
    BottomTabNavigationEventMap
  >(TabRouter, { children });
  const focusedKey = state.routes[state.index]!.key;
  const visited = useVisitedTabs(focusedKey);

  const rail = useSideRail(state.routes.length);
  const [chosenEdge, setEdge] = useState<RailEdge>(null);
  // A choice can move the rail but not create one: 'right' with a chosen 'left' gives 'left',
  // while null stays null. The choice is kept in state meanwhile.
  const edge = useStableRailEdge(rail.edge && (chosenEdge ?? rail.edge));
  // The rail fills the side inset itself.
  useDuoFullBleed(edge !== null);
  const residual = useDuoResidualInsets();
  // Without a rail this is the left inset, as with a rail on the right.
  const oppositeInset = edge === 'left' ? residual.right : residual.left;
  // Memoised because a new object would re-render the context's consumers each time.
  const railContext = useMemo(() => ({ edge, oppositeInset, setEdge }), [edge, oppositeInset]);

  const bar = { state, descriptors, navigation };
  const padding = {
    paddingLeft: edge === 'left' ? 0 : residual.left,
    paddingRight: edge === 'right' ? 0 : residual.right,
  };

  // A rail on the left only reverses the row; the order of children stays, so the pages are not
  // remounted. With a rail of 80 on the right and a left inset of 20, the padding is 20 and 0, and
  // the pages are narrowed by 20 and 80.
  return (
    <NavigationContent>
      <DuoRailContext value={railContext}>
        <View style={[styles.root, padding, edge === 'left' && styles.reversed]}>
          <View style={styles.column}>
            <DuoNarrowed
              left={edge === 'left' ? rail.width : residual.left}
              right={edge === 'right' ? rail.width : residual.right}
            >
              <View style={styles.content}>
                {state.routes
                  .filter(({ key }) => visited.includes(key))
                  .map(({ key }) => (
                    <View key={key} style={[StyleSheet.absoluteFill, key !== focusedKey && styles.hidden]}>
                      {descriptors[key]!.render()}
                    </View>
                  ))}
              </View>
              {!edge && <TabBar {...bar} />}
            </DuoNarrowed>
          </View>
          {edge && <SideTabBar {...bar} rail={{ ...rail, edge }} />}
        </View>
      </DuoRailContext>
    </NavigationContent>
  );
}

/** Tabs on a side rail, or on the bottom bar when the phone is folded. */
export const createDuoTabNavigator = createNavigatorFactory(DuoTabNavigator);

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    root: { flex: 1, flexDirection: 'row', backgroundColor: colors.primaryBackgroundColor },
    reversed: { flexDirection: 'row-reverse' },
    column: { flex: 1 },
    content: { flex: 1, overflow: 'hidden' },
    hidden: { display: 'none' },
  });
