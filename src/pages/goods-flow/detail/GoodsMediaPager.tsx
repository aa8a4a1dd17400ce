/*
 * Shows a style's videos and pictures as a horizontal strip of full-width pages, with the videos
 * first. The store holds the list of pages and the current index. Swipes and presses on the chips
 * both write that index, and the loaded images, the counter and the share button follow from it.
 * Pressing a video plays it, while pressing a picture opens a viewer over all the pictures.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { i18n } from '@client/base/i18n/i18n';
import { useTranslation } from '@client/base/i18n/localization';
import { KWImage } from '@client/ui/image/KWImage';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { HeaderIcon } from '@client/vek-component/navigation/HeaderIcon';
import { BaseConponentContext } from '@client/vek-component/page-modal/withBaseComponent';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { use, useEffect, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { GoodsImageViewer } from '@/components/image-view/GoodsImageViewer';
import { ModalWrap } from '@/components/modal-wrap/ModalWrap';
import { ShareImageView } from '@/components/share-image-view/ShareImageView';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { UGCModule } from '../media/UGCModule';
import type { GoodsBaseDetailStore } from './GoodsBaseDetailStore';

const HEIGHT = 300;
/**
 * Given both to the modal and to the wrapper inside it, so the two heights must stay equal.
 */
const SHARE_SHEET_HEIGHT = 400;

/**
 * The index counts pictures, not pages, so the caller has to subtract the videos first. With 2
 * videos, page index 3 is picture index 1.
 */
function showViewer(store: GoodsBaseDetailStore, index: number) {
  const { model, tempShowImgArr: pictures } = store;
  // Ties each colour to the position of its picture in the viewer. Ids are compared as strings,
  // and a colour whose picture isn't in the list gets -1 and is dropped.
  const colorDocs = (model?.colorDocs ?? [])
    .map((doc) => ({ ...doc, urlIndex: pictures.findIndex(({ fileid }) => fileid === String(doc.docId)) }))
    .filter(({ urlIndex }) => urlIndex >= 0);
  modalPortal.show(
    <GoodsImageViewer
      images={pictures.map(({ uri }) => ({ url: uri }))}
      defaultIndex={index}
      spuInfo={{ colorDocs, spuCode: model?.code, spuName: model?.name }}
      onClick={() => modalPortal.hide()}
      onSave={(url) =>
        runWithLoading(() => store.saveImgToPhotoLabrary(url), { success: i18n.t('saveSuccess') })
      }
    />,
    { maskClosable: false, animation: false, containerStyle: { alignItems: 'stretch' } },
  );
}

/** A style's videos and pictures, one per page. */
export const GoodsMediaPager = observer(function GoodsMediaPager({ store }: { store: GoodsBaseDetailStore }) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const pageModal = use(BaseConponentContext);
  const pager = useRef<ScrollView>(null);
  // Stays 0 until the first layout. No page is rendered before that, since each one is as wide as
  // the pager.
  const [width, setWidth] = useState(0);
  const { videoAndImageInfo: pages, fileIndex, videos } = store;
  const current = pages[fileIndex];

  function turnTo(index: number) {
    pager.current?.scrollTo({ x: index * width, animated: false });
    // Set here as well as in onScroll, because a scroll that doesn't change the offset needn't
    // raise a scroll event.
    store.setFileIndex(index);
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: keeps the page when the width changes; a swipe must not be interrupted
  useEffect(() => turnTo(store.fileIndex), [width]);

  // The sheet opens after the store has answered with URLs for the picture. If that fails, or no
  // page modal surrounds the pager, nothing opens.
  async function showShareImg(picture: { uri: string }) {
    const { ok, value: urls } = await runWithLoading(() => store.reachableUrlsOf([picture]));
    if (!ok) return;
    pageModal?.showPageModal?.({
      height: SHARE_SHEET_HEIGHT,
      children: (
        <ModalWrap
          title={t('sharePicture')}
          safeArea
          style={{ height: SHARE_SHEET_HEIGHT }}
          onClose={pageModal.hidePageModal}
        >
          <ShareImageView images={urls.map((uri) => ({ uri }))} />
        </ModalWrap>
      ),
    });
  }

  // The counter passes no isChosen, as it turns pages and has no pressed state. Its target wraps
  // round: at "5/5" the index is 4, and (4 + 1) % 5 leads back to page 0.
  const chip = (text: string, index: number, isChosen?: boolean) => (
    <Pressable role="button" aria-pressed={isChosen} hitSlop={10} onPress={() => turnTo(index)}>
      <EText style={[styles.chip, isChosen && styles.chosenChip]}>{text}</EText>
    </Pressable>
  );

  // A style without media has no current page, and the pager then takes up no room.
  if (!current) return null;
  // Each page gets its frame, so offsets and indices keep matching, but just the current page and
  // its neighbours hold an image. With fileIndex 4, those are the pages 3 to 5. The video and
  // picture chips appear when the style has both kinds.
  return (
    <View style={styles.pager} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={50}
        onScroll={({ nativeEvent: { contentOffset } }) => {
          // The index changes halfway between two pages: at a width of 360, an offset of 200 gives
          // 0.56 and so page 1. A width of 0 gives NaN or Infinity, and pulling far past the start
          // may give -1. None of these finds a page, so the check below drops them.
          const index = Math.round(contentOffset.x / width);
          if (pages[index]) store.setFileIndex(index);
        }}
      >
        {(width ? pages : []).map((page, index) => (
          <Pressable
            key={page.type === 'vedio' ? page.videoId : page.fileid}
            role="button"
            aria-label={`${t(page.type === 'vedio' ? '_goodsDetail.video' : 'picture')} ${index + 1}`}
            style={[styles.page, { width }]}
            onPress={() =>
              page.type === 'vedio' ? UGCModule.play(page.videoUrl) : showViewer(store, index - videos.length)
            }
          >
            {Math.abs(index - fileIndex) <= 1 && (
              <KWImage source={page.uri} contentFit="contain" style={StyleSheet.absoluteFill} />
            )}
            {page.type === 'vedio' && (
              <View style={styles.play}>
                <IconFont name="play" size={28} color="#ffffff" />
              </View>
            )}
          </Pressable>
        ))}
      </ScrollView>
      {current.type === 'image' && (
        <View style={styles.share}>
          <HeaderIcon
            name="share"
            color="#ffffff"
            label={t('sharePicture')}
            onPress={() => showShareImg(current)}
          />
        </View>
      )}
      <View style={styles.chips}>
        {videos.length > 0 && videos.length < pages.length && (
          <>
            {chip(t('_goodsDetail.video'), 0, current.type === 'vedio')}
            {chip(t('picture'), videos.length, current.type === 'image')}
          </>
        )}
        {pages.length > 1 && chip(`${fileIndex + 1}/${pages.length}`, (fileIndex + 1) % pages.length)}
      </View>
    </View>
  );
});

const SHADE = 'rgba(0, 0, 0, 0.55)';

/**
 * The share button and the chips are positioned absolutely, so they lie over the pages and take
 * nothing from the fixed height.
 */
const getStyles = ({ colors, fonts, space }: Theme) =>
  StyleSheet.create({
    pager: { height: HEIGHT, backgroundColor: colors.primaryBackgroundColor },
    page: { height: HEIGHT, alignItems: 'center', justifyContent: 'center' },
    play: { padding: 14, borderRadius: 28, backgroundColor: SHADE },
    share: { position: 'absolute', top: 4, right: 4, borderRadius: 22, backgroundColor: SHADE },
    chips: { position: 'absolute', right: space.hSpacingSm, bottom: 10, flexDirection: 'row', gap: 10 },
    chip: {
      paddingHorizontal: 10,
      paddingVertical: 4,
      borderRadius: 12,
      overflow: 'hidden',
      fontSize: fonts.sizeSm,
      color: '#ffffff',
      backgroundColor: SHADE,
    },
    chosenChip: { fontWeight: '700', backgroundColor: colors.primaryThemeColor },
  });
