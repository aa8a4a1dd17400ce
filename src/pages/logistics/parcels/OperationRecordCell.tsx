/*
 * Draws one packing record as an entry on a time line, with its status, operator, remark, photos
 * and video. Photo thumbnails open the large pictures in a viewer, from which they can be
 * exported. The video tile opens an action sheet that shares the link or saves the file. The cell
 * keeps no state: everything comes from the record, and the document service turns its file ids
 * into URLs.
 */
import { container, useGlobalData } from '@client/base/container/storeContainer';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import type { TextKey } from '@client/base/i18n/packs/TextKey';
import { punctuate } from '@client/base/i18n/punctuate';
import { type PackageRecord, PackChangeType } from '@client/contract/packageTracking';
import { ShareTarget } from '@client/platform/chat-app/types';
import { actionSheet } from '@client/ui/action-sheet/actionSheet';
import { KWImage } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { Pressable, StyleSheet, View } from 'react-native';
import { exportPictures } from '@/components/image-view/exportPictures';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import { DocSvc } from '@/core/documents/DocSvc';
import { FileSvc } from '@/core/documents/FileSvc';
import { ShareSvc } from '@/core/share/ShareSvc';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { TrackLine } from '../TrackLine';

interface OperationRecordCellProps {
  /**
   * Its optional parts decide the layout: the remark, the tag and the row of pictures are left out
   * when the record has nothing for them.
   */
  info: PackageRecord;
  /** The newest record. */
  hignlight: boolean;
  isLast: boolean;
}

/**
 * Only these two ways of setting a status get a tag. Any other value finds no entry here, and the
 * cell then shows the name alone.
 */
const SET_BY: Record<string, TextKey> = {
  [PackChangeType.MANUAL]: '_logistics.byHand',
  [PackChangeType.SCAN]: '_logistics.byScan',
};

/** Offers to share or download the recording of how a parcel was packed. */
function openVideo({ packFlagName, vedioUrl, vedioCoverUrl = '' }: PackageRecord) {
  // The cell shows the video tile only for a record with a URL. The check also narrows the type,
  // so that the calls below get a string.
  if (!vedioUrl) return;
  const { t } = i18n;
  // Built before the sheet opens, but used only if the user chooses to share. The link itself is
  // shared, not the video file.
  const video = {
    type: ShareTarget.chat,
    title: punctuate`${packFlagName}，${t('checkVideo')}`,
    videoUrl: vedioUrl,
    thumImage: vedioCoverUrl,
    shareDesc: '',
  };
  // The callback tells the choices apart by their position in `options`: 0 shares and 1 downloads.
  // A new option in front of them would shift both numbers below. Any other index, such as one for
  // cancelling, does nothing.
  actionSheet.showActionSheetWithOptions(
    { title: '', options: [t('shareVideo'), t('downloadVideo')], cancelText: t('cancel') },
    (index) => {
      if (index === 0) container.resolve(ShareSvc).shareVideoLink(video);
      // The download runs on after the callback returns; `void` marks that its promise is
      // deliberately not awaited. `runWithLoading` shows the progress and, once the file is saved,
      // the success text.
      if (index === 1)
        void runWithLoading(() => container.resolve(FileSvc).saveVideo(vedioUrl), {
          success: t('recordSaved'),
        });
    },
  );
}

/** One change of a parcel's status on a time line. */
export function OperationRecordCell({ info, hignlight, isLast }: OperationRecordCellProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const docSvc = useGlobalData(DocSvc);
  // The large versions, for the viewer. The row below draws thumbnails made from the same
  // `fileIds` and passes the index of the tapped one, so both lists must keep the same order and
  // length. If one skipped an id, a tap on the second thumbnail could open the third picture.
  const photos = docSvc.getBigImageURLsFromDocIDs(info.fileIds);
  // A record without `setType` looks up '', which has no entry, and so gets no tag.
  const setBy = SET_BY[info.setType ?? ''];
  return (
    <TrackLine time={info.optime} isHighlighted={hignlight} isLast={isLast}>
      <View style={styles.status}>
        <EText style={[styles.name, hignlight && styles.highlight]}>{info.packFlagName}</EText>
        {setBy && <EText style={styles.tag}>{t(setBy)}</EText>}
      </View>
      <EText style={styles.text}>{info.opName}</EText>
      {info.remark ? <EText style={styles.text}>{info.remark}</EText> : null}
      {(photos.length > 0 || info.vedioUrl) && (
        <View style={styles.photos}>
          {docSvc.docURLThumbsFromFileIDs(info.fileIds).map((url, index) => (
            <Pressable
              key={url}
              role="button"
              aria-label={t('_logistics.deliveryPhoto')}
              style={styles.photo}
              onPress={() => showImageBrower({ urls: photos, index, onClickExportBtn: exportPictures })}
            >
              <KWImage source={url} style={StyleSheet.absoluteFill} />
            </Pressable>
          ))}
          {info.vedioUrl && (
            <Pressable
              role="button"
              aria-label={t('shareVideo')}
              style={[styles.photo, styles.video]}
              onPress={() => openVideo(info)}
            >
              {info.vedioCoverUrl && <KWImage source={info.vedioCoverUrl} style={StyleSheet.absoluteFill} />}
              <IconFont name="play" size={28} color="#ffffff" />
            </Pressable>
          )}
        </View>
      )}
    </TrackLine>
  );
}

/**
 * `photo` clips the pictures, which fill their tile absolutely, to its rounded corners. `video` is
 * added to `photo` and centres the play icon; its dark background keeps the white icon visible
 * when there is no cover. The cover is drawn before the icon and therefore lies beneath it.
 */
const getStyles = ({ colors, fonts, radius }: Theme) =>
  StyleSheet.create({
    status: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    name: { fontSize: fonts.sizeBase, fontWeight: '600', color: colors.primaryInfoColor },
    highlight: { color: colors.primaryThemeColor },
    tag: {
      paddingHorizontal: 4,
      borderWidth: StyleSheet.hairlineWidth,
      borderColor: colors.secondaryInfoColor,
      borderRadius: radius.radiusXs,
      fontSize: fonts.font12,
      color: colors.secondaryInfoColor,
    },
    text: { fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
    photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginTop: 6 },
    photo: { width: 60, height: 60, borderRadius: radius.radiusXs, overflow: 'hidden' },
    video: { alignItems: 'center', justifyContent: 'center', backgroundColor: '#00000088' },
  });
