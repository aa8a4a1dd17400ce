/*
 * Draws one style of a goods grid and leaves the meaning of a tap to its owner. The item supplies
 * the figures, while the props decide which of them appear and what the callbacks do. The picture
 * carries layers placed over it: a tag, a chosen field, a caption with price and stock, an add
 * button and the picked quantity. Their offsets are matched to each other in `buildStyles`. Large
 * images are looked up only when the image browser asks for them.
 */
import { container } from '@client/base/container/storeContainer';
import { useTranslation } from '@client/base/i18n/localization';
import type { DecimalValue } from '@client/base/math/decimalMath';
import { isIdSet } from '@client/base/util/isIdSet';
import { CheckBox } from '@client/vek-component/controls/CheckBox';
import { IconFont } from '@client/vek-component/icon/IconFont';
import { EText } from '@client/vek-component/text/EText';
import { observer } from 'mobx-react-lite';
import { Pressable, StyleSheet, View } from 'react-native';
import { exportPictures } from '@/components/image-view/exportPictures';
import { ImageView } from '@/components/image-view/ImageView';
import type { ColorDoc } from '@/components/image-view/media';
import { showImageBrower } from '@/components/image-view/showImageBrower';
import { LighText } from '@/components/ligh-text/LighText';
import { useSplitRowStyle } from '@/components/split-view/splitStyles';
import { DocSvc } from '@/core/documents/DocSvc';
import { BizParamsStore } from '@/core/params/BizParamsStore';
import { fontSizeModeVar, fontSizeModeWrapper } from '@/theme/useFontSizeMode';
import { type Theme, useTheme } from '@/theme/useTheme';
import { useStyles } from '@/theme/withPropsStyles';
import { colorDocsOf } from './colorDocsOf';
import { getNumberOfCols } from './getNumberOfCols';

/**
 * The cell changes no check mark itself. The mode replaces the eye button with a check box, and
 * `onItemClick` has to update `checked`.
 */
export enum GoodsItemMode {
  /** A tap opens the style. */
  normal,
  /** A tap toggles its check mark. */
  check,
}

/**
 * Every field is optional, and the cell copes with each one missing. Items may carry more fields
 * than these, which `leftTopFieldKey` can name.
 */
export interface GoodsCellItem {
  /** File ids joined by ",". */
  fileid?: string;
  /**
   * Passed to the thumbnail together with `fileid`. The image browser does not use them; it takes
   * `bigURLs`.
   */
  urls?: readonly string[];
  name?: string;
  code?: string;
  price?: DecimalValue;
  /** "1": on special offer. */
  special?: string | number;
  /**
   * Shown as 0 when missing. It also follows `tagText` in the tag at the top, even if the caption
   * shows another figure.
   */
  invnum?: DecimalValue;
  /** The title of another figure that replaces the stock. */
  invnumDescTitle?: string;
  /**
   * Ignored unless `invnumDescTitle` is set. A title without a figure is shown alone.
   */
  invnumDesc?: string | number;
  /** The picked quantity. */
  selectNum?: DecimalValue;
  /**
   * Drawn only in check mode. A missing value counts as unchecked.
   */
  checked?: boolean;
  /** 1: the search was by price. */
  searchTypeIndex?: number;
  /**
   * Used only for the image browser, which gets them matched to the file ids by `colorDocsOf`.
   */
  colorDocs?: Record<string, ColorDoc> | readonly ColorDoc[];
}

/**
 * The owner decides what is visible: the cell shows the warning icon whenever its flag is set,
 * without looking at the stock, and drops the whole caption once both price and stock are hidden.
 */
export interface GoodsItemCellProps {
  item: GoodsCellItem;
  /** Width of the window or pane that the grid fills. */
  width: number;
  /**
   * Without this handler a tap on the picture opens the image browser, and a tap on the rest of
   * the cell does nothing.
   */
  onItemClick?(): void;
  onLongPress?(): void;
  onAddItemClick?(): void;
  /**
   * Also moves other parts: the caption keeps its right side free and the picked quantity moves
   * above the button.
   */
  isShowAddBtn?: boolean;
  /** URLs of the large images, for a style without documents. */
  bigURLs?: readonly string[];
  invnumHidden?: boolean;
  priceHidden?: boolean;
  /** Shows a warning for negative stock. */
  isShowInvnumNegativeIcon?: boolean;
  mode?: GoodsItemMode;
  /** The item's field to show over the image, such as its market date. */
  leftTopFieldKey?: string;
  /**
   * Written after the value, so a value of 5 and the name "days" give "5 days".
   */
  leftTopName?: string;
  leftTopHideZero?: boolean;
  /** The style's detail is open beside the list. */
  selected?: boolean;
  /** A tag shown before the figure. */
  tagText?: string;
  /**
   * Marked in the price after a search by price, otherwise in the name and the number.
   */
  keyWord?: string;
  /** Hides the name and colour in the image browser. */
  hideSpuInfoInImageNav?: boolean;
  testID?: string;
}

const PRICE_SEARCH = 1;

/**
 * Missing and empty values count as zero, and so does a text such as "0.00". A text that is no
 * number becomes NaN and does not.
 */
const isZero = (value: unknown) =>
  value === undefined || value === null || value === '' || Number(value) === 0;

/** A style in a grid: its image with the key figures, its name and its number. */
export const GoodsItemCellV = observer(function GoodsItemCellV({ item, ...props }: GoodsItemCellProps) {
  const { mode = GoodsItemMode.normal, isShowAddBtn = false, onItemClick } = props;
  // An empty search highlights nothing and must not remove any text style.
  const keyWord = props.keyWord || undefined;
  const { t } = useTranslation();
  const { colors } = useTheme();
  const styles = useStyles(fontSizeModeVar.value === 'big' ? getBigStyles : getStyles);
  const chosen = useSplitRowStyle(props.selected ?? false);
  // The cells of a row share the full width: with 390 and three columns each one is 130 wide. The
  // grid around them must therefore use the same number of columns and add no gaps.
  const columns = getNumberOfCols(props.width);

  // The cast is needed because the key may name a field that `GoodsCellItem` does not declare.
  const leftTop = props.leftTopFieldKey && (item as Record<string, unknown>)[props.leftTopFieldKey];
  // Missing and empty values hide the label. The number 0 is falsy as well but can be a real
  // figure, so it has a condition of its own and shows unless `leftTopHideZero` is set.
  const showsLeftTop = Boolean(leftTop) || (leftTop === 0 && !props.leftTopHideZero);
  const isPriceSearch = item.searchTypeIndex === PRICE_SEARCH;
  // The parameter store writes the price, so its text follows the settings of the business and not
  // a format chosen here.
  const price = container.resolve(BizParamsStore).priceText(item.price);
  const isChecking = mode === GoodsItemMode.check;

  // Shared by the eye button and, if there is no `onItemClick`, by the picture itself.
  const look = () =>
    showImageBrower({
      // Given as a function, so a grid full of cells requests no large images until a browser is
      // opened.
      getUrls: async () => {
        // A style without documents has nothing to request. `bigURLs` may be undefined, too.
        if (!isIdSet(item.fileid)) return props.bigURLs;
        const documents = await container.resolve(DocSvc).batchGetImageUrls(item.fileid);
        // A document without a URL becomes an empty string instead of being dropped, so the list
        // keeps its length and each position still belongs to the same document.
        return documents.map(({ url = '' }) => url);
      },
      spuInfo: props.hideSpuInfoInImageNav
        ? undefined
        : {
            spuName: item.name ?? '',
            spuCode: item.code ?? '',
            colorDocs: colorDocsOf(item.fileid, item.colorDocs),
          },
      onClickExportBtn: exportPictures,
    });

  // The innermost `Pressable` takes a touch and does not pass it on. That is why the picture
  // repeats the handlers of the cell around it, and why the eye and add buttons do not trigger
  // `onItemClick`. Later children are drawn over earlier ones, so the image has to stay first and
  // the badges after the caption.
  return (
    <Pressable
      style={[styles.cell, { width: props.width / columns }, chosen]}
      onPress={onItemClick}
      onLongPress={props.onLongPress}
      testID={props.testID}
    >
      <Pressable
        accessibilityRole="imagebutton"
        accessibilityLabel={item.name}
        style={styles.picture}
        onPress={onItemClick ?? look}
        onLongPress={props.onLongPress}
      >
        <ImageView disabled docIDs={item.fileid} urls={item.urls} style={StyleSheet.absoluteFill} />
        {props.tagText && (
          <EText numberOfLines={1} style={styles.topTag}>
            {`${props.tagText}${item.invnum ?? 0}`}
          </EText>
        )}
        {showsLeftTop && (
          <EText numberOfLines={1} style={styles.leftTop}>
            {/* The figure first, because a long name is cut. */}
            {`${leftTop} ${props.leftTopName ?? ''}`.trim()}
          </EText>
        )}
        {isChecking ? (
          <CheckBox checked={item.checked ?? false} size={22} style={styles.check} />
        ) : (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('_goodsList.largePicture')}
            hitSlop={10}
            style={styles.large}
            onPress={look}
          >
            <IconFont name="eye" size={16} color={colors.depthBgInfoColor} />
          </Pressable>
        )}
        {!(props.priceHidden && props.invnumHidden) && (
          <View style={[styles.caption, (isShowAddBtn || !isZero(item.selectNum)) && styles.besideBadge]}>
            {!props.priceHidden && (
              <LighText keyWord={isPriceSearch ? keyWord : undefined} textStyle={styles.figure} textLines={1}>
                {price}
              </LighText>
            )}
            {!props.invnumHidden && (
              <View style={styles.stock}>
                {props.isShowInvnumNegativeIcon && (
                  <IconFont name="warning" size={12} color={colors.depthBgInfoColor} />
                )}
                <EText numberOfLines={1} style={styles.figure}>
                  {item.invnumDescTitle
                    ? `${item.invnumDescTitle}${item.invnumDesc ?? ''}`
                    : String(item.invnum ?? 0)}
                </EText>
              </View>
            )}
          </View>
        )}
        {isShowAddBtn && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('add')}
            hitSlop={8}
            style={styles.add}
            onPress={props.onAddItemClick}
          >
            <IconFont name="add" size={18} color={colors.depthBgInfoColor} />
          </Pressable>
        )}
        {!isZero(item.selectNum) && (
          <EText style={[styles.picked, isShowAddBtn && styles.aboveAdd]}>{item.selectNum}</EText>
        )}
      </Pressable>
      <LighText keyWord={isPriceSearch ? undefined : keyWord} textStyle={styles.name} textLines={1}>
        {item.name}
      </LighText>
      <View style={styles.facts}>
        <LighText keyWord={isPriceSearch ? undefined : keyWord} textStyle={styles.code} textLines={1}>
          {item.code}
        </LighText>
        {String(item.special) === '1' && (
          <EText numberOfLines={1} style={styles.special}>
            {t('specialOffer')}
          </EText>
        )}
      </View>
    </Pressable>
  );
});

/**
 * Both font modes share this one layout. `goodsSize` is the only difference between them and
 * affects nothing but font sizes.
 */
const buildStyles = (theme: Theme, goodsSize: (size: number) => number) => {
  const { colors, fonts, radius, fixFont, fontFunScaling, remStyle } = theme;
  // The mode's enlargement comes first, and `fixFont` then works on the enlarged size.
  const size = (base: number) => fixFont(goodsSize(base));
  // The common base of the labels on the picture, spread first so that each style can add to it or
  // override it. `as const` keeps "absolute" and the like as literal types, which the style types
  // demand.
  const badge = {
    position: 'absolute',
    overflow: 'hidden',
    textAlign: 'center',
    color: colors.depthBgInfoColor,
    fontSize: size(fonts.sizeIcontext),
  } as const;
  // Some numbers depend on each other. The add button is 28 high and sits 5 from the edge, so it
  // ends at 33: `besideBadge` keeps 40 free beside it, and `aboveAdd` starts at 38, which leaves a
  // gap of 5. The round buttons have a radius of half their side, 12 for 24 and 14 for 28. A
  // change to the button's size or offset has to be carried over to the others.
  return StyleSheet.create({
    cell: { padding: 5, gap: 2 },
    picture: { width: '100%', aspectRatio: 1, overflow: 'hidden', borderRadius: radius.radiusXs },
    topTag: {
      ...badge,
      top: 0,
      alignSelf: 'center',
      minWidth: 40,
      minHeight: fontFunScaling(20),
      lineHeight: fontFunScaling(20),
      paddingHorizontal: 6,
      borderBottomLeftRadius: radius.radiusXs,
      borderBottomRightRadius: radius.radiusXs,
      backgroundColor: colors.coverRedBackgroundColor,
    },
    leftTop: {
      ...badge,
      top: 0,
      left: 0,
      maxWidth: '70%',
      paddingHorizontal: 4,
      paddingVertical: 2,
      borderBottomRightRadius: radius.radiusXs,
      backgroundColor: colors.coverLightBackgroundColor,
    },
    large: {
      position: 'absolute',
      top: 4,
      right: 4,
      width: 24,
      height: 24,
      borderRadius: 12,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.coverLightBackgroundColor,
    },
    check: { position: 'absolute', top: 4, right: 4 },
    caption: {
      position: 'absolute',
      right: 0,
      bottom: 0,
      left: 0,
      minHeight: remStyle(20),
      maxHeight: remStyle(40),
      paddingHorizontal: 4,
      justifyContent: 'center',
      backgroundColor: colors.coverBackgroundColor,
    },
    besideBadge: { paddingRight: 40 },
    stock: { flexDirection: 'row', alignItems: 'center', gap: 2 },
    figure: { color: colors.depthBgInfoColor, fontSize: size(fonts.sizeIcontext) },
    picked: {
      ...badge,
      right: 0,
      bottom: 0,
      minWidth: remStyle(32),
      minHeight: remStyle(20),
      lineHeight: remStyle(20),
      paddingHorizontal: 4,
      fontWeight: '700',
      borderTopLeftRadius: radius.radiusSm,
      backgroundColor: colors.redColor,
    },
    aboveAdd: { bottom: 38, borderBottomLeftRadius: radius.radiusSm },
    add: {
      position: 'absolute',
      right: 5,
      bottom: 5,
      width: 28,
      height: 28,
      borderRadius: 14,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: colors.primaryThemeColor,
    },
    name: { color: colors.primaryInfoColor, fontSize: size(fonts.sizeAssist) },
    facts: { flexDirection: 'row', alignItems: 'center', gap: 4 },
    code: {
      maxWidth: '100%',
      flexShrink: 0,
      color: colors.secondaryInfoColor,
      fontSize: size(fonts.sizeIcontext),
    },
    // The number takes priority over the tag.
    special: {
      flexShrink: 1,
      paddingHorizontal: 3,
      borderWidth: 0.5,
      borderRadius: 2,
      borderColor: colors.dangerColor,
      color: colors.dangerColor,
      fontSize: size(fonts.sizeSsm),
    },
  });
};

/**
 * Leaves the sizes as they are. Both builders are module constants, so `useStyles` receives the
 * same function at each render until the font mode changes.
 */
const getStyles = (theme: Theme) => buildStyles(theme, (size) => size);
/**
 * Enlarges the cell's fonts through the wrapper of the font mode. The badge heights and the
 * caption's limits do not pass through it.
 */
const getBigStyles = (theme: Theme) => buildStyles(theme, (size) => fontSizeModeWrapper(size));
