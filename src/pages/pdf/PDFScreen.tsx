/*
 * Shows a PDF with actions to save, share, choose its columns and sign it, depending on what the
 * route parameters offer. The document comes from those parameters until the user confirms a
 * choice of columns. Then the caller's `onCustomFieldsChange` renders it again, and the result
 * replaces the file and the link for display, saving and sharing alike.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { fileNameOf } from '@client/platform/files/fileName';
import { PdfView } from '@client/platform/pdf-view';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { EmptyView } from '@client/vek-component/list/EmptyView';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { saveDocument, shareDocumentContent } from '@client/vek-component/share/documentActions';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { FootBar } from '@/components/foot-bar/FootBar';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import type { PdfDocument } from '@/core/documents/PdfParams';
import type { ScreenProps } from '@/core/navigation/Navigation';
import { UserStore } from '@/core/session/UserStore';
import { eSign } from '@/pages/bill-detail-view/e-signature/eSign';
import { eventType } from '@/pages/bill-detail-view/e-signature/signRequest';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showPDFCustomFieldsModal } from './PDFCustomFieldsModalView';

export function PDFScreen({ navigation, route: { params } }: ScreenProps<'PDF'>) {
  const { title, text, img, pdfTarget, onCustomFieldsChange, eSignatureParam } = params;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const userStore = useGlobalData(UserStore);
  // The page may be opened again with other parameters while it is mounted.
  const [rendered, setRendered] = useState<{ params: object; document: PdfDocument }>();
  // Compares by identity: a rendered document counts only for the parameters object it was made
  // from. New parameters therefore win at once, without an effect that resets the state.
  const { source, shareUrl } = rendered?.params === params ? rendered.document : params;
  // A document without a source falls back to the path of the parameters, then to an empty
  // address.
  const uri = source?.uri ?? params.path ?? '';
  // The file title is preferred for the file name, while the header keeps showing `title`.
  const name = fileNameOf(params.fileTitle ?? title, 'pdf');

  const file = { uri, name, type: 'application/pdf' };

  const save = () => saveDocument(file);

  // Without a link there is nothing to choose, so the file is shared directly. Otherwise the user
  // picks between file and link.
  function share() {
    const shareFile = () => shareDocumentContent({ file });
    if (!shareUrl) return shareFile();
    const shareLink = () => shareDocumentContent({ title, text, url: shareUrl, thumbnail: img });
    // The options and the functions below stand in the same order, since the index picks from
    // both: 0 shares the file, 1 the link. Any other index finds no function and does nothing.
    actionSheet.showActionSheetWithOptions(
      { options: [t('_export.shareFile'), t('_export.shareLink')], cancelText: t('cancel') },
      (index) => [shareFile, shareLink][index]?.(),
    );
  }

  // Both values are passed in because the caller has already checked that they are present.
  function chooseColumns(target: string | number, render: () => Promise<PdfDocument>) {
    showPDFCustomFieldsModal({
      target,
      // `params` is the object from when the button was pressed. If the page gets other parameters
      // while rendering runs, the result no longer matches them and isn't shown. If rendering
      // fails, `setRendered` isn't reached and the former document stays.
      onConfirm: () => runWithLoading(async () => setRendered({ params, document: await render() })),
    });
  }

  // Signs the document as a statement. `eSign` gets the navigation as well as the parameters.
  async function sign(param: NonNullable<typeof eSignatureParam>) {
    const options = { isSeprateIpad: userStore.isSeprateIpad };
    await runWithLoading(() => eSign.show({ event: eventType.STATEMENT, param, navigation, options }));
  }

  // Choosing columns needs both a target and a way to render again, and signing needs parameters
  // that don't hide it. With neither, the list is empty and the foot bar is left out.
  const buttons = [
    ...(pdfTarget && onCustomFieldsChange
      ? [{ text: t('_export.columns'), onPress: () => chooseColumns(pdfTarget, onCustomFieldsChange) }]
      : []),
    ...(eSignatureParam && !eSignatureParam.hiddenESign
      ? [{ text: t('eSign'), kind: 'main' as const, onPress: () => sign(eSignatureParam) }]
      : []),
  ];

  // `needShare` decides on the share icon when it is given, even as false. Only when absent does
  // the presence of a link decide. The viewer's fallback offers saving, so the file stays
  // reachable where it can't be displayed.
  return (
    <View style={styles.page}>
      <NavigationHeader
        titleItem={title}
        statusBarStyle="dark-content"
        rightItem={
          <View style={styles.icons}>
            <HeaderIcon name="export" label={t('save')} onPress={save} />
            {(params.needShare ?? Boolean(shareUrl)) && (
              <HeaderIcon name="share" label={t('share')} onPress={share} />
            )}
          </View>
        }
      />
      <View style={styles.document}>
        <PdfView
          uri={uri}
          title={title}
          fallback={
            <EmptyView
              emptyViewType="NODATA"
              desc={t('_export.noViewer')}
              actionTitle={t('save')}
              onActionHandler={save}
            />
          }
        />
      </View>
      {buttons.length > 0 && (
        <FootBar>
          <ButtonRow buttons={buttons} />
        </FootBar>
      )}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    icons: { flexDirection: 'row' },
    document: { flex: 1, marginTop: 8 },
  });
