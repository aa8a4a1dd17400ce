/*
 * Edits which picture stands for which colour on a working copy, SetGoodsColorStore, made from the
 * route's parameters. Each render splits the store's pictures into those linked to one of the
 * style's colours and the rest, and draws both groups with the same tile. Adding, deleting and
 * choosing a colour change the store, and the observer wrapper then draws the groups again. The
 * opener receives the result through `onValueChange` when the user confirms, just before the page
 * goes back.
 */
import { useGlobalData } from '@client/base/container/storeContainer';
import { alertHelper } from '@client/base/dialogs/alertHelper';
import { useTranslation } from '@client/base/i18n/localization';
import { useWindowDimensions } from '@client/base/window/useWindowDimensions';
import { KWImage } from '@client/ui/image/KWImage';
import { BaseConponentContext, withBaseComponent } from '@client/vek-component/page-modal/withBaseComponent';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { type PropsWithChildren, type ReactNode, useContext, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, View } from 'react-native';
import { Button } from '@/components/button/Button';
import { FootBar } from '@/components/foot-bar/FootBar';
import { RemovePictureButton } from '@/components/form-edit/RemovePictureButton';
import { askBeforeLeaving } from '@/components/navigation-header/askBeforeLeaving';
import { NavigationHeader } from '@/components/navigation-header/NavigationHeader';
import { DocSvc } from '@/core/documents/DocSvc';
import type { ScreenProps } from '@/core/navigation/Navigation';
import type { Theme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import type { MediaEntry } from '../../form/items/goodsFormItem';
import { aigcRemain } from '../library/aigcPickerUtils';
import { useAigcPicker } from '../library/useAigcPicker';
import { idsOf, mapColorDocsToMaintain, otherMediaLimit } from '../mediaList';
import { offerPictures } from '../offerPictures';
import { useStyleColors } from '../useStyleColors';
import { SetColorModal } from './SetColorModal';
import { SetGoodsColorStore } from './SetGoodsColorStore';

/**
 * Padding of the content and space between tiles. The tile arithmetic and the styles share both
 * numbers, so a literal in either place would make rows wrap wrongly.
 */
const EDGE = 20;
const GAP = 10;
const WIDEST_TILE = 130;

/**
 * The text column takes all free width, which pushes the optional action to the right edge.
 */
function Group({
  title,
  hint,
  action,
  children,
}: PropsWithChildren<{ title: string; hint: string; action?: ReactNode }>) {
  const styles = useStyles(getStyles);
  return (
    <View>
      <View style={styles.head}>
        <View style={styles.fill}>
          <EText style={styles.title}>{title}</EText>
          <EText style={styles.hint}>{hint}</EText>
        </View>
        {action}
      </View>
      <View style={styles.tiles}>{children}</View>
    </View>
  );
}

/**
 * The store's lists are `observable.ref`, so this component redraws when a list is replaced, not
 * when one is mutated in place.
 */
const SetGoodsColor = observer(function SetGoodsColor({
  navigation,
  route: { params },
}: ScreenProps<'SetGoodsColor'>) {
  const { t } = useTranslation();
  const styles = useStyles(getStyles);
  const window = useWindowDimensions();
  const pageModal = useContext(BaseConponentContext);
  const docSvc = useGlobalData(DocSvc);
  // The initializer runs once per mounted page, so edits survive redraws, and parameters that
  // change later do not reset them.
  const [store] = useState(() => new SetGoodsColorStore(params, docSvc));
  // The window's width stands in until the content is measured. A measured width of 0 is stored as
  // undefined and so falls back to it too.
  const [width = window.width, setWidth] = useState<number>();
  const colors = useStyleColors(params.colorIds, params.colorNames);
  // Undefined while the library is not offered, and `selectImage` then passes no `openLibrary`.
  const openAigcPicker = useAigcPicker(params.mayUseLibrary ?? false);
  const { maintainArr, unMaintainedArr } = mapColorDocsToMaintain(store.colorDocs, colors, store.images);

  function selectImage() {
    // Only pictures without a colour use up room, because new ones start without a link. With 2
    // colours the limit is 32, so 31 such pictures leave room for 1.
    const room = aigcRemain(otherMediaLimit(colors.length), unMaintainedArr.length);
    // `selectedIds` covers both groups, so the library also learns of the pictures that already
    // have a colour.
    const request = { mediaType: 'image', room, selectedIds: idsOf(store.images) } as const;
    offerPictures({
      room,
      isDeferred: params.isDeferred ?? false,
      // The promise is returned so that the loading indicator can follow it until the pictures are
      // in the store.
      add: (paths) => store.addPictures(paths),
      openLibrary:
        openAigcPicker &&
        (() => openAigcPicker(request, ({ images }) => store.appendAigcImages(images, room))),
    });
  }

  // The sheet gets the links as they are when it opens. It closes after one choice, so it need not
  // follow later changes.
  function chooseColor(docId: string) {
    // The sheet and the modal around it must get the same height, such as 600 for a window 900
    // high.
    const height = (window.height * 2) / 3;
    const close = () => pageModal?.hidePageModal?.();
    const sheet = (
      <SetColorModal
        {...{ docId, height }}
        colorDocs={store.colorDocs}
        colorItems={colors}
        onClose={close}
        onChange={(colorId) => {
          // If another picture had this colour, it loses its link and moves to the other group in
          // the next render.
          store.setColor(docId, colorId);
          close();
        }}
      />
    );
    pageModal?.showPageModal?.({ children: sheet, height });
  }

  // Rounding up keeps a tile from exceeding WIDEST_TILE. A width of 800 leaves 760, and 760 / 130
  // gives 6 columns; a width of 390 gives the minimum of 3.
  const columns = Math.max(3, Math.ceil((width - 2 * EDGE) / WIDEST_TILE));
  // The gaps between columns come off before dividing: (760 - 50) / 6 gives 118. Rounding down
  // matters, since a fraction too much would wrap the last tile of a row.
  const side = Math.floor((width - 2 * EDGE - (columns - 1) * GAP) / columns);

  function renderItem({ fileid = '', uri, colorInfo }: MediaEntry) {
    // Deleting also drops the picture's colour link. That is why a tile with `colorInfo` asks
    // first, while one without it is removed at once.
    const remove = () => store.handleDeleteItem(fileid);
    return (
      <View key={fileid} style={[styles.tile, { width: side, height: side }]} testID="color-page-tile">
        <KWImage source={uri} style={StyleSheet.absoluteFill} />
        <Pressable role="button" style={styles.bandArea} onPress={() => chooseColor(fileid)}>
          <View style={styles.band}>
            <EText numberOfLines={1} style={styles.bandText}>
              {colorInfo?.colorName ?? t('setColor')}
            </EText>
          </View>
        </Pressable>
        <RemovePictureButton
          onPress={
            colorInfo ? () => alertHelper.alertConfirm(t('confirmDeleteColorPicture'), remove) : remove
          }
        />
      </View>
    );
  }

  function confirm() {
    // `resultFor` leaves out links to colours that are not in `colors`, and queued uploads whose
    // picture was deleted again on the page.
    params.onValueChange(store.resultFor(colors));
    navigation.goBack();
  }

  return (
    <View style={styles.page}>
      <NavigationHeader titleItem={t('_media.colorPictures')} onGoBack={askBeforeLeaving(store)} />
      <ScrollView style={styles.panel}>
        <View
          style={styles.content}
          onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width || undefined)}
        >
          <Group
            title={`${t('_media.colorPictures')} (${maintainArr.length}/${colors.length})`}
            hint={t('_media.colorPicturesHint')}
          >
            {maintainArr.map(renderItem)}
          </Group>
          <Group
            title={t('_media.otherPictures')}
            hint={t('_media.otherPicturesHint')}
            action={
              <Pressable role="button" style={styles.add} onPress={selectImage}>
                <EText style={styles.addText}>{t('add').trim()}</EText>
              </Pressable>
            }
          >
            {unMaintainedArr.map(renderItem)}
          </Group>
        </View>
      </ScrollView>
      <FootBar underForm>
        <Button kind="main" text={t('confirm').trim()} onPress={confirm} />
      </FootBar>
    </View>
  );
});

/** Decides which of a style's pictures shows which colour. Nothing reaches the opener until it is confirmed. */
export const SetGoodsColorScreen = withBaseComponent(SetGoodsColor);

/**
 * Declared below the components that use it, which works because they read it while rendering,
 * after the module has been evaluated.
 */
const getStyles = ({ colors, fonts }: Theme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: colors.primaryGroupBackgroundColor },
    fill: { flex: 1 },
    panel: { flex: 1, marginTop: 10, backgroundColor: colors.primaryBackgroundColor },
    content: { gap: 12, padding: EDGE, paddingTop: 12 },
    head: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 },
    title: { fontSize: fonts.sizeBase, color: colors.primaryInfoColor },
    hint: { fontSize: fonts.sizeAssist, color: colors.tertiaryInfoColor },
    add: { minWidth: 44, minHeight: 44, alignItems: 'flex-end', justifyContent: 'center' },
    addText: { fontSize: fonts.sizeAssist, color: colors.navKeyInfoColor },
    tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP, marginTop: 12 },
    tile: { overflow: 'hidden', borderRadius: 4, backgroundColor: colors.primaryGroupBackgroundColor },
    // The whole tile reacts, because the band alone is too low for a finger.
    bandArea: { flex: 1, justifyContent: 'flex-end' },
    band: {
      minHeight: 24,
      paddingHorizontal: 4,
      justifyContent: 'center',
      backgroundColor: 'rgba(0, 0, 0, 0.4)',
    },
    bandText: {
      textAlign: 'center',
      textDecorationLine: 'underline',
      fontSize: fonts.sizeSm,
      color: '#ffffff',
    },
  });
