import { useInsets } from '@client/base/window/useInsets';
import { type PropsWithChildren, useMemo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { type Edge, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { useSplitPane } from './useSplitPane';

interface PaneSafeAreaViewProps {
  edges: readonly Edge[];
  style?: StyleProp<ViewStyle>;
}

/** The edge of a pane that is not the window's. */
const INNER_EDGES = { left: 'right', right: 'left' } as const;

/**
 * Keeps a page's body clear of the insets at `edges`. Its children see no insets there, so a bar that clears the
 * bottom edge itself does so only where the body does not.
 */
export function PaneSafeAreaView({ edges, style, children }: PropsWithChildren<PaneSafeAreaViewProps>) {
  const { pane } = useSplitPane();
  const insets = useInsets();
  const pad = (edge: Edge) =>
    edges.includes(edge) && !(pane && edge === INNER_EDGES[pane]) ? insets[edge] : 0;
  const [top, right, bottom, left] = [pad('top'), pad('right'), pad('bottom'), pad('left')];
  const inner = useMemo(
    () => ({
      top: insets.top - top,
      right: insets.right - right,
      bottom: insets.bottom - bottom,
      left: insets.left - left,
    }),
    [insets, top, right, bottom, left],
  );
  return (
    <View style={[style, { paddingTop: top, paddingRight: right, paddingBottom: bottom, paddingLeft: left }]}>
      {/* Children with an absolute position are placed in this view, because they would ignore a padding. */}
      <View style={styles.body}>
        <SafeAreaInsetsContext value={inner}>{children}</SafeAreaInsetsContext>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({ body: { flex: 1 } });
