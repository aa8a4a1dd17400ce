import { slideModal } from '@client/base/dialogs/slideModal';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { ScrollView, StyleSheet } from 'react-native';
import { ExpandTable } from './ExpandTable';
import type { TableListCellItem } from './TableListCellItem';

/** A sheet with the lines of an expanded row. */
export function TableCellExpandSlide({ item }: { item: TableListCellItem }) {
  const { height } = useWindowDimensions();
  return (
    <ModalWrap title={item.header?.title ?? item.title} onClose={() => slideModal.hide()}>
      <ScrollView style={{ maxHeight: 0.6 * height }} contentContainerStyle={styles.content}>
        <ExpandTable item={item} />
      </ScrollView>
    </ModalWrap>
  );
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 10, paddingBottom: 20 } });
