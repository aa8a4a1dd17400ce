import { Fragment, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { CaptureBox, type CaptureProps } from '@/components/capture-box/CaptureBox';
import { dealIntoColumns, type Side } from './dealIntoColumns';

interface LayoutProps<Item> extends CaptureProps {
  datasource?: readonly Item[];
  /** In two columns, `index` is the item's place within its column. */
  renderItem(item: Item, index: number, side?: Side): ReactNode;
  qrCode?: ReactNode;
}

export const COLUMN_GAP = 4;

/** One column, with the QR code at its end. */
export function ListView<Item>({ datasource = [], renderItem, qrCode, ...capture }: LayoutProps<Item>) {
  return (
    <CaptureBox {...capture} style={styles.box}>
      {datasource.map((item, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the list is fixed, and a picture may repeat
        <Fragment key={index}>{renderItem(item, index)}</Fragment>
      ))}
      {qrCode}
    </CaptureBox>
  );
}

/** Two columns, with the QR code over the bottom of the shorter one. */
export function WaterFlow<Item extends { ratio?: number }>(props: LayoutProps<Item>) {
  const { datasource = [], renderItem, qrCode, ...capture } = props;
  const columns = dealIntoColumns(datasource);
  return (
    <CaptureBox {...capture} style={styles.box}>
      <View style={styles.columns}>
        {(['left', 'right'] as const).map((side) => (
          <View key={side} style={styles.column}>
            {columns[side].map((item, index) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: the list is fixed, and a picture may repeat
              <Fragment key={index}>{renderItem(item, index, side)}</Fragment>
            ))}
          </View>
        ))}
      </View>
      <View style={[styles.code, { [columns.shorter]: 0 }]}>{qrCode}</View>
    </CaptureBox>
  );
}

const styles = StyleSheet.create({
  box: { width: '100%', gap: COLUMN_GAP, backgroundColor: '#ffffff' },
  columns: { flexDirection: 'row', gap: COLUMN_GAP },
  column: { flex: 1, gap: COLUMN_GAP },
  code: { position: 'absolute', bottom: 0, maxWidth: '50%' },
});
