/*
 * Shows a style's media in two sortable grids: first the videos with the pictures that have no
 * colour, then the colour pictures if there are any. Each render splits the form's entries anew
 * and lets `gridLayout` decide how many tiles each grid shows and whether the rest is folded. A
 * sort or removal in one grid is joined with the untouched other group and written through
 * `onImageChangedForItem`. New media come from the add tile, the video button or the library,
 * while colours are set on a separate page whose result returns through `applyColorPage`.
 */
import { useTranslation } from '@client/base/i18n/localization';
import { useGuardedPress } from '@client/base/util/useGuardedPress';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWImage } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { useScreenFocus } from '@client/vek-component/navigation/useScreenFocus';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { ChooseImageGridView } from '@/components/form-edit/ChooseImageGridView';
import { mediasOf } from '@/components/image-view/media';
import { master_navigate } from '@/core/navigation/masterDetailNav';
import { useNavigation } from '@/core/navigation/useNavigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { MediaEntry } from '../form/items/goodsFormItem';
import type { GoodsFormMedia } from './GoodsFormMedia';
import { type GroupLayout, gridLayout } from './gridLayout';
import { aigcRemain } from './library/aigcPickerUtils';
import { useAigcPicker } from './library/useAigcPicker';
import { idsOf, isVideo, MOST_VIDEOS, mapColorDocsToMaintain, otherMediaLimit } from './mediaList';
import { GOODS_FORM, offerPictures } from './offerPictures';
import { onAddVideo } from './onAddVideo';
import { UGCModule } from './UGCModule';
import { useStyleColors } from './useStyleColors';

interface GoodsMediaGridProps {
  media: GoodsFormMedia;
  /** The style's colours, each joined by ",". */
  colorIds: string;
  colorNames: string;
  isRequired?: boolean;
  /** An edit of several styles can't save videos. */
  withoutVideos?: boolean;
}

/** `foldedCount` makes it the fold tile, which stands for that many entries. */
function MediaTile({ entry, foldedCount }: { entry: MediaEntry; foldedCount?: number }) {
  // The cases are tried in order: fold count, play sign, colour name. A `foldedCount` of 0 counts
  // as no fold, so callers can pass 0 for ordinary tiles. A video gets a grey background as well,
  // which keeps its tile visible when its cover URL is empty.
  const styles = useStyles(getStyles);
  return (
    <View style={[styles.tile, isVideo(entry) && styles.defaultCover]}>
      <KWImage source={entry.uri} style={StyleSheet.absoluteFill} />
      {foldedCount ? (
        <View style={[styles.overlay, styles.dimmed]}>
          <EText style={styles.folded}>+{foldedCount}</EText>
        </View>
      ) : isVideo(entry) ? (
        <View style={styles.overlay} testID="video-tile">
          <View style={[styles.play, styles.dimmed]}>
            <IconFont name="play" size={20} color="#ffffff" />
          </View>
        </View>
      ) : (
        entry.colorInfo && (
          <EText numberOfLines={1} style={[styles.colorName, styles.dimmed]}>
            {entry.colorInfo.colorName}
          </EText>
        )
      )}
    </View>
  );
}

interface MediaGroupProps {
  entries: readonly MediaEntry[];
  layout: GroupLayout;
  width: number;
  columns: number;
  /** Receives the whole group, with the entries that are folded away. */
  onChange(entries: MediaEntry[]): void;
  /**
   * Gets videos and pictures alike. A press on the fold tile goes to `onFoldClick` instead.
   */
  onEntryClick(entry: MediaEntry): void;
  onFoldClick(): void;
  /**
   * The colour group leaves it out. Room for an add tile depends on `layout.hasAddTile`, not on
   * whether this is set.
   */
  onAddClick?(): void;
}

function MediaGroup({ entries, layout, width, columns, ...on }: MediaGroupProps) {
  // The grid knows only these entries, so `onSelectedChanged` has to append the ones after
  // `layout.shown` again. Without that, sorting the visible tiles would delete the hidden
  // pictures.
  const shown = entries.slice(0, layout.shown);
  // The last visible tile becomes the fold tile, and its number includes the entry that it covers.
  // With 12 entries and `layout.shown` at 8, the index is 7 and the tile reads +5: the covered
  // entry and the 4 that are cut off. Unfolded groups get -1, which matches no index.
  const foldIndex = layout.isFolded ? layout.shown - 1 : -1;
  // Holds one entry or none. It is passed as fixed and as kept, since it must stay the last tile:
  // the hidden entries are appended right behind it.
  const fold = shown.filter((_, index) => index === foldIndex);
  return (
    <ChooseImageGridView<MediaEntry>
      sortable
      containerWidth={width}
      numberOFCol={columns}
      maxNumberOFImage={shown.length + (layout.hasAddTile ? 1 : 0)}
      initialImages={shown}
      fixedItems={[...shown.filter(isVideo), ...fold]}
      keptItems={fold}
      keyOf={(entry) => String((entry as MediaEntry).videoId ?? (entry as MediaEntry).fileid)}
      renderItem={(entry, index) => (
        <MediaTile
          entry={entry as MediaEntry}
          foldedCount={index === foldIndex ? entries.length - index : 0}
        />
      )}
      onSelectedChanged={(changed) =>
        on.onChange([...(changed as MediaEntry[]), ...entries.slice(layout.shown)])
      }
      onImageItemClick={(entry, index) =>
        index === foldIndex ? on.onFoldClick() : on.onEntryClick(entry as MediaEntry)
      }
      onOverwriteAddImageClick={on.onAddClick}
    />
  );
}

/** The cell of the goods form's item "fileid". */
export const GoodsMediaGrid = observer(function GoodsMediaGrid(props: GoodsMediaGridProps) {
  const { media, colorIds, colorNames, isRequired, withoutVideos } = props;
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const navigation = useNavigation();
  const window = useWindowDimensions();
  // The window's width serves until `onLayout` has measured the block. A measured width of 0 is
  // stored as undefined, so the default applies again and the grids never get a width of 0 from a
  // layout pass.
  const [width = window.width, setWidth] = useState<number>();
  const colors = useStyleColors(colorIds, colorNames);
  const openAigcPicker = useAigcPicker(media.mayUseLibrary);
  const isFocused = useScreenFocus();

  // Runs on mount if the screen has focus, and again whenever focus returns, for example from the
  // library. It has no effect while `media` has no library sync, as on the warehouse form.
  useEffect(() => {
    if (isFocused) media.refreshAigcPendingImages();
  }, [media, isFocused]);

  // Both groups are derived on each render and never stored, so a change of links or colours moves
  // a picture between the grids by itself. The videos must end up in the first group, because
  // `onImageChangedForItem` looks for videos only in its first argument.
  const { maintainArr, unMaintainedArr } = mapColorDocsToMaintain(media.colorDocs, colors, media.entries);
  const videoCount = media.videos.length;
  const layout = gridLayout({
    windowWidth: window.width,
    videoCount,
    otherCount: unMaintainedArr.length,
    colorPictureCount: maintainArr.length,
    colorCount: colors.length,
  });

  // Gives no opener if the picker is unavailable, and the callers pass that on as it is. Otherwise
  // the same `room` limits the picker and the append call, whose `added` and `dropped` go back to
  // the picker.
  const libraryOf = (mediaType: 'image' | 'video', room: number) =>
    openAigcPicker &&
    (() =>
      openAigcPicker({ mediaType, room, selectedIds: media.aigcSelectedIds(mediaType) }, (result) =>
        result.mediaType === 'image'
          ? media.appendAigcImages(result.images, room)
          : media.appendAigcVideos(result.videos, room),
      ));

  function addPictures() {
    // Only the first group counts against this limit, which depends on the number of colours.
    // Pictures that have a colour take up no room here.
    const room = aigcRemain(otherMediaLimit(colors.length), unMaintainedArr.length);
    const add = (paths: string[]) => media.addPictures(paths);
    const openLibrary = libraryOf('image', room);
    // Pictures for existing styles must not come back on a new one.
    const form = media.styleId || withoutVideos ? undefined : GOODS_FORM;
    offerPictures({ form, room, isDeferred: media.isDeferred, add, openLibrary });
  }

  const addVideo = useGuardedPress(() =>
    onAddVideo(media, libraryOf('video', aigcRemain(MOST_VIDEOS, videoCount))),
  );

  // The page works on values read at the press, and the form changes only when a result arrives.
  // That result replaces the whole picture list: `setImages` cancels the upload of a pending
  // picture that is missing from it. Pictures uploaded in the meantime do no harm, as temporary
  // ids are resolved on writing.
  function handleSetColorClick() {
    const { images, colorDocs, isDeferred, mayUseLibrary } = media;
    navigation.navigate('SetGoodsColor', {
      ...{ images, colorDocs, colorIds, colorNames, isDeferred, mayUseLibrary },
      onValueChange: (result) => media.applyColorPage(result),
    });
  }

  // The viewer pages through all pictures of both groups, so the index is looked up in
  // `media.images` and not taken from the tile. If a, b and c are the pictures and b and c have
  // colours, c is second in its grid but opens at index 2. The index and the list behind
  // `previewUrls` are both read before the first wait, so they match.
  async function imageItemClick({ videoUrl, fileid = '' }: MediaEntry) {
    if (videoUrl) return UGCModule.play(videoUrl);
    master_navigate('ImageBrowser', {
      initialIndex: idsOf(media.images).indexOf(fileid),
      medias: mediasOf(await media.previewUrls()),
      displayActionButton: false,
      displaySelectionButtons: false,
      enableGrid: false,
    });
  }

  // Shared by both grids, so a fold tile in either one opens the colour page.
  const group = {
    width,
    columns: layout.columns,
    onEntryClick: imageItemClick,
    onFoldClick: handleSetColorClick,
  };
  // Each `onChange` below passes both groups, the plain one first. Leaving one out would remove
  // its pictures from the form and cancel their pending uploads.
  return (
    <View
      style={styles.block}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || undefined)}
    >
      <View style={styles.head}>
        <EText style={styles.title}>
          {t('_media.title')}
          {isRequired && <EText style={styles.required}>*</EText>}
        </EText>
        {!withoutVideos && (
          <Pressable role="button" style={styles.action} onPress={() => addVideo.press()}>
            <EText style={styles.actionText}>{t('_media.addVideo')}</EText>
          </Pressable>
        )}
        <Pressable role="button" style={styles.action} onPress={handleSetColorClick}>
          <EText style={styles.actionText}>{t('setColor')}</EText>
        </Pressable>
      </View>
      <MediaGroup
        {...group}
        entries={unMaintainedArr}
        layout={layout.other}
        onChange={(changed) => media.onImageChangedForItem(changed, maintainArr)}
        onAddClick={addPictures}
      />
      {maintainArr.length > 0 && (
        <View testID="color-pictures">
          <EText style={styles.caption}>{t('_media.colorPictures')}</EText>
          <MediaGroup
            {...group}
            entries={maintainArr}
            layout={layout.colored}
            onChange={(changed) => media.onImageChangedForItem(unMaintainedArr, changed)}
          />
        </View>
      )}
    </View>
  );
});

/**
 * The head's negative margin lets the grid slide under it by 10, and `zIndex` keeps its buttons on
 * top of that overlap.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    block: { overflow: 'hidden', backgroundColor: colors.primaryBackgroundColor },
    // The grid brings its own top margin.
    head: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 16,
      marginBottom: -10,
      zIndex: 1,
      paddingHorizontal: space.hSpacingSm,
    },
    title: { flex: 1, fontSize: fonts.sizeBase, color: colors.secondaryInfoColor },
    required: { fontSize: fonts.sizeBase, color: colors.dangerColor },
    action: { minHeight: 44, maxWidth: '32%', justifyContent: 'center' },
    actionText: { textAlign: 'center', fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    caption: {
      paddingHorizontal: space.hSpacingSm,
      fontSize: fonts.sizeAssist,
      color: colors.secondaryInfoColor,
    },
    tile: { flex: 1, justifyContent: 'flex-end', backgroundColor: colors.primaryGroupBackgroundColor },
    defaultCover: { backgroundColor: '#555555' },
    overlay: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
    dimmed: { backgroundColor: 'rgba(0, 0, 0, 0.45)' },
    folded: { fontSize: fonts.sizeSum, fontWeight: '600', color: '#ffffff' },
    play: { padding: 4, borderRadius: 14 },
    colorName: { paddingHorizontal: 4, textAlign: 'center', fontSize: fonts.sizeSm, color: '#ffffff' },
  });
