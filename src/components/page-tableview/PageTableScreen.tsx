import { StyleSheet, View } from 'react-native';
import {
  NavigationHeader,
  type NavigationHeaderProps,
} from '@/components/navigation-header/NavigationHeader';
import { PaneSafeAreaView } from '@/components/split-view/PaneSafeAreaView';
import { PageTableView, type PageTableViewProps } from './PageTableView';

interface HeaderProps extends Pick<NavigationHeaderProps, 'rightItem' | 'onRightItemClick'> {
  /** The store's by default. */
  title?: string;
}

/** A page that is only a header and a list. */
export function PageTableScreen<Row extends object>({
  title,
  rightItem,
  onRightItemClick,
  ...list
}: PageTableViewProps<Row> & HeaderProps) {
  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={title ?? list.store.title} {...{ rightItem, onRightItemClick }} />
      <PaneSafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
        <PageTableView {...list} />
      </PaneSafeAreaView>
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
