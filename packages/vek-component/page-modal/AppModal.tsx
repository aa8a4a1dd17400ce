import { isDuoHardware } from '@client/base/window/duoHardware';
import { Modal, type ModalProps, StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

const ORIENTATIONS: ModalProps['supportedOrientations'] = ['portrait', 'landscape-left', 'landscape-right'];

/** The platform's modal. On a foldable it also turns to landscape and keeps the side insets free. */
export function AppModal(props: ModalProps) {
  if (!isDuoHardware()) return <Modal {...props} />;
  const { children, supportedOrientations = ORIENTATIONS, ...others } = props;
  return (
    <Modal {...others} supportedOrientations={supportedOrientations}>
      <SafeAreaView edges={['left', 'right']} style={styles.fill}>
        <View style={styles.fill}>{children}</View>
      </SafeAreaView>
    </Modal>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
