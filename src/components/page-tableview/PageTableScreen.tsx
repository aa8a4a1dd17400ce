import { StyleSheet, View } from 'react-native';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { PageTableView, type PageTableViewProps } from './PageTableView';

/** A page that is only a header and a list. The title defaults to the store's. */
export function PageTableScreen<Row extends object>({
  title,
  ...list
}: PageTableViewProps<Row> & { title?: string }) {
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title ?? list.store.title} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableView {...list} />
      </PaneSafeAreaView>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
