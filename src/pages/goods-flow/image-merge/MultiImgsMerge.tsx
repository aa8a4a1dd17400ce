/*
 * Previews pictures and an optional QR code as one picture that can be saved to the album or
 * shared. MultiImgsMerge first measures the pictures and creates the code, then MergedPicture lays
 * them out in one or two columns. The images report their loading into one set of keys; once that
 * set is complete the layout may be captured, and the uri of the capture enables both buttons. A
 * failed image or capture replaces the preview with an error and a retry.
 */
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { useInsets } from '@client/base/window/useInsets';
import { ShareTarget } from '@client/platform/chat-app/types';
import { CapturedImage } from '@client/ui/image/CapturedImage';
import { KWQRCodeUtl } from '@client/ui/qr-code/KWQRCodeUtl';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { OptionChips } from '@client/vek-component/drop-sheet/OptionChips';
import { useLoaded } from '@client/vek-component/hooks/useLoaded';
import { saveToAlbum } from '@client/vek-component/image/saveToAlbum';
import { LoadStatus } from '@client/vek-component/list/LoadStatus';
import { EText } from '@client/vek-component/text/EText';
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { ButtonRow } from '@/components/button/ButtonRow';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { shareLocalImage } from '@/core/share/sharing';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { loadMergePictures, type MergePicture } from './loadMergePictures';
import { ListView, WaterFlow } from './mergeLayouts';

export interface MultiImgsMergeProps {
  /** Document ids or URLs. */
  images: readonly string[];
  /** Printed under the QR code. */
  title?: string;
  /** What the QR code encodes. Without it there is no code. */
  qrContent?: string;
  onClose(): void;
}

/**
 * Side of the displayed code. The code itself is requested at twice this, 2 * 84 = 168.
 */
const QR_SIZE = 84;

interface MergedPictureProps {
  pictures: readonly MergePicture[];
  qrUri?: string;
  title?: string;
  columns: number;
}

/** The preview, and the buttons that hand on its capture once that holds all pictures and the QR code. */
function MergedPicture({ pictures, qrUri, title, columns }: MergedPictureProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  // Keys of the images that have loaded. A set, so an image that reports twice counts once; with 3
  // pictures and a code, isDrawn becomes true at size 4.
  const [drawn, setDrawn] = useState<ReadonlySet<string>>(new Set());
  const [captured, setCaptured] = useState<string>();
  const [error, setError] = useState<Error>();

  // The error view has replaced the layout, so clearing the error mounts the images again and they
  // report afresh. Keys left from the previous attempt would make the set look complete too early.
  function retry() {
    setDrawn(new Set());
    setError(undefined);
  }
  if (error) return <LoadStatus error={error} onRetry={retry} />;

  // The key must be unique within the preview. Two columns give "left 0" and "right 0", because
  // the index restarts in each column; the side is what keeps them apart. One column passes no
  // side, so its index alone is enough.
  const image = (uri: string, key: string) => ({
    source: uri,
    // Copies the set, since React skips the update when it gets the same object back. The updater
    // form keeps the keys of images that load in quick succession.
    onLoad: () => setDrawn((keys) => new Set(keys).add(key)),
    onError: () => setError(new Error(t('_file.downloadFailed'))),
  });
  const share = (shareImgUrl: string) =>
    shareLocalImage({ type: ShareTarget.chat, shareImgUrl }, (isShared) => {
      if (!isShared) toast.show(t('shareImageFail'));
    });
  // The file is named by the current time in milliseconds, so a later save gets a different name.
  const save = (uri: string) =>
    runWithLoading(() => saveToAlbum(uri, `${Date.now()}.jpg`), { success: t('savedToPhotos') });

  const Layout = columns === 1 ? ListView : WaterFlow;
  return (
    <>
      <ScrollView style={styles.preview}>
        <Layout<MergePicture>
          datasource={pictures}
          renderItem={({ uri, ratio }, index, side) => (
            <CapturedImage
              {...image(uri, `${side} ${index}`)}
              style={{ width: '100%', aspectRatio: 1 / ratio }}
            />
          )}
          qrCode={
            qrUri && (
              <View style={styles.code}>
                <CapturedImage {...image(qrUri, 'code')} style={styles.qr} />
                {title ? <EText style={styles.caption}>{title}</EText> : null}
              </View>
            )
          }
          isDrawn={drawn.size === pictures.length + (qrUri ? 1 : 0)}
          onGetUri={setCaptured}
          onError={(failure) => {
            // The log keeps the real cause; the user sees a general translated message.
            kwlog(`merged picture: ${failure}`);
            setError(new Error(t('_share.pictureFailed')));
          }}
        />
      </ScrollView>
      <ButtonRow
        buttons={[
          { text: t('saveImage'), disabled: !captured, onPress: () => captured && save(captured) },
          { kind: 'main', text: t('share'), disabled: !captured, onPress: () => captured && share(captured) },
        ]}
      />
    </>
  );
}

/** Joins pictures into one, in one column or two. Fills the window. */
export function MultiImgsMerge({ images, title, qrContent, onClose }: MultiImgsMergeProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const { top } = useInsets();
  // Also the key of MergedPicture: switching the layout mounts a new one, so the capture and the
  // loaded keys of the previous layout are not carried over.
  const [columns, setColumns] = useState(1);
  // Pictures and code are awaited together, so the preview starts with the final number of images
  // to wait for. A failure of either shows the error, and reload runs both steps again.
  const { value, error, reload } = useLoaded(async () => ({
    pictures: await loadMergePictures(images),
    qrUri: qrContent && (await KWQRCodeUtl.createQRCode(qrContent, 2 * QR_SIZE, KWQRCodeUtl.newFileName())),
  }));
  const layouts = [t('_media.oneColumn'), t('_media.twoColumns')];
  return (
    <ModalWrap title={t('_media.merge')} onClose={onClose} safeArea style={{ paddingTop: top }}>
      <View style={[sheetColumn, styles.body]}>
        {images.length > 1 && (
          <OptionChips<number>
            columns={2}
            options={layouts.map((text, at) => ({ value: at + 1, title: text, checked: columns === at + 1 }))}
            onPress={setColumns}
          />
        )}
        {value ? (
          <MergedPicture key={columns} {...value} title={title} columns={columns} />
        ) : (
          <LoadStatus error={error} onRetry={reload} />
        )}
      </View>
    </ModalWrap>
  );
}

const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    body: { flex: 1, gap: 12, padding: space.hSpacingSm },
    preview: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    code: { alignItems: 'center', gap: 2, padding: 8, backgroundColor: '#ffffff' },
    qr: { width: QR_SIZE, height: QR_SIZE },
    caption: { textAlign: 'center', fontSize: fonts.sizeSm, color: colors.primaryInfoColor },
  });
