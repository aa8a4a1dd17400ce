/*
 * Shows a sheet with one switch, which decides whether a purchase bill is offered after a bind.
 * The sheet keeps no state of its own: it reads `fastInv` from the store that the caller hands in,
 * and a flip goes back through `saveFastInv`. That sets the observable before it writes to
 * storage, so the switch moves at once and stays moved for this page even when the write fails.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { Switch } from '@client/ui/switch/Switch';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { showSheet } from '@/components/rfid/showSheet';
import { useStyles } from '@/theme/withPropsStyles';
import type { RFIDScanStore } from './RFIDScanStore';

const MoreSettingView = observer(function MoreSettingView({ store }: { store: RFIDScanStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  // The sheet follows the window: 800 points of height give it 240.
  const { width, height } = useWindowDimensions();
  return (
    <ModalWrap
      safeArea
      title={t('moreSettings')}
      style={{ width, height: 0.3 * height }}
      onClose={modalPortal.hide}
    >
      <View style={styles.row}>
        <EText style={[styles.text, styles.fill]}>{t('quickStockIn')}</EText>
        <Switch
          aria-label={t('quickStockIn')}
          value={store.fastInv}
          onChange={(isOn) => store.saveFastInv(isOn)}
        />
      </View>
    </ModalWrap>
  );
});

export const showMoreSettingView = (store: RFIDScanStore) =>
  showSheet(<MoreSettingView store={store} />, 'bottom', { maskClosable: true });
