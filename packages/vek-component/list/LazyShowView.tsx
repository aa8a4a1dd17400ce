import { isValidElement, type ReactElement, type ReactNode, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { HostFocusContext, useScreenFocus } from '../navigation/useScreenFocus';

interface LazyComponent {
  key?: string | number;
  getComponent: () => ReactNode;
}

interface LazyShowViewProps {
  currentIndex: number;
  components: readonly (LazyComponent | ReactElement)[];
}

/**
 * Shows one of several tab bodies. A body is mounted when its tab is first shown, and stays mounted. While it is hidden
 * it has no focus, so that it receives no scans.
 */
export function LazyShowView({ currentIndex, components }: LazyShowViewProps) {
  const isFocused = useScreenFocus();
  const idOf = (index: number) => components[index]?.key ?? index;
  const visited = useRef(new Set<string | number>());
  visited.current.add(idOf(currentIndex));
  return (
    <View style={styles.fill}>
      {components.map((body, index) =>
        visited.current.has(idOf(index)) ? (
          <View key={idOf(index)} style={index === currentIndex ? styles.fill : styles.hidden}>
            <HostFocusContext value={isFocused && index === currentIndex}>
              {isValidElement(body) ? body : (body as LazyComponent).getComponent()}
            </HostFocusContext>
          </View>
        ) : null,
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, hidden: { display: 'none' } });
