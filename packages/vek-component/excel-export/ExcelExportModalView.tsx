import { useLocalStore, withLocalStore } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { ExcelExportParams } from '@client/contract/exports';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { ActionButton } from '../controls/ActionButton';
import { ModalWrap } from '../dialogs/ModalWrap';
import { IconFont } from '../icon/IconFont';
import { EText } from '../text/EText';
import type { KitTheme } from '../theme/theme';
import { useKitStyles, useKitTheme } from '../theme/useKitTheme';
import { ExcelExportStore, ExportStatus } from './ExcelExportStore';

interface ExcelExportProps {
  /** A new object starts a new job. */
  params: ExcelExportParams;
  onClose(): void;
}

const ExcelExport = observer(function ExcelExport({ params, onClose }: ExcelExportProps) {
  const store = useLocalStore<ExcelExportStore>();
  const { t } = useTranslation();
  const styles = useKitStyles(getStyles);
  const { colors } = useKitTheme();

  useEffect(() => {
    void store.generateXlsx(params);
    return () => store.dispose();
  }, [store, params]);

  const title = params.excelTitle || t('exportTableAsExcel');
  const isReady = store.currentStatus === ExportStatus.ExportStatusScucess;
  const button = { size: 'large', buttonStyle: styles.button } as const;
  return (
    <ModalWrap title={title} style={styles.card} bottomWrapStyle={styles.content} onClose={onClose}>
      <View style={styles.sign}>
        {isReady && <IconFont name="check" size={40} color={colors.greenColor} />}
        {store.hasFailed && <IconFont name="warning" size={40} color={colors.dangerColor} />}
        {!isReady && !store.hasFailed && (
          <ActivityIndicator size="large" color={colors.primaryThemeColor} aria-label={t('loading')} />
        )}
      </View>
      <EText aria-live="polite" style={styles.progress}>
        {store.currentProgress}
      </EText>
      <View style={styles.buttons}>
        {store.hasFailed ? (
          <ActionButton {...button} title={t('retry')} onPress={() => store.generateXlsx(params)} />
        ) : (
          <>
            <ActionButton
              {...button}
              type="outlined"
              title={t('save')}
              disabled={!isReady}
              onPress={() => store.download(title)}
            />
            <ActionButton
              {...button}
              title={t('share')}
              disabled={!isReady}
              onPress={() => store.share(title)}
            />
          </>
        )}
      </View>
    </ModalWrap>
  );
});

/** Runs an export job for as long as it is mounted. */
export const ExcelExportModalView = withLocalStore(ExcelExport, ExcelExportStore);

const getStyles = ({ colors, fonts, radius }: KitTheme) =>
  StyleSheet.create({
    card: { width: 320, maxWidth: '100%', borderRadius: radius.radiusModal },
    content: { gap: 12, padding: 16 },
    sign: { height: 56, alignItems: 'center', justifyContent: 'center' },
    progress: { textAlign: 'center', fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    buttons: { flexDirection: 'row', gap: 10, marginTop: 8 },
    button: { flex: 1 },
  });
