/*
 * Shows one translated hint in a blue pill, whose colours are fixed here and not read from the
 * theme, so they stay the same when the theme changes.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { EText } from '@client/vek-component/text/EText';
import { StyleSheet, View } from 'react-native';

export function TipsView() {
  const { t } = useTranslation();
  return (
    <View style={styles.pill}>
      <EText style={styles.text}>{t('moreDetailsBetterAnswers')}</EText>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: { paddingVertical: 8, paddingHorizontal: 16, borderRadius: 18, backgroundColor: '#DBEAFE' },
  text: { textAlign: 'center', fontSize: 13, color: '#1D4ED8' },
});
