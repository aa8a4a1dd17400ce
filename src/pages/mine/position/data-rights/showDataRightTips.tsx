import { slideModal } from '@client/base/dialogs/slideModal';
import { useTranslation } from '@client/base/i18n/localization';
import { punctuate } from '@client/base/i18n/punctuate';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { ScrollView, StyleSheet } from 'react-native';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';

function DataRightTips({ onClose }: { onClose(): void }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { height } = useWindowDimensions();
  const question = (text: string) => (
    <EText role="heading" style={[styles.text, styles.question]}>{punctuate`${text}？`}</EText>
  );
  const paragraph = (text: string, label?: string) => (
    <EText style={styles.text}>
      {label ? <EText style={[styles.text, styles.label]}>{punctuate`${label}：`}</EText> : null}
      {text}
    </EText>
  );
  return (
    <ModalWrap title={t('hint')} style={{ maxHeight: 0.85 * height }} onClose={onClose}>
      <ScrollView contentContainerStyle={styles.body}>
        {question(t('tipQusWtRecordsRights'))}
        {paragraph(t('tipAnsWtRecordsRights'))}
        {question(t('tipQusRecordsRightsUse'))}
        {paragraph(t('tipAnsRecordsRightsUse'))}
        {paragraph(t('tipRecordsRightsCase1'), `${t('examplePrefix')}1`)}
        {paragraph(t('tipRecordsRightsEffect1'), `${t('resultPrefix')}1`)}
        {paragraph(t('tipRecordsRightsCase2'), `${t('examplePrefix')}2`)}
        {paragraph(t('tipRecordsRightsEffect2'), `${t('resultPrefix')}2`)}
        {paragraph(t('tipRecordsRights'))}
      </ScrollView>
      <Button text={t('Iknow')} style={styles.button} onPress={onClose} />
    </ModalWrap>
  );
}

/** Explains data rights, with two examples. */
export function showDataRightTips(): void {
  const sheet = slideModal.show(<DataRightTips onClose={() => sheet.hide()} />);
}

const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    body: { padding: 24, gap: 10 },
    text: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    question: { fontWeight: '600' },
    label: { color: colors.dangerColor },
    button: { marginHorizontal: 24, marginBottom: 12 },
  });
