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

/** A component of its own, so that a change of the screen's focus renders only what depends on the focus. */
function BodyFocus({ isShown, children }: { isShown: boolean; children: ReactNode }) {
  const isFocused = useScreenFocus();
  return <HostFocusContext value={isFocused && isShown}>{children}</HostFocusContext>;
}

/**
 * Shows one of several tab bodies. A body is mounted when its tab is first shown, and stays mounted. While it is hidden
 * it has no focus, so that it receives no scans.
 */
export function LazyShowView({ currentIndex, components }: LazyShowViewProps) {
  const idOf = (index: number) => components[index]?.key ?? index;
  const visited = useRef(new Set<string | number>());
  visited.current.add(idOf(currentIndex));
  return (
    <View style={styles.fill}>
      {components.map((body, index) =>
        visited.current.has(idOf(index)) ? (
          <View key={idOf(index)} style={index === currentIndex ? styles.fill : styles.hidden}>
            <BodyFocus isShown={index === currentIndex}>
              {isValidElement(body) ? body : (body as LazyComponent).getComponent()}
            </BodyFocus>
          </View>
        ) : null,
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 }, hidden: { display: 'none' } });
