/*
 * Lays out a titled page around a tree check list. Only `title` is taken out for the header; the
 * other props go on to the list, and `enableMultiSelect` also decides whether the safe area pads
 * the bottom edge.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { type TreeCheckListProps, TreeCheckListView } from '@/components/tree-check-list/TreeCheckListView';

export function TreePage({ title, ...tree }: TreeCheckListProps & { title: string }) {
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title} needHomeBackItem={false} />
      <PaneSafeAreaView
        // The buttons of a multiple choice clear the bottom edge themselves.
        edges={tree.enableMultiSelect ? ['left', 'right'] : ['left', 'right', 'bottom']}
        style={styles.page}
      >
        <TreeCheckListView {...tree} />
      </PaneSafeAreaView>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
