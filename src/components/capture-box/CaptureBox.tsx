import { useLatestCallback } from '@client/base/util/useLatestCallback';
import { captureView } from '@client/platform/view-capture';
import { type PropsWithChildren, useEffect, useRef } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export interface CaptureProps {
  /** Whether every picture inside has been drawn. Nothing is captured before. */
  isDrawn: boolean;
  onGetUri(uri: string): void;
  onError(error: Error): void;
}

/** Draws its content into a JPEG file. */
export function CaptureBox({
  isDrawn,
  style,
  children,
  ...props
}: PropsWithChildren<CaptureProps & { style?: StyleProp<ViewStyle> }>) {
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
    <View ref={box} collapsable={false} style={style}>
      {children}
    </View>
  );
}
