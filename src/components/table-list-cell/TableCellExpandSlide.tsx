import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { slideModal } from '@client/base/dialogs/slideModal';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { PixelRatio, ScrollView, StyleSheet, View } from 'react-native';
import { useTheme } from '@/theme/useTheme';
import { ExpandTable } from './ExpandTable';
import type { TableListCellItem } from './TableListCellItem';

/** Fits an amount above 1,000, and most names of colours. */
const LEAST_COLUMN_WIDTH = 72;
const MARGIN = 10;

/** A table that is too wide ends in the middle of a column, which shows that it scrolls. */
function tableWidth(columns: number, leastWidth: number, room: number): number {
  if (columns * leastWidth <= room) return room;
  const shown = Math.max(1, Math.floor(room / leastWidth - 0.5)) + 0.5;
  return (columns * room) / shown;
}

/** A sheet with the lines of an expanded row. A table with too many columns for the window scrolls sideways. */
export function TableCellExpandSlide({ item }: { item: TableListCellItem }) {
  const { width, height } = useWindowDimensions();
  const { fontFunScaling } = useTheme();
  const leastWidth = fontFunScaling(LEAST_COLUMN_WIDTH) * PixelRatio.getFontScale();
  const columns = item.expandHeaderItems?.length ?? 0;
  return (
    <ModalWrap title={item.header?.title ?? item.title} onClose={() => slideModal.hide()}>
      <ScrollView style={{ maxHeight: 0.6 * height }} contentContainerStyle={styles.content}>
        <ScrollView horizontal>
          <View style={{ width: tableWidth(columns, leastWidth, width - 2 * MARGIN) }}>
            <ExpandTable item={item} />
          </View>
        </ScrollView>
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

const styles = StyleSheet.create({ content: { paddingHorizontal: MARGIN, paddingBottom: 20 } });
