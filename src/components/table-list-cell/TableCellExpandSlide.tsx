import { runWithLoading } from '@client/base/dialogs/runWithLoading';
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

/** Loads a row's lines behind a loading toast, and shows them in the sheet. A failure is alerted. */
export async function showExpandSlide(
  item: TableListCellItem,
  loadLines: () => Promise<Pick<TableListCellItem, 'expandHeaderItems' | 'expandContentItems'>>,
): Promise<void> {
  const { ok, value } = await runWithLoading(loadLines);
  if (!ok) return;
  slideModal.show(<TableCellExpandSlide item={{ ...item, ...value }} />, {
    slideModalType: 'bottom',
    maskClosable: true,
    isSwipeable: false,
  });
}

const styles = StyleSheet.create({ content: { paddingHorizontal: 10, paddingBottom: 20 } });
