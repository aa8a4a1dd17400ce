/*
 * Shows a tile for each side of the card and reports changes to the parent, without keeping the
 * pictures itself. Pressing a tile runs choose(), which offers the photo sources, and then
 * store(), which uploads the file and hands its ID and URL to that side's handler. Pressing an
 * existing picture runs look(), whose viewer can start choose() again or report an empty picture.
 * The tile changes only when the parent passes the new picture back in items.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { DocSvc } from '@/core/documents/DocSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { IdCardDrawing } from './IdCardDrawing';
import { IdCardView } from './IdCardView';
import { CHOOSE_IMAGE_GRID_VIEW } from './imageGridTexts';
import { offerPhotos } from './offerPhotos';

/** One side of a card. The strings are empty if there is no image. */
export interface IdCardPicture {
  url: string;
  docId: string;
}

interface IdCardUploadProps {
  /** Front and back. */
  items: readonly [IdCardPicture, IdCardPicture];
  /**
   * Called after a successful upload, and with empty strings when the picture is removed.
   */
  frontCompleteHandler?(picture: IdCardPicture): void;
  backCompleteHandler?(picture: IdCardPicture): void;
  /** Makes the images read-only. */
  onlyView?: boolean;
}

const ALBUM_SIDE = 1000;
/**
 * Used for both the drawing and the picture, so a tile keeps its height when an image arrives.
 */
const PICTURE_HEIGHT = 85;

/** Captures or picks, uploads and previews the front and back of an identity card. */
export function IdCardUpload(props: IdCardUploadProps) {
  const { items, onlyView = false } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const docSvc = useGlobalData(DocSvc);

  // The order must match items, which is read by index: 0 is the front, 1 the back. The constant
  // type keeps each side a literal, as IdCardDrawing requires.
  const sides = [
    { side: 'front', label: t('idCardFront'), complete: props.frontCompleteHandler },
    { side: 'back', label: t('idCardBack'), complete: props.backCompleteHandler },
  ] as const;

  // Uploads the files in parallel and needs at least one, as the last ID is taken to exist. If the
  // upload doesn't succeed, complete isn't called and the side keeps its picture.
  async function store(files: string[], complete?: (picture: IdCardPicture) => void) {
    const uploaded = await runWithLoading(() => Promise.all(files.map((file) => docSvc.uploadImage(file))), {
      success: t('uploaded'),
    });
    if (!uploaded.ok) return;
    const docId = uploaded.value.at(-1)!;
    complete?.({ docId, url: docSvc.getFirstBigImageURLFromDocIDs(docId) });
  }

  // The limit is one because a side holds one picture. The translated texts follow the spread, so
  // they replace entries of the same name in the shared dictionary.
  const choose = (complete?: (picture: IdCardPicture) => void) =>
    offerPhotos({
      limit: 1,
      side: { album: ALBUM_SIDE },
      texts: {
        ...CHOOSE_IMAGE_GRID_VIEW.textDict,
        pleaseSelect: t('selectedHintPrefix'),
        photograph: t('takePhotoOption'),
        selectFromAlbum: t('selectFromLibrary'),
        cancelText: t('cancel'),
      },
      onPicked: (files) => store(files, complete),
    });

  // Both actions wait for close() to finish, so the viewer is gone before the photo choice opens
  // or the parent updates. Removing only reports empty strings; the uploaded document isn't
  // deleted here. With onlyView the callbacks are undefined and the viewer shows no buttons.
  function look(url: string, complete?: (picture: IdCardPicture) => void) {
    const close = () => modalPortal.hide();
    modalPortal.show(
      <IdCardView
        url={url}
        onClose={close}
        onChange={onlyView ? undefined : () => close().then(() => choose(complete))}
        onRemove={onlyView ? undefined : () => close().then(() => complete?.({ url: '', docId: '' }))}
      />,
      { maskClosable: false, animation: false, containerStyle: { alignItems: 'stretch' } },
    );
  }

  return (
    <View style={styles.row}>
      {sides.map(({ side, label, complete }, index) => {
        const { url } = items[index]!;
        // The picture is a pressable inside the tile's pressable and takes the touch first, so it
        // opens the viewer and not the photo choice. It isn't disabled by onlyView, so a read-only
        // picture can still be enlarged.
        return (
          <Pressable
            key={side}
            accessibilityRole="button"
            accessibilityLabel={label}
            disabled={onlyView}
            style={styles.tile}
            onPress={() => choose(complete)}
            testID={`id_card_${side}`}
          >
            {url ? (
              <Pressable
                accessibilityRole="imagebutton"
                style={styles.picture}
                onPress={() => look(url, complete)}
                testID={`id_card_${side}_picture`}
              >
                <KWImage source={url} style={styles.fill} contentFit="contain" />
              </Pressable>
            ) : (
              <IdCardDrawing side={side} height={PICTURE_HEIGHT} />
            )}
            {!onlyView && <EText style={styles.label}>{label}</EText>}
          </Pressable>
        );
      })}
    </View>
  );
}

const getStyles = ({ colors }: Theme) =>
  StyleSheet.create({
    row: { flexDirection: 'row' },
    tile: {
      flex: 1,
      margin: 6,
      padding: 12,
      alignItems: 'center',
      borderWidth: 0.5,
      borderRadius: 8,
      borderColor: colors.divideLineColor,
    },
    picture: { width: '100%', height: PICTURE_HEIGHT },
    fill: { flex: 1 },
    label: { marginTop: 6, fontSize: 12, textAlign: 'center', color: '#3D4245' },
  });
