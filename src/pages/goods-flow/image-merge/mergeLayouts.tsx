import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { captureView } from '@client/platform/view-capture';
import { Fragment, type PropsWithChildren, type ReactNode, useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { dealIntoColumns, type Side } from './dealIntoColumns';

interface CaptureProps {
  /** Whether every picture and the QR code have been drawn. Nothing is captured before. */
  isDrawn: boolean;
  onGetUri(uri: string): void;
  onError(error: Error): void;
}

interface LayoutProps<Item> extends CaptureProps {
  datasource?: readonly Item[];
  /** In two columns, `index` is the item's place within its column. */
  renderItem(item: Item, index: number, side?: Side): ReactNode;
  qrCode?: ReactNode;
}

export const COLUMN_GAP = 4;

function CaptureBox({ isDrawn, children, ...props }: PropsWithChildren<CaptureProps>) {
  const box = useRef<View>(null);
  const onGetUri = useLatestCallback(props.onGetUri);
  const onError = useLatestCallback(props.onError);
  useEffect(() => {
    if (!isDrawn || !box.current) return;
    let isCurrent = true;
    captureView(box.current, { format: 'jpg', quality: 0.9 }).then(
      (uri) => isCurrent && onGetUri(uri),
      (error) => isCurrent && onError(error),
    );
    return () => {
      isCurrent = false;
    };
  }, [isDrawn, onGetUri, onError]);
  return (
    <View ref={box} collapsable={false} style={styles.box}>
      {children}
    </View>
  );
}

/** One column, with the QR code at its end. */
export function ListView<Item>({ datasource = [], renderItem, qrCode, ...capture }: LayoutProps<Item>) {
  return (
    <CaptureBox {...capture}>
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
    <CaptureBox {...capture}>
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
