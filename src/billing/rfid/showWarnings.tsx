import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { joinTexts } from '@client/base/i18n/joinTexts';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { EText } from '@client/vek-component/text/EText';
import { FlatList, View } from 'react-native';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { getRfidStyles } from '@/components/rfid/rfidStyles';
import { UserStore } from '@/core/session/UserStore';
import { useStyles } from '@/theme/withPropsStyles';
import type { RFIDResultStore, TagWarning } from './RFIDResultStore';

function WarningList({ warnings }: { warnings: readonly TagWarning[] }) {
  const { t } = useTranslation();
  const styles = useStyles(getRfidStyles);
  const { width, height } = useWindowDimensions();
  const { horizontalMode } = useGlobalData(UserStore);
  return (
    <ModalWrap
      title={t('abnormalRfidTagLabel', { count: warnings.length })}
      style={{
        borderRadius: 8,
        width: (horizontalMode ? 0.5 : 0.9) * width,
        height: Math.min(0.7 * height, 100 + 56 * warnings.length),
      }}
      onClose={modalPortal.hide}
    >
      <FlatList
        data={warnings}
        keyExtractor={({ epc }) => epc}
        renderItem={({ item: { epc, goods } }) => (
          <View style={styles.row}>
            <View style={styles.fill}>
              {goods && (
                <EText style={styles.name}>
                  {joinTexts([goods.code, joinTexts([goods.colorName, goods.sizeName], '/')])}
                </EText>
              )}
              <EText style={styles.fact}>{epc}</EText>
            </View>
          </View>
        )}
      />
    </ModalWrap>
  );
}

export function showWarnings({ result: { warnings }, countsChosenGoods }: RFIDResultStore): void {
  if (countsChosenGoods) modalPortal.show(<WarningList warnings={warnings} />, { unique: true });
  else alertHelper.alert(warnings.map(({ epc }) => epc).join(', '));
}
