import { useTranslation } from '@client/base/i18n/localization';
import { useGuardedHandler } from '@client/base/util/useGuardedHandler';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet } from 'react-native';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { CoreBillFormStore } from '../CoreBillFormStore';

const RFID_SWITCH_MS = 2000;

/** Switches between RFID and manual entry, for users who may use both. */
export const RFIDModeSwitch = observer(function RFIDModeSwitch({ store }: { store: CoreBillFormStore }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(getStyles);
  const press = useGuardedHandler(() => store.setRFIDMode(!store.isRFIDMode), RFID_SWITCH_MS);
  const { RFIDBill, isRFIDManual } = store.usertStore;
  if (!RFIDBill || !isRFIDManual) return null;
  return (
    <Pressable role="button" hitSlop={4} style={styles.row} onPress={() => press()}>
      <EText style={styles.mode}>{store.isRFIDMode ? t('rfidMode') : t('standardMode')}</EText>
      <EText style={styles.link}>{t('switchMode')}</EText>
      <IconFont name="transfer" size={16} color={colors.navKeyInfoColor} />
    </Pressable>
  );
});

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    row: {
      minHeight: 36,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: space.hSpacingSm,
    },
    mode: { flex: 1, fontSize: fonts.sizeSm, color: colors.secondaryInfoColor },
    link: { fontSize: fonts.sizeSm, color: colors.navKeyInfoColor },
  });
