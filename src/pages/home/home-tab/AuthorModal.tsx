/*
 * Shows the mini program code, the owner's masked phone number and the reminder's text, with one
 * button that saves the code as an image and one that hands over to the caller's confirmClick. The
 * card does not close itself, so the caller has to hide it.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import type { VerificationReminder } from '@client/contract/home';
import { deviceInfoUtil } from '@client/vek-component/device/deviceInfoUtil';
import { EText } from '@client/vek-component/text/EText';

import { Image, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FileSvc } from '@/core/documents/FileSvc';
import { UserStore } from '@/core/session/UserStore';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

interface AuthorModalProps {
  authFeeModel: VerificationReminder;
  /** Opens the verification. */
  confirmClick(): void;
}

/**
 * Hides the middle four of eleven digits in a row: 13812345678 becomes 138****5678. A text without
 * such a run comes back unchanged.
 */
const masked = (phone: string) => phone.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2');

/** Prompts for the tenant's real-name verification. */
export function AuthorModal({ authFeeModel, confirmClick }: AuthorModalProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { bossPhone } = useGlobalData(UserStore);
  const fileSvc = useGlobalData(FileSvc);
  // The reminder may come without an address for the code. The card still renders then, and saving
  // does nothing.
  const { miniProgramCodeUrl: url, content } = authFeeModel;

  // The success toast waits for the save to finish. A failure ends as a toast with the error's
  // message, since a button press has nobody to pass a rejection to.
  const saveCode = async () => {
    if (!url) return;
    try {
      await fileSvc.saveImage(url);
      toast.success(t('recordSaved'));
    } catch (error) {
      toast.show((error as Error).message);
    }
  };

  // The pad style has to follow the card style in the array, because it only overrides the width
  // of 295 with 320.
  return (
    <View style={[styles.card, deviceInfoUtil.isPadSize() && styles.padCard]}>
      <EText style={styles.heading}>{t('verifyIdentity')}</EText>
      <Image source={{ uri: url }} style={styles.code} resizeMode="contain" />
      <EText style={styles.line}>{t('verifyWithOwnerPrefix') + masked(bossPhone)}</EText>
      <EText style={styles.line}>{content}</EText>
      <ButtonRow
        style={styles.buttons}
        buttons={[
          { text: t('saveImage'), style: styles.outlined, onPress: saveCode },
          { kind: 'main', text: t('verifyNow'), onPress: confirmClick },
        ]}
      />
    </View>
  );
}

const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    card: {
      width: 295,
      minHeight: 400,
      alignItems: 'center',
      justifyContent: 'space-between',
      padding: space.hSpacingMd,
      gap: space.vSpacingXs,
      borderRadius: radius.radiusModal,
      backgroundColor: colors.primaryBackgroundColor,
    },
    padCard: { width: 320 },
    heading: { fontSize: fonts.sizeHeading, fontWeight: '600', color: colors.primaryInfoColor },
    code: { width: 200, height: 200 },
    line: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    buttons: { alignSelf: 'stretch' },
    outlined: { borderColor: colors.primaryThemeColor },
  });
