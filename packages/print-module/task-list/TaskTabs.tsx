/*
 * Draws a row of tabs, each with a label and a count, and passes the key of a pressed tab to
 * `onPress`. It holds no selection of its own: the parent supplies `active` and has to change it
 * after a press for another tab to light up.
 */
import { useStyles } from '@client/base/theme/theme';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, View } from 'react-native';
import { getTaskStyles } from './taskStyles';

interface TaskTabsProps<Key> {
  items: readonly { key: Key; label: string; count: number }[];
  active: Key;
  /** Underlined tabs instead of chips. */
  isPrimary?: boolean;
  onPress(key: Key): void;
}

export function TaskTabs<Key extends string | number>({
  items,
  active,
  isPrimary,
  onPress,
}: TaskTabsProps<Key>) {
  const styles = useStyles(getTaskStyles);
  return (
    <View role="tablist" style={isPrimary ? styles.tabs : styles.subTabs}>
      {items.map(({ key, label, count }) => {
        // The comparison is strict, so the key 1 does not match '1', and an `active` that is in no
        // item leaves every tab unselected.
        const isActive = key === active;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-selected={isActive}
            hitSlop={4}
            style={isPrimary ? styles.tab : [styles.subTab, isActive && styles.activeSubTab]}
            onPress={() => onPress(key)}
          >
            <EText style={[styles.label, isActive && styles.activeLabel]}>
              {label} <EText style={[styles.label, styles.count]}>{count}</EText>
            </EText>
            {isPrimary && isActive && <View style={styles.underline} />}
          </Pressable>
        );
      })}
    </View>
  );
}
