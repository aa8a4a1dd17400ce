/*
 * Shows one of two things for a loaded ticket: a code to scan, or the name of the account already
 * linked to the customer. It keeps no state and draws nothing if the ticket offers neither.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { isIdSet } from '@client/base/util/isIdSet';
import type { TicketInfo } from '@client/contract/customers';
import { KWQRCodeImage } from '@client/ui/qr-code/KWQRCodeImage';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/** The code with which the customer gets the electronic ticket, or the chat account that receives it. */
export function ETicketBlock({
  ticket: { callbackUrl, ebUserShopId, nickName = '' },
}: {
  ticket: TicketInfo;
}) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // A linked account takes precedence: the code is left out even if the ticket also has a
  // `callbackUrl`.
  const isBound = isIdSet(ebUserShopId);
  // Past this line an unlinked ticket is sure to have an address, which the code image below
  // depends on.
  if (!isBound && !callbackUrl) return null;
  return (
    <View style={styles.block}>
      <View style={styles.texts}>
        <EText style={styles.title}>{t('eTicket')}</EText>
        <EText style={styles.hint}>
          {isBound
            ? t('labelValue', { label: t('linkedTo'), value: nickName })
            : t('billSuccess.scanForTicket')}
        </EText>
      </View>
      {!isBound && <KWQRCodeImage value={callbackUrl} size={120} />}
    </View>
  );
}

/**
 * The texts take the remaining width and wrap there, so the code keeps its size of 120.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: {
      padding: space.hSpacingSm,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      backgroundColor: colors.primaryBackgroundColor,
    },
    texts: { flex: 1, gap: 4 },
    title: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    hint: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
