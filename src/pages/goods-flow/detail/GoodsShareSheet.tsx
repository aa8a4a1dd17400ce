/*
 * Offers the ways to pass on a style's media in a grid and, below it, the step that fits the state
 * of its catalogue entry. The sheet keeps no state of its own: pictures, videos and catalogue
 * state come from the detail store, which also does the sharing and saving. Most actions close the
 * sheet first and then run, while adding the style to the catalogue leaves it open.
 */
import { modalPortal } from '@client/base/dialogs/modalPortal';
import { runWithLoading } from '@client/base/dialogs/runWithLoading';
import { toast } from '@client/base/dialogs/toast';
import { useTranslation } from '@client/base/i18n/localization';
import { ShareTarget } from '@client/platform/chat-app/types';
import { sheetColumn } from '@client/ui/theme/sheetColumn';
import { ModalWrap } from '@client/vek-component/dialogs/ModalWrap';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { ActionGrid, type ActionItem } from '@/components/action-grid/ActionGrid';
import { Button } from '@/components/button/Button';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { showMergeImgages } from '../image-merge/showMergeImgages';
import type { GoodsBaseDetailStore } from './GoodsBaseDetailStore';

interface GoodsShareSheetProps {
  store: GoodsBaseDetailStore;
  /**
   * Runs after the sheet has closed, when the user presses the banner of a closed catalogue.
   */
  onOpenCatalogue(): void;
}

const close = () => modalPortal.hide();
/**
 * The action starts when hiding has finished, so whatever it opens, such as the sheet for merging
 * pictures, doesn't overlap this one.
 */
const afterClosing = (action: () => unknown) => () => close().then(action);

/** Shares or saves a style's pictures and videos, or shares its catalogue card. */
export const GoodsShareSheet = observer(function GoodsShareSheet({
  store,
  onOpenCatalogue,
}: GoodsShareSheetProps) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const images = store.tempShowImgArr.map(({ fileid }) => fileid);
  const save = (work: () => Promise<void>) => runWithLoading(work, { success: t('saveSuccess') });

  // Without pictures the item is marked disabled, and its handler is replaced by a toast that
  // leaves the sheet open. The action itself is then out of reach.
  const pictureItem = (title: string, source: ActionItem['source'], action: () => unknown): ActionItem => ({
    title,
    source,
    disabled: !images.length,
    handler: images.length ? afterClosing(action) : () => toast.show(t('noPicturesToCombine')),
  });
  const items: ActionItem[] = [
    pictureItem(t('weChatApp'), 'share', () => store.shareImgToWechat(ShareTarget.chat)),
    pictureItem(t('moments'), 'camera', () => store.shareImgToWechat(ShareTarget.timeline)),
    pictureItem(t('_media.merge'), 'grid', () =>
      showMergeImgages({ images, title: store.model?.name, qrContent: store.model?.code }),
    ),
    pictureItem(t('saveAllPictures'), 'picture', () => save(() => store.saveImgToPhotoLabrary())),
  ];
  // Added only for a style with videos, because saving videos rejects when there are none.
  if (store.videos.length) {
    const handler = afterClosing(() => save(() => store.saveAllVideosToPhotoLabrary()));
    items.push({ title: t('_goodsDetail.saveVideos'), source: 'play', handler });
  }

  // Runs with the sheet still open, so that a change of cloudBillState can turn the button into
  // the one for sharing. The catch handles the failure here, as the button doesn't wait for the
  // promise.
  const addToCatalogue = () =>
    store.marketGoodToCloudBill().catch(({ message }: Error) => {
      toast.show(message, 3);
      kwlog(`marketGoodToCloudBill: ${message}`);
    });

  // The order matters: a closed catalogue wins over whatever state the style has in it. After
  // that, 1 offers the share button and 0 offers to add the style. Any other value, such as
  // undefined, shows nothing.
  function renderShareType() {
    if (store.isCatalogueClosed) {
      return (
        <Pressable role="button" style={styles.banner} onPress={afterClosing(onOpenCatalogue)}>
          <EText style={styles.bannerText}>{t('_goodsDetail.openCatalogue')}</EText>
        </Pressable>
      );
    }
    if (store.cloudBillState === 1) {
      return (
        <Button
          kind="main"
          text={t('shareMiniProgram')}
          onPress={afterClosing(() => runWithLoading(() => store.shareGoodsToWechat()))}
        />
      );
    }
    // The comparison yields false for other states, which React skips. A bare number 0 would be
    // rendered as text outside a text element, which React Native doesn't allow.
    return (
      store.cloudBillState === 0 && (
        <View style={styles.unlisted}>
          <EText style={styles.note}>{t('goodsNotInCatalogue')}</EText>
          <Button text={t('addToCatalogueNow')} onPress={addToCatalogue} />
        </View>
      )
    );
  }

  return (
    <ModalWrap safeArea title={t('share')} onClose={close}>
      <View style={[sheetColumn, styles.body]}>
        <ActionGrid items={items} />
        {renderShareType()}
      </View>
    </ModalWrap>
  );
});

const getStyles = ({ colors, fonts, space, radius }: Theme) =>
  StyleSheet.create({
    body: { padding: space.hSpacingMd, gap: 16 },
    banner: {
      minHeight: 44,
      padding: 12,
      borderRadius: radius.radiusSm,
      backgroundColor: colors.lightOrangeBackgColor,
    },
    bannerText: { fontSize: fonts.sizeBase, color: colors.navKeyInfoColor, textAlign: 'center' },
    unlisted: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    note: { flex: 1, fontSize: fonts.sizeAssist, color: colors.secondaryInfoColor },
  });
