import { useTranslation } from '@client/base/i18n/localization';
import { usePersistentState } from '@client/vek-component/hooks/usePersistentState';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

const TEXT_COLOR = '#0d71e2';

/** Tells new users that they can scan on the home. Stays closed once the user has closed it. */
export function HomeNoti() {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const [isClosed, setClosed] = usePersistentState(false, 'homeNotiClosed');
  if (isClosed) return null;
  return (
    <View style={styles.bar}>
      <EText style={styles.text}>{t('scanToLookUp')}</EText>
      <HeaderIcon name="guanbi" label={t('close')} color={TEXT_COLOR} onPress={() => setClosed(true)} />
    </View>
  );
}

const getStyles = ({ fonts, space }: Theme) =>
  StyleSheet.create({
    bar: {
      flexDirection: 'row',
      alignItems: 'center',
      marginTop: 8,
      marginHorizontal: space.hSpacingSm,
      paddingLeft: 12,
      borderRadius: 8,
      backgroundColor: '#e7f4ff',
    },
    text: { flex: 1, fontSize: fonts.sizeAssist, color: TEXT_COLOR },
  });
