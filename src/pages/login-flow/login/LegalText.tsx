/*
 * Renders one run of text with links to the service contract and the privacy policy, after an
 * optional lead. It does not navigate itself: a press hands the route name to `onOpen`, so the
 * caller decides how the document opens.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, Text } from 'react-native';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

/**
 * These are also screen names, since the consent row passes them straight to `navigate`.
 */
export type LegalRoute = 'ServiceContract' | 'PrivacyPolicy';

interface LegalTextProps {
  /** Text before the links. */
  lead?: string;
  /**
   * Also enlarges the text from the assist size to the base size, because this style comes second.
   */
  centred?: boolean;
  onOpen(route: LegalRoute): void;
}

/** Links to the legal documents that the user accepts by logging in. */
export function LegalText({ lead, centred, onOpen }: LegalTextProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const link = (route: LegalRoute, title: string) => (
    // Nested text inherits the outer text's size.
    <Text accessibilityRole="link" style={styles.link} onPress={() => onOpen(route)}>
      {title}
    </Text>
  );
  return (
    <EText style={[styles.text, centred && styles.centred]}>
      {lead}
      {link('ServiceContract', t('serviceContract'))}
      {t('and')}
      {link('PrivacyPolicy', t('PrivacyPolicy'))}
    </EText>
  );
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    text: { flexShrink: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    centred: { textAlign: 'center', fontSize: fonts.sizeBase },
    link: { color: colors.navKeyInfoColor },
  });
